#pragma once

#include <initializer_list>

namespace marovell::rules {

// What a player can do with a hand. To change is to give back one of the first two cards for a new one.
enum class Decision { surrender, hit, stand, doubleDown, split, change };

// The decisions that are open to him.
class Choices {
public:
    Choices(std::initializer_list<Decision> decisions = {}) {
        for (const Decision decision : decisions) allow(decision);
    }

    void allow(Decision decision, bool allowed = true) {
        m_bits = allowed ? m_bits | bit(decision) : m_bits & ~bit(decision);
    }
    void forbid(Decision decision) { allow(decision, false); }
    bool has(Decision decision) const { return m_bits & bit(decision); }

    bool operator==(const Choices&) const = default;

private:
    static unsigned bit(Decision decision) { return 1U << static_cast<int>(decision); }

    unsigned m_bits = 0;
};

}  // namespace marovell::rules
