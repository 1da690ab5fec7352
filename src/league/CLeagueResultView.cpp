/*
 * Draws the league result from the current and the last league of the league manager.
 * Outcome::of() first sums up how the two tiers compare as colours, clip names and a verdict, and
 * the drawing methods take their choices from that. Badge, steps and falling picture are common to
 * all cases; after them a player with a last league gets his rank or prize and a trail, and one
 * without gets the welcome. Positions in the layout serve as starting points and targets, so a
 * second OnRefresh() on the same view would shift the steps again.
 */
#include "league/CLeagueResultView.h"

#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/Stage.h"
#include "display/motion/Ticker.h"
#include "league/LeagueEffects.h"
#include "league/LeagueLooks.h"
#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "ui/clips/CClipEffect.h"
#include "widgets/CLeagueInfomationView.h"
#include "widgets/OwnPicture.h"
#include "widgets/ShareBox.h"

namespace marovell {

// How the way from the last league to this one is told.
struct CLeagueResultView::Outcome {
    Color tierColour;
    const char* stepClip;
    const char* stepLoop;
    Color rankColour = 0;
    int verdict = 0;  // a text
    bool mayHavePrize = false;

    static Outcome of(const CLeagueInfo& now, const CLeagueInfo* last) {
        // Rank colour and verdict keep their 0 here, which is harmless because createRank(), their
        // only reader, runs only with a last league. The cases below compare tiers alone; a change
        // of step within a tier counts as remaining.
        if (!last) return {0x0BACFF, "Keep", "Up_Keep"};
        if (now.League() < last->League()) return {0x0BACFF, "Down", "Down", 0x006FFF, 358};
        if (now.League() > last->League()) return {0xFFE244, "Up", "Up_Keep", 0x00FEFC, 357, true};
        return {0x00BAFD, "Keep", "Up_Keep", 0x00BAFD, 356, true};
    }
};

namespace {

constexpr std::uint32_t lastPrizeRank = 5;
constexpr double stepDistance = 217, avatarSide = 96;
constexpr Duration textSlideTime = 300ms, avatarWait = 633ms, avatarFall = 260ms;
constexpr int textShare = 195, textLeague = 330, textWelcome = 328;

FeedStory storyOf(const CLeagueInfo* last) {
    constexpr int hasJoined = 324, congratulations = 202, finished = 325, inText = 326, leagueText = 327,
                  invitation = 220;
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    if (!last)
        return {"league/Share_League_participated.jpg", player + localized(hasJoined), localized(congratulations)};
    const std::string tier = last->GetLeagueName();
    // The picture's file name takes the tier in small letters, while the text shows it as the
    // league spells it: "Master" gives "league/Share_League_Result_master.jpg".
    return {"league/Share_League_Result_" + inSmallLetters(tier) + ".jpg",
            player + localized(finished) + "#" + std::to_string(last->Rank()) + localized(inText) + tier +
                localized(leagueText),
            localized(invitation)};
}

}  // namespace

void CLeagueResultView::OnRefresh() {
    const CLeagueInfo* const now = CLeagueManager::GetInstance().GetLeagueInfo();
    const CLeagueInfo* const last = CLeagueManager::GetInstance().GetLastLeagueInfo();
    // Comes before any drawing, since everything below needs the current league.
    if (!now) return close();
    const Outcome outcome = Outcome::of(*now, last);
    createCommonUI(*now, outcome);
    refreshPhoto();
    onStartAvatarEff();
    if (last) {
        createRank(*last, outcome);
        createTrail(*now, *last);
    } else {
        createNewLeague(*now);
    }

    const bool canShare = CGlobalInfo::getInstance().gs_bFBLogin();
    const std::string_view feed = last ? SDefine::FEED_LEAGUE_RESULT : SDefine::FEED_LEAGUE_NEW_JOIN;
    if (canShare) write("share", localized(textShare));
    // The story is put together now and kept by value in the task, so a tap posts the league that
    // was on the screen, whatever the manager holds by then. Without a Facebook login the same
    // button only closes, and keeps the layout's text.
    onTap("share", [this, canShare, feed, story = storyOf(last)] {
        if (canShare) postFeed(feed, story);
        close();
    });
    onTap("close", [this] { close(); });
    onTap("information", [this] { showInformation(); });
}

void CLeagueResultView::createCommonUI(const CLeagueInfo& now, const Outcome& outcome) {
    league::showBadge(*this, now);
    const std::string name = league::title(now), word = localized(textLeague);
    write("tier", league::isWordFirst() ? word + " " + name : name + " " + word);
    if (league::isWordFirst()) {
        for (const std::string plate : {"lower", "higher"}) {
            // The layout has the word and the tier in the other order, so the two fields swap
            // their texts. The tier's name has to be read before the next line overwrites it.
            const std::string which = get<TextField>(plate + "Word").text();
            write(plate + "Word", word);
            write(plate + "League", which);
        }
    }
    get<TextField>("tier").color(outcome.tierColour);
    // The lowest tier has no neighbour below and the highest none above, so that plate is dimmed
    // and its arrow replaced.
    if (now.League() == CLeagueInfo::LEAGUE_ROOKIE) {
        get("lower").alpha(0.3);
        picture("lowerArrow", "League_Arrow_Left_NoPrevious");
    } else if (now.League() == CLeagueInfo::LEAGUE_LEGEND) {
        get("higher").alpha(0.15);
        picture("higherArrow", "League_Arrow_Right_NoNext");
    }
    // Both pieces are moved on from the first step's place: index 0 leaves them there, 1 adds 217
    // and 2 adds 434.
    for (const char* piece : {"stepLight", "onStep"}) {
        get(piece).x(get(piece).x() + league::stepIndex(now) * stepDistance);
    }
    const std::string clips = "[F]League_Up_Down_Icon_";
    CClipEffect::playIn(get<Container>("stepLight"), clips + "Common_Light_Back", clips + "Loop_Common_Light_Back");
    CClipEffect::playIn(get<Container>("stepEffect"), clips + outcome.stepClip, clips + "Loop_" + outcome.stepLoop);
}

void CLeagueResultView::refreshPhoto() {
    showOwnPicture(get<Container>("photo"), avatarSide);
    // With no frame of honour the layout's own frame stays.
    if (const std::string honour = ownLeagueFrame(); !honour.empty()) picture("frame", honour);
}

// His picture falls onto his step, and lights up there.
void CLeagueResultView::onStartAvatarEff() {
    Node& avatar = get("avatar");
    const auto resize = [&avatar](double scale) { avatar.scaleX(scale), avatar.scaleY(scale); };
    const auto onEndAvatarEff = [this, resize] {
        resize(1);
        CClipEffect::playIn(get<Container>("avatarLight"), "[F]League_Up_Down_Avatar_Light");
    };
    // Starts ten times as large and almost transparent. After 633 ms it shrinks within 260 ms to
    // 0.9, a little under its size, and onEndAvatarEff sets it to 1 as the light starts, which
    // looks like a small rebound.
    resize(10);
    avatar.alpha(0.1);
    Ticker::current()
        .tween(avatar, avatarFall)
        .delay(avatarWait)
        .scale(0.9)
        .alpha(1)
        .ease("easeInOut")
        .onStart({*this, [this] { show("avatar"); }})
        .onEnd({*this, onEndAvatarEff});
}

void CLeagueResultView::createNewLeague(const CLeagueInfo& now) {
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    show("newcomer");
    show("chipPiles");
    write("welcome", CUtilFunctions::GetParseName(player) + ", " + localized(textWelcome));
    // The amount here is the prize of the league he enters, while createPrize() shows what he
    // himself won in the last one.
    slideIn("amount", league::amountText(now.Prize()));
}

void CLeagueResultView::createRank(const CLeagueInfo& last, const Outcome& outcome) {
    show("heading");
    // A prize replaces the rank and verdict texts. It takes one of the first five ranks and no
    // demotion; rank 0 passes this test too and is dealt with in createPrize().
    if (outcome.mayHavePrize && last.Rank() <= lastPrizeRank) return createPrize(last);
    for (const char* text : {"lastRank", "verdict"}) get<TextField>(text).color(outcome.rankColour);
    slideIn("lastRank", league::rankText(last.Rank()));
    slideIn("verdict", localized(outcome.verdict), textSlideTime);
}

void CLeagueResultView::createPrize(const CLeagueInfo& last) {
    // Rank 0 gets the medal of the last prize rank, 5, as there is no clip for "0th" to ask for.
    const std::uint32_t medal = last.Rank() == 0 ? lastPrizeRank : last.Rank();
    league::playAndStay(get<Container>("medal"), "[F]League_Rank_" + league::ordinal(medal));
    CClipEffect::playIn(get<Container>("celebration"), "[F]League_Badge_Change_effect");
    show("prizeLabel");
    show("chipPiles");
    slideIn("amount", league::amountText(last.UserPrize()), textSlideTime);
}

void CLeagueResultView::createTrail(const CLeagueInfo& now, const CLeagueInfo& last) {
    // Pairs compare the tier first and the step only when the tiers are equal. From tier 2, step 3
    // to tier 3, step 1 is therefore a rise, and so is step 1 to step 2 within one tier.
    const std::pair before(last.League(), last.Step()), after(now.League(), now.Step());
    if (before == after) return;
    const bool hasRisen = before < after;
    show(hasRisen ? "rise" : "fall");
    hasRisen ? loop("riseTrail", "[F]League_Effect_Promoted") : loop("fallTrail", "[F]League_Effect_Demoted");
}

void CLeagueResultView::slideIn(std::string_view id, const std::string& text, Duration delay) {
    TextField& field = get<TextField>(id);
    // The layout's x is the goal, so it must be read before the field is moved out to the right
    // edge. Rank and verdict come one after the other, because the second waits for 300 ms, just
    // as long as the first one slides.
    const double place = field.x();
    field.text(text);
    field.x(Stage::stageWidth);
    field.visible(true);
    Ticker::current().tween(field, textSlideTime).delay(delay).x(place).ease("easeInOutBack");
}

// The information takes the place of the board, whose effects go on meanwhile.
void CLeagueResultView::showInformation() {
    const auto back = [this] {
        // Takes the information to be the last child, so nothing may be added to this view after
        // it while it is open.
        children().back()->dispose();
        show("board");
    };
    add(std::make_shared<CLeagueInfomationView>(Task{*this, back}));
    show("board", false);
}

void CLeagueResultView::close() {
    dispose();
    sendNotification(SFacadeMessage::DIALOG_SHOW_LEAGUE_USER_LIST);
}

}  // namespace marovell
