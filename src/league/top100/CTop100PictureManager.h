#pragma once

#include <map>

#include "display/Container.h"
#include "platform/Signal.h"
#include "platform/World.h"

namespace marovell {

// Holds the players' pictures of the ranking that is shown, so that scrolling makes none twice. Rows only borrow them.
class CTop100PictureManager {
public:
    static CTop100PictureManager& GetInstance() { return World::current().single<CTop100PictureManager>(); }

    using Picture = std::shared_ptr<Container>;

    // By a player's uid. The first that is set stays.
    Picture Get(const std::string& uid) const;
    void Set(const std::string& uid, Picture picture) { m_pictures.emplace(uid, std::move(picture)); }

    // The player's own row has another one than his row in the list, since both are seen at once.
    Picture GetMyPic() const { return Get(ownRow); }
    void SetMyPic(Picture picture) { Set(ownRow, std::move(picture)); }

    void Clear();

    // Once the player has chosen another avatar. The rows then show their pictures anew.
    void renew();
    Signal<> renewed;

private:
    friend class World;
    CTop100PictureManager() = default;

    static constexpr const char* ownRow = "MyRank";

    std::map<std::string, Picture> m_pictures;
};

}  // namespace marovell
