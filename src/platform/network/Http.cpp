/*
 * Translates between name and value pairs and the percent-coded text of a url or form, with curl
 * doing the coding. Both directions pass the buffers that curl allocates through one helper, which
 * copies and frees them. A form is split before it is decoded, so that a coded & or = stays inside
 * its field.
 */
#include "platform/network/Http.h"

#include <curl/curl.h>

#include <cstring>

namespace marovell {
namespace {

std::string text(char* made, std::size_t size) {
    std::string result(made, size);
    curl_free(made);
    return result;
}

std::string encode(const std::string& plain) {
    char* const made = curl_easy_escape(nullptr, plain.data(), static_cast<int>(plain.size()));
    return text(made, std::strlen(made));
}

}  // namespace

std::string valueOf(const Fields& fields, std::string_view name) {
    const auto found =
        std::find_if(fields.begin(), fields.end(), [&](const auto& field) { return field.first == name; });
    return found == fields.end() ? "" : found->second;
}

std::string encodeForm(const Fields& fields) {
    std::string form;
    for (const auto& [name, value] : fields) form += (form.empty() ? "" : "&") + encode(name) + "=" + encode(value);
    return form;
}

std::string decodeUrl(const std::string& coded) {
    // curl tells the length because decoded text may hold zero bytes, as from %00.
    int size = 0;
    char* const made = curl_easy_unescape(nullptr, coded.data(), static_cast<int>(coded.size()), &size);
    return text(made, size);
}

Fields decodeForm(std::string_view text) {
    const auto decode = [](std::string coded) {
        // Before the percent codes are decoded, so that %2B still comes out as a plus.
        std::replace(coded.begin(), coded.end(), '+', ' ');
        return decodeUrl(coded);
    };
    Fields fields;
    while (!text.empty()) {
        const std::string_view field = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(field.size() + 1, text.size()));
        // A field without = is all name: for "a" this is 1, and the value, cut from the end, is
        // empty.
        const std::size_t equals = std::min(field.find('='), field.size());
        if (field.empty()) continue;
        fields.emplace_back(decode(std::string(field.substr(0, equals))),
                            decode(std::string(field.substr(std::min(equals + 1, field.size())))));
    }
    return fields;
}

}  // namespace marovell
