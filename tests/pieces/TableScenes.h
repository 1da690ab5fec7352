#pragma once

#include <span>

#include "pieces/BareTable.h"

namespace marovell {

// A moment of the game that plays itself on a bare table: for the gallery to show, and for tests to cut short.
struct TableScene {
    std::string_view name;
    BareTable::Kind kind;
    Duration length;
    std::size_t releases;  // of the queue, when it is played to its end
    void (*start)(BareTable&);
};

std::span<const TableScene> tableScenes();
const TableScene& tableScene(std::string_view name);

// What scenes are made of.
namespace staging {

constexpr int spades = 0, diamonds = 13, hearts = 26, clubs = 39;  // added to a rank, they give a card
constexpr int hidden = -1;

void lay(SPlayerHands& hand, const std::vector<int>& cards, const Rankings& totals);
void layDealer(BareTable& table, const std::vector<int>& cards, const Rankings& totals = {});
SCardsInfo cardFor(std::uint32_t seat, std::uint32_t hand, int card, Rankings totals);
SIntermediateResult earlyResult(std::uint32_t seat, std::int64_t change, double event = 0);
void split(BareTable& table, std::uint32_t seat, std::uint32_t newHand, std::int64_t bet);

}  // namespace staging

}  // namespace marovell
