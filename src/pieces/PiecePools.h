#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "core/pools/CLoanShark.h"
#include "display/Container.h"
#include "platform/World.h"

namespace marovell {

// What a pool lends to the table.
class PooledPiece : public Container {
public:
    virtual void onLoan() {}
    virtual void onReturn() {}  // ends what it has running, and gives back what it has borrowed itself
    void Destroy() { dispose(); }
};

// Pools of the table's short-lived pieces, each under a key. A piece is lent at the origin, opaque and visible; when it
// comes back it leaves its parent and stands still. A key without a pool is an error.
class PiecePools {
public:
    template <class Piece>
    std::shared_ptr<Piece> GetObject(std::string_view key) {
        return std::static_pointer_cast<Piece>(lend(key));
    }
    void ReturnObject(std::string_view key, const std::shared_ptr<PooledPiece>& piece);

    // Forget all pieces, also those that are lent.
    void Flush(std::string_view key);
    void AllFlush();

    // Let go of those that are not lent.
    void UnUsedClear(std::string_view key);
    void UnUsedAllClear();

    std::size_t gs_iUseCount() const;  // lent from all pools

protected:
    explicit PiecePools(std::string_view name) : m_name(name) {}  // for the log

    void Allocate(std::string_view key, std::function<std::shared_ptr<PooledPiece>()> make);  // one is made now

private:
    struct Pool {
        std::string_view key;
        CLoanShark<PooledPiece> pieces;
    };

    CLoanShark<PooledPiece>& pool(std::string_view key);
    std::shared_ptr<PooledPiece> lend(std::string_view key);

    const std::string_view m_name;
    std::deque<Pool> m_pools;  // as they were made
};

// Lends CSmallChip, by the name of its kind: 5 and 25 cents, and then whole chips.
class CPoolChipsSmall : public PiecePools {
public:
    // clang-format off
    static constexpr std::string_view
        CHIPS_CH5C = "ch5c",                   CHIPS_CH25C = "ch25c",
        CHIPS_CH1 = "ch1",                     CHIPS_CH5 = "ch5",
        CHIPS_CH10 = "ch10",                   CHIPS_CH50 = "ch50",
        CHIPS_CH100 = "ch100",                 CHIPS_CH500 = "ch500",
        CHIPS_CH1000 = "ch1000",               CHIPS_CH5000 = "ch5000",
        CHIPS_CH10000 = "ch10000",             CHIPS_CH50000 = "ch50000",
        CHIPS_CH100000 = "ch100000",           CHIPS_CH500000 = "ch500000",
        CHIPS_CH1000000 = "ch1000000",         CHIPS_CH5000000 = "ch5000000",
        CHIPS_CH10000000 = "ch10000000",       CHIPS_CH50000000 = "ch50000000",
        CHIPS_CH100000000 = "ch100000000",     CHIPS_CH500000000 = "ch500000000",
        CHIPS_CH1000000000 = "ch1000000000",   CHIPS_CH5000000000 = "ch5000000000",
        CHIPS_CH10000000000 = "ch10000000000";
    // clang-format on

    static CPoolChipsSmall& getInstance() { return World::current().single<CPoolChipsSmall>(); }

private:
    friend class World;
    CPoolChipsSmall();
};

// Lends CChipsMove and CChipsPile.
class CPoolChipsManager : public PiecePools {
public:
    static constexpr std::string_view MOVE = "move", PILE = "pile";

    static CPoolChipsManager& getInstance();
    static CPoolChipsManager* isInstance() { return held().get(); }  // nothing before anybody has asked for it

    // These go on to the pools of the chips themselves.
    void AllFlush();
    void UnUsedAllClear();

    void Destroy() { AllFlush(); }

private:
    using Held = std::unique_ptr<CPoolChipsManager>;
    static Held& held() { return World::current().single<Held>(); }

    CPoolChipsManager();
};

// Lends CCardGroup.
class CPoolCardManager : public PiecePools {
public:
    static constexpr std::string_view GROUP = "group";

    static CPoolCardManager& getInstance() { return World::current().single<CPoolCardManager>(); }

    void dispose() { AllFlush(); }

private:
    friend class World;
    CPoolCardManager();
};

}  // namespace marovell
