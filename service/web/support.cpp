#include <map>
#include <regex>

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

bool canBeAnswered(const std::string& address) {
    static const std::regex mail(R"(\s*[^\s@]+@[^\s@]+\s*)");
    return std::regex_match(address, mail);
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
