#pragma once

#include <deque>
#include <map>

#include "core/CustomEvent.h"
#include "pieces/StepScope.h"
#include "table/TablePart.h"

namespace marovell {

class TutorialNotice;

// The first five hands of the tutorial. It tells the server their cards, and follows the table's events through a queue
// of steps for each hand: a notice, or the one control that is left to the player. Without a step he plays freely.
class TutorialManager : public TablePart {
public:
    // What a step can wait for.
    static constexpr std::string_view EVENT_NOTI = CustomEvent::OnNotiComplete, EVENT_INIT_BET = CustomEvent::OnInitBet,
                                      EVENT_BET = CustomEvent::OnBet, EVENT_CHOICE = CustomEvent::OnChoice,
                                      EVENT_DOUBLE_BET = CustomEvent::OnDoubleBet,
                                      EVENT_BANKRUPT = CustomEvent::OnBankrupt,
                                      EVENT_SELECT_CHIP = CustomEvent::OnSelectChip,
                                      EVENT_OPEN_CHANGE_DLG = CustomEvent::OnOpenChangeDlg;

    TutorialManager(CBlackjackView& view, TutorialNotice& notice);

private:
    // One step. Its action is "Noti", "Bet", "Chip", "ChangeConfirm" or a button of the bet panel.
    struct SequenceData {
        std::string_view Trigger;
        std::string_view Action;
        std::string Text = {};
        int Int = 0;          // which chip; for a bet, whether it is "once more"
        bool Button = false;  // the notice waits for its button
    };
    using Script = std::map<int, std::deque<SequenceData>>;

    struct SequenceLoader {
        static Script Make();
    };

    void stackDeck(const CustomEvent& start);
    void onTurnEvent(const CustomEvent& event);
    void advance(const CustomEvent& event);
    void onMoveMade(const CustomEvent& event);

    void play(const SequenceData& step);
    void tell(const SequenceData& step);
    void leaveChip(int index);
    void leaveButton(std::string_view name);
    void pointAt(const Node* control);
    void onDispose() override { m_waits.end(); }

    TutorialNotice& m_notice;
    Script m_script = SequenceLoader::Make();
    int m_hand = 0;
    std::shared_ptr<Button> m_button;  // that is left to the player, until he has used it
    StepScope m_waits;
};

}  // namespace marovell
