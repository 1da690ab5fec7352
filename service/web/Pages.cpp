#include "service/web/Pages.h"

#include <cstdlib>

#include "platform/Platform.h"
#include "platform/World.h"
#include "service/PracticeService.h"

namespace marovell {

const std::map<std::string, Page*, std::less<>>& pages() {
    static const std::map<std::string, Page*, std::less<>> pages = {
        {"/tessaro/mobile/checkVersion.php", checkVersion},
        {"/tessaro/mobile/joinMobile.php", joinMobile},
        {"/tessaro/mobile/authMobile.php", authMobile},
        {"/tessaro/mobile/PlayStore_PurchaseItem_ULK.php", PlayStore_PurchaseItem_ULK},
        {"/tessaro/mobile/IOS_PurchaseItem.php", IOS_PurchaseItem},
        {"/tessaro/mobile/payment/getShopInfo.php", getShopInfo},
        {"/tessaro/mobile/api/purchaseProduct.php", purchaseProduct},
        {"/jov/zenDesk/sendSupport.php", sendSupport},
        {"/addTempLog", addTempLog},
    };
    return pages;
}

HttpAnswer answerWith(const nlohmann::json& json) {
    return {.status = 200,
            .body = json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace),
            .headers = {{"content-type", "application/json; charset=utf-8"}}};
}

HttpAnswer answerWithRefusal(const Refused& refused) {
    return answerWith({{"errorCode", refused.code}, {"errorMsg", refused.what()}});
}

HttpAnswer answerWithPicture(const std::string& name) {
    const Files& files = World::current().platform().files;
    const auto picture = files.read(files.programFolder / "practice" / (name + ".png"));
    if (!picture) return {.status = 404};
    return {.status = 200, .body = *picture, .headers = {{"content-type", "image/png"}}};
}

Account accountIn(const HttpRequest& request, std::string_view uidField, std::string_view tokenField) {
    return {std::strtoll(valueOf(request.form, uidField).c_str(), nullptr, 10), valueOf(request.form, tokenField)};
}

std::int64_t playerWhoAsks(PracticeService& service, const HttpRequest& request) {
    const Account account = accountIn(request, "uid", "hurnAccessToken");
    for (const Tokens* sessions : {&service.platformSessions(), &service.gameSessions()}) {
        if (sessions->holder(account.token) == std::to_string(account.uid)) return account.uid;
    }
    throw Refused(Refusal::unknownAccount);
}

}  // namespace marovell
