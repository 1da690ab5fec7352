// The hostess, who shows a new player round.

#include "shell/routes/Route.h"

namespace marovell {

Routes tutorialRoutes() {
    return {};
}

}  // namespace marovell
