#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// What the EventManager carries: a name, and values that belong to it.
//
//     events.dispatchEvent(CustomEvent(CustomEvent::OnBet, round, true));
struct CustomEvent {
    // Of the table, for the tutorial; most carry the number of the round and whether to point at something.
    static constexpr std::string_view OnInitBet = "OnInitBet", OnStartGame = "OnStartGame", OnBet = "OnBet",
                                      OnChoice = "OnChoice", OnRebetAndDeal = "OnRebetAndDeal", OnDeal = "OnDeal",
                                      OnDoubleBet = "OnDoubleBet", OnHit = "OnHit", OnStand = "OnStand",
                                      OnSelectChip = "OnSelectChip", OnOpenChangeDlg = "OnOpenChangeDlg",
                                      OnConfirmChange = "OnConfirmChange", OnBankrupt = "OnBankrupt";

    // Of the home screen and the tutorial itself.
    static constexpr std::string_view OnNotiComplete = "OnNotiComplete", OnClick_RTM = "OnClick_RTM",
                                      OnClick_Freebet = "OnClick_Freebet",
                                      OnClose_EventMissionView = "OnClose_EventMissionView";

    // Of the mega wheel and the store.
    static constexpr std::string_view onChangeMegaCoin = "onChangeMegaCoin", onRewardRes = "onRewardRes",
                                      onPurchaseCoin = "onPurchaseCoin", onCloseStore = "onCloseStore";

    template <class... Values>
    explicit CustomEvent(std::string_view eventName, Values... values) : name(eventName), Arg{std::any(values)...} {}

    // The value at an index, or the other one when there is none of that type.
    template <class Value>
    Value arg(std::size_t index, Value otherwise = {}) const {
        const Value* value = index < Arg.size() ? std::any_cast<Value>(&Arg[index]) : nullptr;
        return value ? *value : otherwise;
    }

    std::string name;
    std::vector<std::any> Arg;
};

}  // namespace marovell
