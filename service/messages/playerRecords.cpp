#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserInfoEx_Res.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Res.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "service/Level.h"
#include "service/PracticeService.h"
#include "service/messages/Areas.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using namespace Hurn::UserManager;

UserId userId(const Player& player) {
    UserId id;
    id.userKey.uid = player.uid;
    id.name = player.name();
    id.fbid = player.socialId;
    id.accountSite = accountSite(player.socialId);
    return id;
}

GameUserAssetInfo assets(const Player& player) {
    const Level level = Level::at(player.experience);
    GameUserAssetInfo assets;
    assets.totalMoney = assets.mainPotMoney = player.money;
    assets.maxTotalMoney = player.mostMoney;
    assets.level = level.number;
    assets.exp = player.experience;
    assets.minLevelExp = level.begin;
    assets.maxLevelExp = level.end;
    return assets;
}

GameUserEx gameUser(const Player& player) {
    GameUserEx user;
    user.userKey.uid = player.uid;
    user.basicGameInfo.userId = userId(player);
    user.gameUserAssetInfo = assets(player);
    GameUserInfoEx& blackjack = user.gameUserInfoExs.gameUserInfoExList.emplace_back();
    blackjack.uid = player.uid;
    blackjack.gameId = "BLACKJACK";
    return user;
}

// Answers with something of a player, which a function writes into the answer.
template <class Answer>
void show(PracticeService& service, std::int64_t uid, const Reply<Answer>& reply,
          std::function<void(Answer&, const Player&)> write) {
    const auto found = [=](const std::optional<Player>& player) {
        if (!player) return reply(Refusal::unknownAccount);
        Answer answer;
        write(answer, *player);
        reply(answer);
    };
    service.players().find(uid, {service, found});
}

void getMaster(PracticeService& service, std::int64_t uid, const GetGameUserMaster_Req&,
               const Reply<GetGameUserMaster_Res>& reply) {
    show<GetGameUserMaster_Res>(service, uid, reply, [](auto& answer, const Player& player) {
        answer.gameUserMaster.userId = userId(player);
        answer.gameUserMaster.firstname = player.name();
    });
}

void getAssets(PracticeService& service, std::int64_t uid, const GetGameUserAssetInfo_Req&,
               const Reply<GetGameUserAssetInfo_Res>& reply) {
    show<GetGameUserAssetInfo_Res>(
        service, uid, reply, [](auto& answer, const Player& player) { answer.gameUserAssetInfo = assets(player); });
}

void getStatistics(PracticeService& service, std::int64_t uid, const GetGameUserInfoEx_Req& request,
                   const Reply<GetGameUserInfoEx_Res>& reply) {
    const std::int64_t target = request.targetUserKey.uid.bits();
    show<GetGameUserInfoEx_Res>(service, target, reply, [uid](auto& answer, const Player& player) {
        answer.userKey.uid = uid;
        answer.targetUserKey.uid = player.uid;
        answer.gameUserEx = gameUser(player);
    });
}

void getProfile(PracticeService& service, std::int64_t, const GetUserProfileInfo_Req& request,
                const Reply<GetUserProfileInfo_Res>& reply) {
    const std::int64_t target = request.targetUserKey.uid.bits();
    show<GetUserProfileInfo_Res>(service, target, reply, [](auto& answer, const Player& player) {
        answer.targetUserKey.uid = player.uid;
        answer.profile.gameUserEx = gameUser(player);
    });
}

}  // namespace

// What a client shows of its player and of others.
Handlers playerRecords() {
    return {getMaster, getAssets, getStatistics, getProfile};
}

}  // namespace marovell
