#pragma once

namespace marovell {

// The numbers that DIALOG_SHOW_STOREVIEW has as its body. Without one the store opens with the chips.
struct StoreTab {
    static constexpr int TAB_TYPE_MONEY = 1, TAB_TYPE_TICKET = 2, TAB_TYPE_AVATAR = 3;
};

}  // namespace marovell
