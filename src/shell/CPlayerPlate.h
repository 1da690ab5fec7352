#pragma once

#include "display/Container.h"
#include "display/TextField.h"

namespace marovell {

// Who is signed in, with his chips, and the way out. It takes the place of the loading bar, as long as there is no home
// screen.
class CPlayerPlate : public Container {
public:
    CPlayerPlate();

    void refresh();  // from the player's record

private:
    std::shared_ptr<TextField> m_name, m_chips;
};

}  // namespace marovell
