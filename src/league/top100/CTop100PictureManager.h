#pragma once

#include <map>

#include "display/Container.h"
#include "league/top100/STop100Entry.h"
#include "platform/World.h"

namespace marovell {

// Holds the players' pictures of the ranking that is shown, so that scrolling makes none twice. Rows only borrow them.
class CTop100PictureManager {
public:
    static constexpr double SIDE = 75;

    static CTop100PictureManager& GetInstance() { return World::current().single<CTop100PictureManager>(); }

    // Nothing for a guest. The player's own row has another one than his row in the list, since both are seen at once.
    std::shared_ptr<Container> Get(const STop100Entry& entry);

    void Clear();

private:
    friend class World;
    CTop100PictureManager() = default;

    std::map<std::string, std::shared_ptr<Container>> m_pictures;
};

}  // namespace marovell
