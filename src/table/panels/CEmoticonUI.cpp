#include "table/panels/CEmoticonUI.h"

#include "core/CGlobalInfo.h"
#include "core/CRandomNum.h"
#include "pieces/Props.h"
#include "state/CPromotionManager.h"
#include "table/CBlackjackView.h"
#include "table/tournament/TableGuide.h"

namespace marovell {

namespace {

constexpr int emoticonCount = CEmoticonAni::COUNT;

struct NewEmoticons {
    unsigned season;
    const char* seenKey;
    const char* badge;
    Point place;
};
constexpr NewEmoticons newEmoticons[] = {
    {CPromotionManager::HALLOWEEN, "halloween_emoticon_received", "BlackJack_Btn_emoticon_New", {15, -10}},
    {CPromotionManager::CHRISTMAS, "christmas_emoticon_received", "Btn_Emoticon_New_Christmas", {25, -10}},
};

// The end of an emoticon button's id, and of its pictures' names.
std::string emoticonButton(int number) {
    return (number < 10 ? "_Btn_emoticon_Btn0" : "_Btn_emoticon_Btn") + std::to_string(number);
}

}  // namespace

CEmoticonUI::CEmoticonUI(CBlackjackView& view, const std::vector<std::shared_ptr<TextField>>& phrases)
    : TablePart(view),
      m_oEmoticonBtn(element<Button>("BlackJack_Btn_emoticon")),
      m_oEmoticonContainer(element("oEmoticonContainer")),
      m_oEmoticonTxtContainer(element("oEmoticonTxtContainer")) {
    for (int number = 1; number <= emoticonCount; ++number) {
        const auto button = element<Button>("BlackJack" + emoticonButton(number));
        button->clickSound(false);
        offer(*button, number);
    }
    for (int number = firstPhrase; const auto& phrase : phrases) offer(*phrase, number++);
    onTap(*m_oEmoticonBtn, [this] { toggle(); });
    m_oEmoticonContainer->visible(false);
    dressForTheSeason();
}

std::optional<int> CEmoticonUI::numberIn(std::string_view chat) {
    const std::size_t first = chat.find('/');
    if (first == std::string_view::npos) return std::nullopt;
    const std::string_view rest = chat.substr(first + 1);
    if (rest.substr(0, rest.find('/')) != "emoti") return std::nullopt;
    const std::string last(chat.substr(chat.rfind('/') + 1));
    char* end = nullptr;
    const double number = std::strtod(last.c_str(), &end);
    return *end ? 0 : CRandomNum::wholeNumber(number);
}

void CEmoticonUI::dressForTheSeason() {
    const CPromotionManager& seasons = CPromotionManager::GetInstance();
    if (seasons.GetStatus(CPromotionManager::CHRISTMAS)) {
        m_oEmoticonBtn->look(Button::Look::up, props::texture("Christmas_Btn_emoticon"));
        for (int number = 1; number <= emoticonCount; ++number) {
            element<Button>("BlackJack" + emoticonButton(number))
                ->look(Button::Look::up, props::texture("Christmas" + emoticonButton(number)));
        }
    }
    for (const NewEmoticons& news : newEmoticons) {
        if (!seasons.GetStatus(news.season) || CGlobalInfo::getInstance().getCookietoString(news.seenKey) == "true") {
            continue;
        }
        m_oNewEmoticon = props::addImage(*m_oEmoticonBtn, news.badge, news.place);
        m_seenKey = news.seenKey;
        return;
    }
}

void CEmoticonUI::offer(Node& choice, int number) {
    choice.touched().add({*this, [](const TouchEvent&) { props::play("fx_emoticon"); }});
    onRelease(choice, [this, number] { model().sendChat("/emoti/" + std::to_string(number)); });
}

void CEmoticonUI::toggle() {
    if (m_view.guide().isTutorial()) return;
    const bool opens = !m_oEmoticonContainer->visible();
    show(opens, opens);
}

void CEmoticonUI::setGameEndEmoticonShow(bool show) {
    if (show && m_oEmoticonContainer->visible()) return;
    this->show(show, false);
}

void CEmoticonUI::show(bool strip, bool phrases) {
    m_oEmoticonContainer->visible(strip);
    m_oEmoticonTxtContainer->visible(phrases);
    element("addchip")->visible(!strip);  // the chosen chip would peek over the strip
    phrasesShown(phrases);
    if (!strip || !m_oNewEmoticon) return;
    CGlobalInfo::getInstance().setCookietoString(m_seenKey, "true");
    std::exchange(m_oNewEmoticon, nullptr)->dispose();
}

}  // namespace marovell
