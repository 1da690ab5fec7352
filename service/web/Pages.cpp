#include "service/web/Pages.h"

#include <cstdlib>

namespace marovell {

const std::map<std::string, Page, std::less<>>& pages() {
    static const std::map<std::string, Page, std::less<>> pages = {
        {"/tessaro/mobile/checkVersion.php", checkVersion},
        {"/tessaro/mobile/joinMobile.php", joinMobile},
        {"/tessaro/mobile/authMobile.php", authMobile},
    };
    return pages;
}

HttpAnswer answerWith(const nlohmann::json& json) {
    return {.status = 200,
            .body = json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace),
            .headers = {{"content-type", "application/json; charset=utf-8"}}};
}

HttpAnswer answerWith(Refusal refusal) {
    static const std::map<Refusal, std::string> messages = {
        {Refusal::notKept, "The account could not be kept"},
        {Refusal::unknownAccount, "There is no such account"},
        {Refusal::unknownSocialPlayer, "The social network doesn't know this player"},
    };
    return answerWith({{"errorCode", int(refusal)}, {"errorMsg", messages.at(refusal)}});
}

Account accountIn(const HttpRequest& request, std::string_view uidField, std::string_view tokenField) {
    return {std::strtoll(valueOf(request.form, uidField).c_str(), nullptr, 10), valueOf(request.form, tokenField)};
}

}  // namespace marovell
