#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/GetUserConfigEntry_Res.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Req.h"
#include "VOZ/GDS/Tessaro/SetUserConfigEntry_Res.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "service/PracticeService.h"
#include "service/messages/Areas.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace VOZ::UserManager;

void listItems(PracticeService& service, std::int64_t uid, const GetItemInfoList_Req&,
               const Reply<GetItemInfoList_Res>& reply) {
    const auto listed = [=](const std::vector<Item>& items) {
        GetItemInfoList_Res answer;
        answer.userKey.uid = uid;
        for (const Item& item : items) {
            auto& info = answer.result.itemInfoList.emplace_back();
            info.itemUniqueNo = item.number;
            info.itemId = item.id;
            info.totCnt = item.count;
            info.curCnt = item.left;
        }
        reply(answer);
    };
    service.belongings().list(uid, {service, listed});
}

// The only entry, whose key is empty, is the avatar.
void getEntry(PracticeService& service, std::int64_t uid, const GetUserConfigEntry_Req& request,
              const Reply<GetUserConfigEntry_Res>& reply) {
    const auto found = [=](const std::optional<Player>& player) {
        if (!player) return reply(Refusal::notKept);
        GetUserConfigEntry_Res answer;
        answer.userKey.uid = uid;
        answer.configKey = request.configKey;
        if (request.configKey.empty()) answer.result.value = player->avatar;
        reply(answer);
    };
    service.players().find(uid, {service, found});
}

bool owns(const std::vector<Item>& items, const std::string& avatar) {
    return std::ranges::any_of(items,
                               [&](const Item& item) { return item.left > 0 && "p" + item.id.substr(1) == avatar; });
}

// Tells which avatar the player has now; without one his own picture is shown.
void setEntry(PracticeService& service, std::int64_t uid, const SetUserConfigEntry_Req& request,
              const Reply<SetUserConfigEntry_Res>& reply) {
    const Callback<void(const std::optional<Player>&)> tell(service, [=](const std::optional<Player>& player) {
        if (!player) return reply(Refusal::notKept);
        SetUserConfigEntry_Res answer;
        if (player->avatar != request.value) answer.errorCode = static_cast<int>(Refusal::notOwned);
        answer.userKey.uid = uid;
        answer.value = player->avatar;
        reply(answer);
    });
    const auto choose = [=, &service](const std::vector<Item>& items) {
        const bool wears = request.value.empty() || owns(items, request.value);
        if (request.configKey.empty() && wears) service.players().chooseAvatar(uid, request.value);
        service.players().find(uid, tell);
    };
    service.belongings().list(uid, {service, choose});
}

}  // namespace

// What players own, and the avatar that they have chosen of it.
Handlers belongings() {
    return {listItems, getEntry, setEntry};
}

}  // namespace marovell
