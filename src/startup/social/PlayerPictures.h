#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/time/CTimer.h"
#include "display/Container.h"
#include "platform/Loop.h"
#include "startup/social/PlayerPicture.h"

namespace marovell {

// The pictures of players. Whoever asks for one gets a node at once, and the picture appears in it when it has come.
// Each is loaded once, however many ask for it.
class PlayerPictures : public Owner {
public:
    PlayerPictures();

    struct Size {
        double width = 0, height = 0;  // 0 is the picture's own
    };

    // Without a key there is only the placeholder, a texture of the game.
    struct Source {
        std::string key;
        std::string keptAs;  // on the device
        std::string address;
        std::string placeholder = {};
    };
    std::shared_ptr<Container> show(const Source& source, Size size);

    // Ends the load of a picture; whoever waits for it keeps the placeholder.
    void abandon(const std::string& key);

    // A texture of the game, or another one when it is missing.
    static std::shared_ptr<Container> showBuiltIn(const std::string& texture, Size size,
                                                  const std::string& otherwise = {});

    // Forgets what is in memory and what is being loaded. What is shown stays.
    void clear() { m_pictures.clear(); }

    // Nobody here calls this. A picture that has come before, in its own size; else the placeholder. Nothing is loaded.
    std::shared_ptr<Container> showKnown(const std::string& key, const std::string& placeholder, Size size) const;

private:
    struct SPictureInfo {
        std::shared_ptr<PlayerPicture> picture;
        Duration lastAsked{0};
    };

    PlayerPicture& find(const Source& source);
    void sweep();

    std::map<std::string, SPictureInfo> m_pictures;
    CTimer m_timer;
};

}  // namespace marovell
