#pragma once

#include <any>
#include <concepts>
#include <cstdint>
#include <stdexcept>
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

    template <class Value>
    using Kept = std::conditional_t<std::integral<Value> && !std::same_as<Value, bool>, std::int64_t, Value>;

    template <class... Values>
    explicit CustomEvent(std::string_view eventName, Values... values)
        : name(eventName), Arg{std::any(Kept<Values>(values))...} {}

    // The value at an index, or the other one when there is none. A whole number can be read as any kind of whole
    // number; asking for what the value is not is an error.
    template <class Value>
    Value arg(std::size_t index, Value otherwise = {}) const {
        if (index >= Arg.size()) return otherwise;
        if (const auto* value = std::any_cast<Kept<Value>>(&Arg[index])) return static_cast<Value>(*value);
        throw std::logic_error("value " + std::to_string(index) + " of the event " + name + " is of another type");
    }

    std::string name;
    std::vector<std::any> Arg;
};

}  // namespace marovell
