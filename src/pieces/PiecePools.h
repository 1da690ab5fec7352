#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/CLoanShark.h"
#include "display/Container.h"
#include "platform/World.h"

namespace marovell {

// What a pool lends to the table.
class PooledPiece : public Container {
public:
    virtual void onLoan() {}
    virtual void onReturn() {}  // ends what it has running, and gives back what it has borrowed itself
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
    CLoanShark<PooledPiece>& pool(std::string_view key);
    std::shared_ptr<PooledPiece> lend(std::string_view key);

    const std::string_view m_name;
    std::map<std::string, CLoanShark<PooledPiece>, std::less<>> m_pools;
};

// Lends CSmallChip, by the name of its kind.
class CPoolChipsSmall : public PiecePools {
public:
    static CPoolChipsSmall& getInstance() { return World::current().single<CPoolChipsSmall>(); }

private:
    friend class World;
    CPoolChipsSmall();
};

// Lends CChipsMove and CChipsPile.
class CPoolChipsManager : public PiecePools {
public:
    static constexpr std::string_view MOVE = "move", PILE = "pile";

    static CPoolChipsManager& getInstance() { return World::current().single<CPoolChipsManager>(); }

    // These go on to the pools of the chips themselves.
    void AllFlush();
    void UnUsedAllClear();

private:
    friend class World;
    CPoolChipsManager();
};

// Lends CCardGroup.
class CPoolCardManager : public PiecePools {
public:
    static constexpr std::string_view GROUP = "group";

    static CPoolCardManager& getInstance() { return World::current().single<CPoolCardManager>(); }

private:
    friend class World;
    CPoolCardManager();
};

}  // namespace marovell
