/*
 * Checks chips from the bottom up: how an amount is split into chips, how one pile changes and
 * flies, how a seat hands its betting slots to bettors, and how the betting animation reports what
 * has landed. Each test starts with a fresh cash table, and its time is simulated, so flights are
 * measured by advancing the loop. Amounts written without chips() are hundredths of a chip.
 */
#include "pieces/PiecesTest.h"

namespace marovell {

namespace {

// "3x10 5": three chips of ten under one of five.
std::string spelled(const ChipCounts& counts) {
    std::string text;
    // Kinds are stored from the least valuable up, so the loop runs backwards. Testing before the
    // decrement lets the unsigned index end at 0 without wrapping.
    for (std::size_t kind = counts.size(); kind-- > 0;) {
        if (counts[kind] == 0) continue;
        text += (text.empty() ? "" : " ") + (counts[kind] > 1 ? std::to_string(counts[kind]) + "x" : "");
        text += chipKinds[kind].texture.substr(4);
    }
    return text;
}

TEST_F(Pieces, AnAmountIsShownByItsMostValuableChips) {
    // The second value limits the number of chips, and what no longer fits is dropped. 3780 is
    // 37.80 and takes exactly ten; 1,234,567.25 stops after 4x1k at ten and after 2x10k at five.
    // 49 shows 45, as the smallest chip is 5c. A huge amount need not add up: 75 billion show as
    // 35.
    const std::tuple<BigInt, int, const char*> piles[] = {
        {3780, 10, "3x10 5 2x1 3x25c 5c"},
        {123'456'725, 10, "1m 2x100k 3x10k 4x1k"},
        {123'456'725, 5, "1m 2x100k 2x10k"},
        {49, 10, "25c 4x5c"},
        {3, 10, ""},
        {chips(75'000'000'000), 10, "3x10b 5b"},
    };
    for (const auto& [amount, most, shown] : piles) EXPECT_EQ(spelled(pileChips(amount, most)), shown);

    // Loose chips are whole chips without their sign: 12,345.67 loses its 67 cents, -70 flies as
    // 50 2x10, and 0.99 is nothing. The last row ends after 40 chips, so the final nine are
    // missing.
    const std::pair<BigInt, const char*> loose[] = {
        {1'234'567, "10k 2x1k 3x100 4x10 5"},
        {-7000, "50 2x10"},
        {99, ""},
        {chips(7'000'000'000), "3x1b"},
        {chips(999'999'999), "500m 4x100m 50m 4x10m 5m 4x1m 500k 4x100k 50k 4x10k 5k 4x1k 500 4x100 50 4x10"},
    };
    for (const auto& [amount, shown] : loose) EXPECT_EQ(spelled(looseChips(amount, CChipsMove::MAX_CHIPS)), shown);
}

TEST_F(Pieces, APileChangesOnlyTheChipsThatDiffer) {
    const auto heap = SChips::Make(table->pieces(), *table, {100, 200});
    // From 37.80 to 62.50 only the 50 is new, hence one chip added; the same amount again leaves
    // that count alone, and 60 merely removes chips. Chips lie 5 apart upwards from 200, so ten
    // end at 200 - 9 * 5 = 155, six at 175 and two at 195.
    for (const auto& [amount, added, top] :
         {std::tuple{3780, 10, 155}, {6250, 1, 175}, {6250, 1, 175}, {6000, 0, 195}}) {
        heap->SetChipMoney(amount);
        EXPECT_EQ(heap->GetChipCount(), added) << amount;
        EXPECT_EQ(heap->GetPileChipPosY(), top) << amount;
    }
    EXPECT_EQ(heap->pile()->chips().front()->kind().name, "ch50");
    EXPECT_EQ(heap->pile()->label().text(), "  60");
    EXPECT_EQ(placeOf(heap->pile()->label()), (Point{80, 229}));
    // The pool is shared, so the count also shows that the chips taken off the pile were given
    // back.
    EXPECT_EQ(CPoolChipsSmall::getInstance().gs_iUseCount(), 2u);
}

TEST_F(Pieces, APileLandsOnceUnlessItIsClearedOnItsWay) {
    const auto heap = SChips::Make(table->pieces(), *table, {});
    int landings = 0;
    const auto fly = [&](const BigInt& amount) {
        heap->clear();
        heap->SetChipMoney(amount);
        heap->PileChipsToMove({.target = {300, 100}, .onLanded = {*table, [&] { ++landings; }}});
    };
    fly(chips(4));
    EXPECT_NEAR(secondsUntil([&] { return landings == 1; }), 0.275, 0.03);
    // Four chips of one land on 100, and the top one lies 3 * 5 higher, at 85.
    EXPECT_EQ(placeOf(*heap->pile()->chips().back()), (Point{300, 85}));

    // An empty pile still reports its landing, so a caller that waits for it is not left hanging.
    fly(0);
    EXPECT_NEAR(secondsUntil([&] { return landings == 2; }), 0.2, 0.03);

    int piled = 0;
    for (const int amount : {4, 4, 0}) heap->SetChipMoney(chips(amount), {*table, [&] { ++piled; }});
    // Three calls give two reports, and both have come before any time passes.
    EXPECT_EQ(piled, 2);

    fly(chips(4));
    wait(100ms);
    // A new amount during the flight does not cancel the landing, whereas the clear() below does.
    heap->SetChipMoney(chips(50));
    wait(1s);
    EXPECT_EQ(landings, 3);

    fly(chips(4));
    wait(100ms);
    heap->clear();
    heap->SetChipMoney(chips(1));  // the chip that has just been in the air
    wait(1s);
    EXPECT_EQ(landings, 3);
    EXPECT_EQ(placeOf(*heap->pile()->chips().front()), Point());
}

TEST_F(Pieces, AZoneKeepsItsFirstSlotForTheOwnerAndTakesTwoOthers) {
    open(BareTable::Kind::tournament);
    CGamePlayer& seat = table->seat(3);
    // Slot 0 stays free for the owner, seat 3. Bettors 5 and 1 take slots 1 and 2, 4 finds none,
    // and the second bet of 5 adds to its first.
    for (const std::uint32_t bettor : {5, 1, 4, 5}) seat.SetMainChips(chips(100), 1, bettor);
    EXPECT_EQ(seat.GetMainPlayerOrder(1, 5), 1);
    EXPECT_EQ(seat.GetMainChip(1, 5)->GetChipMoney(), chips(200));
    EXPECT_EQ(seat.GetMainChip(1, 4), nullptr);
    for (const std::uint32_t bettor : {1, 3, 4}) EXPECT_EQ(seat.IsMultiBetEnalbleCheck(0, bettor), bettor != 4);

    // An amount of zero takes no slot unless the last argument asks for one.
    seat.SetPairChips(0, 3);
    EXPECT_EQ(seat.GetPairPlayerOrder(3), BetSlots::NONE);
    seat.SetPairChips(0, 3, true);
    EXPECT_EQ(seat.GetPairPlayerOrder(3), 0);

    seat.gs_uiSplitCount(1);
    const SChips& moved = *seat.SetMainChips2(chips(200), 2, 5, 1);
    EXPECT_EQ(&moved, seat.GetMainChip(2, 5));
    EXPECT_EQ(moved.GetChipAnchor(), table->pieces().gs_oGameUIPos().GetOrderToMainChipPos(3, 2, 1));
    EXPECT_FALSE(moved.pile()->label().visible());

    // Undoing the whole bet of 1 frees its slot, so 4 may now bet.
    seat.ChipUndo(1, SBlackjackDefine::ZONETYPE_MAIN, chips(-100));
    EXPECT_TRUE(seat.IsMultiBetEnalbleCheck(0, 4));

    for (int hand = 0; hand < 2; ++hand) {  // a slot stays on the table's list
        seat.SetMainChips(chips(100), 1, 3);
        table->pieces().AllTableChipsclear();
        EXPECT_FALSE(seat.IsBettingChip());
    }
}

TEST_F(Pieces, EachOwnAnswerGivesOneLockBackWhateverFlies) {
    CBettingAni& betting = *table->play().gs_oBettingAni;
    betting.ChipBetting({"p2", 2, 2, 0, chips(300), chips(100), 0, 0}, false, true);
    EXPECT_NEAR(secondsUntil([&] { return table->asked["OnOwnBetLanded"] > 0; }), 0.645, 0.03);
    EXPECT_EQ(table->seat(2).GetMainChip(1, 2)->GetChipMoney(), chips(300));
    // This table has no seat 9. Nothing can fly there, yet the answer is still counted, and at
    // once. A total of 2 also shows that the main and pair bets above counted as one.
    betting.ChipBetting({"p2", 2, 9, 0, chips(300), 0, 0, 0}, false, true);
    EXPECT_EQ(table->asked["OnOwnBetLanded"], 2);

    betting.ReturnBetChipUndo(2, 2, chips(-300), chips(-100), true);
    EXPECT_FALSE(table->seat(2).IsBettingChip());
    // The chips leave the box at once, but the 300 and the 100 join the money only after their
    // flight.
    EXPECT_EQ(money(2), chips(500'000));
    wait(1s);
    EXPECT_EQ(money(2), chips(500'400));
    EXPECT_EQ(table->asked["OnOwnBetLanded"], 3);
    betting.ReturnBetChipUndo(2, 2, 0, 0, true);
    EXPECT_EQ(table->asked["OnOwnBetLanded"], 4);

    betting.gs_iRebetCount(2);
    for (const std::uint32_t seat : {2, 3})
        betting.RebetChipBetting({"p2", 2, seat, 0, chips(300), 0, 0, 0}, true, true);
    EXPECT_NEAR(secondsUntil([&] { return table->asked["OnOwnRebetLanded"] > 0; }), 0.25, 0.03);
    EXPECT_EQ(table->asked["OnOwnBetLanded"], 4);
}

TEST_F(Pieces, ABetInFlightLandsOnlyIfItsPlayerStays) {
    CBettingAni& betting = *table->play().gs_oBettingAni;
    for (const std::uint32_t seat : {1, 3}) {
        betting.ChipBetting({BareTable::idOf(seat), seat, seat, 0, chips(300), 0, 0, 0});
    }
    wait(50ms);
    betting.dropBetsOf(3);
    wait(1s);
    EXPECT_EQ(table->seat(1).GetMainChip(1, 1)->GetChipMoney(), chips(300));
    // The slot was taken when the bet set off, so it exists with nothing in it.
    EXPECT_EQ(table->seat(3).GetMainChip(1, 3)->GetChipMoney(), 0);
}

}  // namespace

}  // namespace marovell
