#pragma once

#include "core/records/STicketInfo.h"
#include "store/rows/ProductRow.h"

namespace marovell {

// A row of the ticket inventory: a city, the level that it needs, and how many of its tickets the player has. With
// some he can join, if his level allows it; without he can buy one.
class CTicketListItem : public ProductRow {
public:
    // What it calls back with.
    struct Choice {
        enum { join, buy } type;
        int idx = 0;  // the lobby to join
    };

    CTicketListItem();

    void refresh(const STicketInfo& info);

private:
    int m_lobby = 0;
};

}  // namespace marovell
