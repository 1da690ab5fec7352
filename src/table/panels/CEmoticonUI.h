#pragma once

#include <optional>

#include "display/Image.h"
#include "table/TablePart.h"
#include "widgets/OpenControl.h"

namespace marovell {

// The emoticon button and what it opens: a strip of ten emoticons, numbers 1 to 10, and a column of ten phrases, 11 to
// 20. A choice goes to the table as a line of chat, and is shown when that comes back.
class CEmoticonUI : public TablePart {
public:
    static constexpr int firstPhrase = 11, lastPhrase = 20;

    CEmoticonUI(CBlackjackView& view, const std::vector<std::shared_ptr<TextField>>& phrases);

    // The number in a line of chat, if that is an emoticon.
    static std::optional<int> numberIn(std::string_view chat);

    // The strip alone, unless the player has opened all.
    void setGameEndEmoticonShow(bool show);
    void open(bool isOpen) { openControl(*m_oEmoticonBtn, isOpen); }

    Signal<bool> phrasesShown;  // their column covers the upper left corner

private:
    void dressForTheSeason();
    void offer(Node& choice, int number);
    void toggle();
    void show(bool strip, bool phrases);

    std::shared_ptr<Button> m_oEmoticonBtn;
    std::shared_ptr<Node> m_oEmoticonContainer, m_oEmoticonTxtContainer;
    std::shared_ptr<Image> m_oNewEmoticon;  // a badge, until the season's emoticons have been seen
    std::string m_seenKey;                  // under which that is stored
};

}  // namespace marovell
