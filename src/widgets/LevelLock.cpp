/*
 * Writes a level onto a padlock and shows it while playerLevel() is lower.
 */
#include "widgets/LevelLock.h"

#include "state/PlayerFacts.h"

namespace marovell {

LevelLock::LevelLock(int level) : LayoutView("levellock"), m_level(level) {
    constexpr double roomForSecondDigit = 7;
    write("level", std::to_string(level));
    // 12 needs more room than 9, so the mark moves left by 7.
    if (level >= 10) get("mark").x(get("mark").x() - roomForSecondDigit);
    visible(false);
}

bool LevelLock::check() {
    visible(playerLevel() < m_level);
    return visible();
}

}  // namespace marovell
