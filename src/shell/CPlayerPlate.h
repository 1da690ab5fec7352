#pragma once

#include "display/Container.h"
#include "display/TextField.h"
#include "display/Texture.h"

namespace marovell {

// Who is signed in, with his chips, and the way out. It stands before a picture, in place of a home screen.
class CPlayerPlate : public Container {
public:
    explicit CPlayerPlate(const TexturePtr& background);

    void refresh();  // from the player's record

private:
    std::shared_ptr<TextField> m_name, m_chips;
};

}  // namespace marovell
