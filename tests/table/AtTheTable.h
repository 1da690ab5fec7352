#pragma once

#include <gmock/gmock.h>

#include "core/CApplicationFacade.h"
#include "driver/Script.h"
#include "driver/Sight.h"
#include "table/CBlackjackMediator.h"
#include "table/CBlackjackView.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

// The real game, at the middle seat of a free-bet table whose neighbours always stand; the first bets are asked for. A
// test goes on with steps of a script, or tells the table what the model might.
class AtTheTable : public testing::Test, protected TableNotifications, protected SBlackjackDefine {
protected:
    void sitDown(const std::string& chips = "1M") {
        game.play("player level 30 chips " + chips + "\n do sign-in \n bots stand \n do take-a-seat 100");
        scope.emplace(game.player().world());
    }

    static CBlackjackView& view() {
        return *CApplicationFacade::getInstance()
                    .retrieveMediator<CBlackjackMediator>(CBlackjackMediator::NAME)
                    ->view();
    }
    static CBlackjackModel& model() { return view().pieces().model(); }
    static BigInt chips(std::int64_t count) { return count * 100; }

    static void tell(TableNote<> note) { CApplicationFacade::getInstance().sendNotification(note); }
    template <class Record>
    static void tell(TableNote<Record> note, std::type_identity_t<Record> body) {
        CApplicationFacade::getInstance().sendNotification(note, body);
    }

    static BigInt myMoney() { return view().GetMyPlayerUI()->gs_llPlayerMoneyTemp(); }
    static BigInt myBetOn(std::uint32_t seatId) {
        const SChips* pile = view().pieces().seat(seatId)->GetMainChip(1, 2);
        return pile ? pile->GetChipMoney() : BigInt();
    }

    Script game;
    std::optional<WorldScope> scope;
};

}  // namespace marovell
