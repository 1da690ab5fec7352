#include "friends/dialog/SendControls.h"

namespace marovell {

void SendControls::refresh(const Friend& someone, std::string_view name) {
    constexpr double spentAlpha = 0.3;
    m_shown = someone;
    write("name", name);
    show("tickMark", someone->m_bSelectedFriendList);
    for (const char* id : {"tick", "send"}) {
        get(id).alpha(someone->m_bGiftRevecived ? spentAlpha : 1);
        get(id).touchable(!someone->m_bGiftRevecived);
    }
}

void SendControls::toggle() {
    m_shown->m_bSelectedFriendList = !m_shown->m_bSelectedFriendList;
    show("tickMark", m_shown->m_bSelectedFriendList);
}

}  // namespace marovell
