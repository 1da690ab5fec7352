#include <algorithm>
#include <map>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

const std::map<std::string, const char*, std::less<>> wrongAddress = {
    {"en", "Please check your e-mail address."},  {"ko", "이메일 주소를 확인해 주세요."},
    {"fr", "Vérifiez votre adresse e-mail."},     {"de", "Bitte prüfe deine E-Mail-Adresse."},
    {"it", "Controlla il tuo indirizzo e-mail."},
};

// Spaces around it don't matter.
bool canBeAnswered(std::string_view address) {
    constexpr std::string_view spaces = " \t\r\n";
    address.remove_prefix(std::min(address.find_first_not_of(spaces), address.size()));
    address = address.substr(0, address.find_last_not_of(spaces) + 1);
    return std::ranges::count(address, '@') == 1 && !address.starts_with('@') && !address.ends_with('@') &&
           address.find_first_of(spaces) == address.npos;
}

}  // namespace

// Takes what a player writes to the support, if it can be answered.
HttpAnswer sendSupport(PracticeService& service, const HttpRequest& request) {
    const std::int64_t uid = playerWhoAsks(service, request);
    if (!canBeAnswered(valueOf(request.form, "email"))) {
        const auto words = wrongAddress.find(service.economy().players.get(uid).language);
        return answerWith({{"errorCode", int(Refusal::notAllowed)},
                           {"errorMsg", words == wrongAddress.end() ? wrongAddress.at("en") : words->second}});
    }
    service.log("player " + std::to_string(uid) + " writes about " + valueOf(request.form, "category") + ": " +
                valueOf(request.form, "context"));
    return answerWith({{"errorCode", 0}});
}

// Takes what the game tells its developers when something failed.
HttpAnswer addTempLog(PracticeService& service, const HttpRequest& request) {
    service.log("the game says: " + valueOf(request.form, "msg"));
    return {.status = 200};
}

}  // namespace marovell
