#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Res.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::UserManager;

// The home screen asks for them as soon as it is shown.
GetItemInfoList_Res listItems(PracticeService& service, std::int64_t uid, const GetItemInfoList_Req&) {
    GetItemInfoList_Res answer;
    for (const Item& item : service.economy().belongings.list(uid)) {
        answer.result.itemInfoList.push_back(itemInfoOf(item));
    }
    service.platform().herald().comesHome(uid);
    return answer;
}

// The only entry, whose key is empty, is the avatar.
GetUserConfigEntry_Res getEntry(PracticeService& service, std::int64_t uid, const GetUserConfigEntry_Req& request) {
    GetUserConfigEntry_Res answer;
    answer.configKey = request.configKey;
    if (request.configKey.empty()) answer.result.value = service.economy().players.get(uid).avatar;
    return answer;
}

// Tells which avatar the player has now; without one his own picture is shown.
SetUserConfigEntry_Res setEntry(PracticeService& service, std::int64_t uid, const SetUserConfigEntry_Req& request) {
    SetUserConfigEntry_Res answer;
    if (!request.configKey.empty() || !service.economy().shop.wear(uid, request.value)) {
        answer.errorCode = int(Refusal::notAllowed);
    }
    answer.value = service.economy().players.get(uid).avatar;
    return answer;
}

}  // namespace

// What players own, and the avatar that they have chosen of it.
Handlers belongings() {
    return {listItems, getEntry, setEntry};
}

}  // namespace marovell
