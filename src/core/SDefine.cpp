/*
 * Looks up table kinds by name, works out a card's suit and rank from its id, and writes trace
 * lines.
 */
#include "core/SDefine.h"

#include <algorithm>
#include <iostream>

namespace marovell {

namespace {

struct TableKind {
    std::string_view name;
    int index;
    std::uint32_t color;
};

constexpr TableKind tableKinds[] = {
    {SDefine::TABLEKIND_NOVICE, SDefine::TABLE_COLOR_INDEX_NOVICE, SDefine::TABLECOLOR_NOVICE},
    {SDefine::TABLEKIND_GAMBLER, SDefine::TABLE_COLOR_INDEX_GAMBLER, SDefine::TABLECOLOR_GAMBLER},
    {SDefine::TABLEKIND_MASTER, SDefine::TABLE_COLOR_INDEX_MASTER, SDefine::TABLECOLOR_MASTER},
    {SDefine::TABLEKIND_CHAMP, SDefine::TABLE_COLOR_INDEX_CHAMP, SDefine::TABLECOLOR_CHAMP},
    {SDefine::TABLEKIND_STAR, SDefine::TABLE_COLOR_INDEX_STAR, SDefine::TABLECOLOR_STAR},
    {SDefine::TABLEKIND_LEGEND, SDefine::TABLE_COLOR_INDEX_LEGEND, SDefine::TABLECOLOR_LEGEND},
};

TableKind tableKind(std::string_view name) {
    const auto* found = std::ranges::find(tableKinds, name, &TableKind::name);
    // An unknown name yields a zeroed entry, so both its index and its colour are 0. The match is
    // exact, including case.
    return found == std::end(tableKinds) ? TableKind{} : *found;
}

// In the order of KIND_SPADE to KIND_CLOVER, as GetCardInfo() indexes it with the kind less one.
constexpr std::string_view kindGlyphs[] = {"♠", "◇", "♥", "♣"};
constexpr std::string_view numberTexts[] = {"A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"};

}  // namespace

SCardInfo SDefine::GetCardInfo(std::uint32_t cardId) {
    // Adding the deck's size before taking 1 keeps id 0 from wrapping below zero; it gives place
    // 51, like 52. Id 15 gives place 14, so kind 2 and number 2: the two of diamonds.
    const std::uint32_t place = (cardId % CARDALLCOUNT + CARDALLCOUNT - 1) % CARDALLCOUNT;  // in the deck, from 0
    const std::uint32_t kind = place / CARDTYPE_MAXCOUNT;
    const std::uint32_t number = place % CARDTYPE_MAXCOUNT;
    return {kind + 1, number + 1, std::string(kindGlyphs[kind]), std::string(numberTexts[number])};
}

std::uint32_t SDefine::TABLECOLOR(std::string_view kind) {
    return tableKind(kind).color;
}

int SDefine::GetChannelNameToTableColorIndex(std::string_view channelName) {
    return tableKind(channelName).index;
}

void SDefine::writeLine(std::initializer_list<std::string> values) {
    // s_trace() has turned the values into text before this test, so even a silent call pays for
    // that.
    if (!MAROVELL_TRACE || !s_bTraced) return;
    for (const std::string& value : values) std::clog << value << ' ';
    std::clog << std::endl;
}

}  // namespace marovell
