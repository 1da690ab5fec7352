/*
 * Shows a popup for the city of the current channel and plays a chain of animations in it.
 * onRefresh picks the city and writes its name and picture. appear lets the body grow, whose end
 * starts the diamond's flight, whose end adds a sparkle; each step begins from the callback of the
 * one before. Closing may first post a story about the same city, for which the channel is
 * remembered.
 */
#include "results/CPendentCongratulationView.h"

#include <algorithm>

#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "display/motion/Ticker.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

namespace {

struct PendantCity {
    int channel;                    // of its first round
    int name, feedTitle, feedText;  // texts
    const char* feedPicture;
};
constexpr PendantCity pendantCities[] = {
    {1000, 1506, 203, 204, "FanpagePost_Pendant_1_Rio.jpg"},
    {2000, 1507, 205, 206, "FanpagePost_Pendant_2_Lasvegas.jpg"},
    {3000, 1508, 207, 208, "FanpagePost_Pendant_3_Sydney.jpg"},
    {4000, 1509, 209, 210, "FanpagePost_Pendant_4_Macau.jpg"},
    {5000, 1429, 211, 212, "FanpagePost_Pendant_5_Tokyo.jpg"},
    {6000, 1430, 213, 214, "FanpagePost_Pendant_6_Monte.jpg"},
};

// Takes any round's channel, as it is first turned into that of the city's first round, which the
// table lists. A channel without a row gets the first city, so there is always a valid reference.
const PendantCity& pendantCityOf(int channel) {
    const auto* city =
        std::ranges::find(pendantCities, CChannelListManager::GetFirstRoundChannelCode(channel), &PendantCity::channel);
    return city == std::end(pendantCities) ? pendantCities[0] : *city;
}

// Joins three parts with blanks: text 202, the player's name and the city's own text. The picture
// is looked for under "pendant/".
FeedStory getFeedDescrpit(const PendantCity& city) {
    constexpr int congratulations = 202;
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    return {std::string("pendant/") + city.feedPicture, localized(city.feedTitle),
            localized(congratulations) + " " + player + " " + localized(city.feedText)};
}

}  // namespace

CPendentCongratulationView::CPendentCongratulationView()
    : Popup("pendentCongratulationsdata"), m_share(ShareBox::in(*this, "share", "feed_pendantcongratulation")) {
    // Just one of the two panels is shown, depending on whether the share box is visible. The box
    // is made in the initializer list, so it can be asked here.
    show("panelWithShare", m_share->visible());
    show("panel", !m_share->visible());
    loop("oPendantLightEffectContainer", "pendantcollectioneffect");
    for (const char* side : {"oLightLeft", "oLightRight"}) loop(side, "pendantlamps");
    onTap("ok", [this] { dismiss(); });
}

void CPendentCongratulationView::onRefresh() {
    // Kept because dismiss needs the city again, and the current channel may have changed by then.
    m_iChannel = CChannelListManager::getInstance().gs_iNowChannelCode();
    constexpr int yourText = 321, pendantText = 322;
    const PendantCity& city = pendantCityOf(m_iChannel);
    const std::string name = localized(city.name);
    const bool isGerman = CGlobalInfo::getInstance().gs_strCurrentLocale() == "de";
    // German puts the city's name before text 321, the others after it; text 322 ends the sentence
    // in both cases.
    write("oTournamentDescript", (isGerman ? name + " " + localized(yourText) : localized(yourText) + " " + name) +
                                     " " + localized(pendantText));
    // Uses the channel from the table, not the one played, so all rounds of a city show the same
    // pendant.
    picture("pendant", CCollectionManager::getPendantImgName(CCollectionManager::TYPE_INLOBBYIMG, city.channel));
}

void CPendentCongratulationView::appear() {
    Node& body = get("oMainContainer");
    // Set before the tween, so that the body grows from a fifth of its size to the full one.
    body.scaleX(0.2);
    body.scaleY(0.2);
    // The diamond waits for the end of this tween, as its flight should start from a body at full
    // size.
    Ticker::current().tween(body, 200ms).scale(1).onEnd({*this, [this] { moveToDia(); }});
    Node& light = get("oPendantLightEffectContainer");
    light.alpha(0);  // the shade below it isn't dark yet
    Ticker::current().tween(light, 200ms).alpha(1);
}

void CPendentCongratulationView::moveToDia() {
    World::current().platform().sound.playEffect("fx_gauge_popup", 0.2);
    // The diamond flies to where this container lies; the sparkle is later added to the same
    // container.
    const Node& setting = get("oDiaContainer");
    const Task arrived{*this, [this] { onCompleteMove(); }};
    // Made visible only now, so it isn't seen while the body grows.
    show("diamond");
    Ticker::current().tween(get("diamond"), 300ms).x(setting.x()).y(setting.y()).onEnd(arrived);
}

void CPendentCongratulationView::onCompleteMove() {
    const auto sparkle = std::make_shared<CClipEffect>();
    sparkle->setEffect("pendantdiamondsetEffect");
    get<Container>("oDiaContainer").add(sparkle);
    // Plays 200 ms after the diamond has landed. The task holds a mere reference to the clip, so
    // the clip is also named as its owner.
    Ticker::current().call(200ms, {*sparkle, [&effect = *sparkle] { effect.OnPlayEffect(); }});
}

void CPendentCongratulationView::dismiss() {
    // Comes before close, while the view and its share box are still in use. The story is built
    // only if store() answers true.
    if (m_share->store()) postFeed(SDefine::FEED_PENDANT, getFeedDescrpit(pendantCityOf(m_iChannel)));
    close();
}

}  // namespace marovell
