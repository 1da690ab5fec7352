/*
 * Answers what the dialogs ask about a friend's record and carries out what they do with it. Most
 * of it goes through personOf, so a record without a person behaves like one with empty fields.
 * The gift rules take the time from CTimeManager and use the loop's zone only to tell the local
 * day.
 */
#include "friends/FriendActions.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/CTimeManager.h"
#include "display/Container.h"
#include "session/CJovModel.h"
#include "startup/social/CFBAPI.h"
#include "state/bodies/SUserProfileRequest.h"

namespace marovell {
namespace {

std::chrono::day localDayOfMonth(Duration date) {
    using namespace std::chrono;
    // Uses the offset valid at that very date, so two dates on either side of a clock change are
    // each right. 23:30 UTC at +2h is already the next day.
    const Duration local = date + World::current().loop().zoneOffset(date);
    return year_month_day(sys_days(floor<days>(local))).day();
}

}  // namespace

const SFBUserInfo& personOf(const SFriendInfo& someone) {
    // Static, so that the reference returned stays valid.
    static const SFBUserInfo nobody;
    return someone.m_oFBUserInfo ? *someone.m_oFBUserInfo : nobody;
}

bool isThePlayer(const SFriendInfo& someone) {
    const std::string& id = personOf(someone).gs_strUID;
    // Without the check for an empty id, a record without a person would match a player who has no
    // id there either.
    return !id.empty() && id == CGlobalInfo::getInstance().gs_oMyInfo().gs_strFbid;
}

bool isDayOver(int since) {
    return CTimeManager::getInstance().getCurrentUTCTime() / 1s - since >=
           CFriendListManager::INVITEANDSENDGIFT_LIMITETIME;
}

bool mayGetGift(const SFriendInfo& someone) {
    const Duration now = CTimeManager::getInstance().getCurrentUTCTime();
    const Duration last = std::chrono::seconds(someone.m_iLastDateSentSendGift);
    // A gift sent at 23:50 may go again at 00:10. A date ahead of the clock doesn't count as a
    // change of day.
    return isDayOver(someone.m_iLastDateSentSendGift) || (last < now && localDayOfMonth(last) != localDayOfMonth(now));
}

std::shared_ptr<Node> pictureOf(const SFriendInfo& someone, int accountSite, double size) {
    const SFBUserInfo& person = personOf(someone);
    ICFBAPI& network = *CFBAPI::getInstance();
    return person.gs_strImgURL.empty()
               ? network.getPicSquareByAccountSite(&person, person.gs_strUID, accountSite, size, size)
               : network.getFaceBookInvitePicSquare(person, person.gs_strUID, size, size, person.gs_strImgURL);
}

void replacePicture(Container& holder, const std::shared_ptr<Node>& picture) {
    // Runs over a copy, so that the holder's list may change while its children are disposed of.
    for (const auto& old : std::vector(holder.children())) old->dispose();
    if (picture) holder.add(picture);
}

void sendToFriend(const Friend& someone, int kind) {
    CJovModel::current()->sendGift({someone}, kind);
}

void showProfileOf(const SFriendInfo& someone) {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_USER_PROFILE,
                                                       SUserProfileRequest{someone.m_llUID.toString()});
}

}  // namespace marovell
