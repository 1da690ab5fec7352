#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "mvc/Notifier.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

// Sees to it that the player is shown the chips that the platform server has for him.
//
// They are read at the sign-in and after each table. In between, pushes, popups and the store each add what they bring.
// That goes wrong when the answer to a purchase is lost. So each answer to a receipt calls doubt(), and they are read
// once more; so they are after a reading that came while somebody kept a hand-out. That waits as long as anybody keeps
// one: what he has yet to add is booked already, and would be counted twice.
class ShownChips : Notifier {
public:
    static ShownChips& getInstance() { return World::current().single<ShownChips>(); }

    // To be kept by whoever is about to add chips, until he has.
    using HandOut = std::shared_ptr<void>;
    [[nodiscard]] HandOut handOut();
    bool isHandingOut() const { return !m_handOuts.expired(); }

    // To be kept from a request that brings the player chips until its answer. Whoever is told them then adds them only
    // when they aren't counted: his chips may have been read since he asked, or he is at a table, after which they are.
    class Claim {
    public:
        bool isCounted() const;

    private:
        const HandOut m_handOut = getInstance().handOut();
        const int m_asked = getInstance().m_asked;
    };

    void doubt();
    void settleDoubt();  // to be called every second

    // Asks for the player's chips and level; false without a connection. The key tells whose request it is.
    bool read(std::uint32_t key);
    int readings() const { return m_readings; }  // that have arrived, without those that found nothing new

    // Takes the answer that settles a doubt. Answers to others are theirs.
    bool take(const VOZ::GDS::Tessaro::GetGameUserAssetInfo_Res& answer);

private:
    friend class World;
    ShownChips() = default;

    std::weak_ptr<void> m_handOuts;
    std::optional<Duration> m_nextLook;      // at the chips in doubt
    bool m_looksAgain = false;               // because the server had fewer
    std::optional<std::uint32_t> m_awaited;  // the key of the last request, until its answer
    bool m_mayLackSome = false;              // that answer: chips added meanwhile, or not booked yet
    int m_readings = 0;
    int m_asked = 0;  // times that they were, but for doubts
};

}  // namespace marovell
