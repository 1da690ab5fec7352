/*
 * Lends pieces from pools found by key and takes them back. The derived classes only fill the list
 * of pools in their constructors; lending, returning and clearing are shared and go through
 * pool(), which throws for a key it doesn't know. Lending puts a piece into its starting state,
 * and returning runs the rules given in Allocate. The manager of moves and piles also passes its
 * clearing calls on to the small chips.
 */
#include "pieces/PiecePools.h"

#include <stdexcept>

#include "base/CDebug.h"
#include "pieces/Props.h"
#include "pieces/cards/CCardGroup.h"
#include "pieces/chips/CChipsMove.h"
#include "pieces/chips/CChipsPile.h"

namespace marovell {

void PiecePools::ReturnObject(std::string_view key, const std::shared_ptr<PooledPiece>& piece) {
    if (!piece) throw std::invalid_argument("인자값은 null이면 안됩니다.");
    pool(key).returnObject(piece);
    debug("LOG6", m_name, ":ReturnObject Type:", key);
}

void PiecePools::Flush(std::string_view key) {
    debug("LOG6", m_name, ":Flush Type:", key);
    pool(key).flush(true, true);
}

void PiecePools::AllFlush() {
    debug("LOG6", m_name, ":AllFlush");
    for (const Pool& each : m_pools) Flush(each.key);
}

void PiecePools::UnUsedClear(std::string_view key) {
    debug("LOG6", m_name, ":UnUsedClear Type:", key);
    pool(key).clean();
}

void PiecePools::UnUsedAllClear() {
    debug("LOG6", m_name, ":UnUsedAllClear");
    for (const Pool& each : m_pools) UnUsedClear(each.key);
}

std::size_t PiecePools::gs_iUseCount() const {
    std::size_t lent = 0;
    for (const Pool& each : m_pools) lent += each.pieces.gs_iUseCount();
    return lent;
}

void PiecePools::Allocate(std::string_view key, std::function<std::shared_ptr<PooledPiece>()> make) {
    // onReturn runs first, while the piece still has its parent.
    const auto takeBack = [](PooledPiece& piece) {
        piece.onReturn();
        piece.removeFromParent();
    };
    const PoolRules<PooledPiece> rules{
        .initialSize = 1, .reset = takeBack, .dispose = &PooledPiece::Destroy, .make = std::move(make)};
    // The key is stored as a view, so its text must outlive the pool. A deque doesn't move its
    // elements when it grows at the end, so references from pool() stay valid.
    m_pools.push_back({key, CLoanShark<PooledPiece>(rules)});
}

CLoanShark<PooledPiece>& PiecePools::pool(std::string_view key) {
    if (key.empty()) throw std::invalid_argument("인자값이 없으면 안됩니다.");
    const auto found = std::ranges::find(m_pools, key, &Pool::key);
    if (found != m_pools.end()) return found->pieces;
    throw std::invalid_argument("데이타의 type값이 잘못된 값입니다. Type:" + std::string(key));
}

std::shared_ptr<PooledPiece> PiecePools::lend(std::string_view key) {
    const auto piece = pool(key).borrowObject();
    props::place(*piece, {});
    piece->visible(true);
    piece->alpha(1);
    // Comes last, so that a piece may change the position, visibility and opacity just set.
    piece->onLoan();
    return piece;
}

CPoolChipsSmall::CPoolChipsSmall() : PiecePools("CPoolChipsSmall") {
    // The maker refers to the entry of chipKinds itself, which has to stay in place as long as the
    // pool may make chips.
    for (const ChipKind& kind : chipKinds) Allocate(kind.name, [&kind] { return std::make_shared<CSmallChip>(kind); });
}

CPoolChipsManager::CPoolChipsManager() : PiecePools("CPoolChipsManager") {
    Allocate(MOVE, [] { return std::make_shared<CChipsMove>(); });
    Allocate(PILE, [] { return std::make_shared<CChipsPile>(); });
    CPoolChipsSmall::getInstance();  // is made with it, as long as the table's pictures are there
}

CPoolChipsManager& CPoolChipsManager::getInstance() {
    // Held through a pointer, so that isInstance can look without making the pools. The
    // constructor is private, which rules out make_unique.
    if (!isInstance()) held().reset(new CPoolChipsManager());
    return *isInstance();
}

void CPoolChipsManager::AllFlush() {
    // The base version is not virtual: called through a PiecePools reference, it clears only the
    // pools of moves and piles and leaves the small chips alone.
    PiecePools::AllFlush();
    CPoolChipsSmall::getInstance().AllFlush();
}

void CPoolChipsManager::UnUsedAllClear() {
    PiecePools::UnUsedAllClear();
    CPoolChipsSmall::getInstance().UnUsedAllClear();
}

CPoolCardManager::CPoolCardManager() : PiecePools("CPoolCardManager") {
    Allocate(GROUP, [] { return std::make_shared<CCardGroup>(); });
}

}  // namespace marovell
