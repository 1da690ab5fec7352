#pragma once

#include "base/BigInt.h"
#include "core/WaitingAnimation.h"
#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

constexpr Duration longestWait = 15s;  // for which the player is kept waiting

// One wait of the player: from its making on it holds the screen on which he is.
class ScreenWait : public Owner {
public:
    explicit ScreenWait(bool coversScreen);

    bool end();  // tells whether he has waited until now, and on that screen
    bool isOver() const { return m_isOver; }

private:
    using Screen = std::pair<bool, BigInt>;
    static Screen current();

    const Screen m_screen = current();
    const Duration m_begun;
    WaitingAnimation::Hold m_hold;
    bool m_isOver = false;
};

// What follows for the player when an answer has come. Whoever sends a request takes one of these for it, and calls it
// once the answer is booked. It is made at the tap, and from then on the waiting animation keeps the player where he
// is. After 15 s he is free, and so he is at a table from the start; an answer that finds him elsewhere, or comes later
// than that, opens nothing any more.
//
//     void OnGetItemInfoListReq(Awaited<void()> done = {});
//     model.OnGetItemInfoListReq({*this, [] { Popup::open<CTicketInventoryView>(); }});
template <class Signature>
class Awaited;

template <class... Arguments>
class Awaited<void(Arguments...)> {
public:
    using Follow = Callback<void(Arguments...)>;

    Awaited() = default;  // nobody waits
    Awaited(Follow open) : Awaited(std::move(open), true, false) {}
    Awaited(Owner& owner, std::function<void(Arguments...)> open) : Awaited(Follow(owner, std::move(open))) {}

    explicit operator bool() const { return m_wait != nullptr; }

    // For what only fills a screen that is open, and is welcome however late it comes.
    static Awaited atAnyTime(Owner& screen, std::function<void(Arguments...)> fill, bool coversScreen = true) {
        return {Follow(screen, std::move(fill)), coversScreen, true};
    }
    static Awaited nothing() {
        return Follow(World::current().untilItsEnd(), [](Arguments...) {});
    }  // but he waits
    // For what the player hasn't tapped for: he can go on meanwhile.
    static Awaited inPassing(Owner& owner, std::function<void(Arguments...)> open) {
        return {Follow(owner, std::move(open)), false, false};
    }

    // Tells whether the player was still waiting. It does nothing the second time.
    bool operator()(Arguments... arguments) const {
        if (!m_wait) return false;
        const Follow follow = std::exchange(m_wait->follow, {});
        const bool isInTime = m_wait->end();
        if (isInTime || m_wait->isWelcomeLater) follow(std::forward<Arguments>(arguments)...);
        return isInTime;
    }

    // What happens instead when he has waited for too long.
    Awaited orElse(const Task& goOn) && {
        const auto giveUp = [wait = m_wait, goOn] {
            if (wait->isOver()) return;
            wait->end();
            goOn();
        };
        World::current().loop().after(longestWait, {goOn.binding(), giveUp});
        return std::move(*this);
    }

private:
    struct Wait : ScreenWait {
        Wait(Follow then, bool coversScreen, bool welcomeLater)
            : ScreenWait(coversScreen), follow(std::move(then)), isWelcomeLater(welcomeLater) {}
        Follow follow;
        const bool isWelcomeLater;
    };

    Awaited(Follow follow, bool coversScreen, bool isWelcomeLater)
        : m_wait(follow ? std::make_shared<Wait>(std::move(follow), coversScreen, isWelcomeLater) : nullptr) {}

    std::shared_ptr<Wait> m_wait;
};

}  // namespace marovell
