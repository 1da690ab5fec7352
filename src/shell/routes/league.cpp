// The league with its ranking bar, and the weekly top 100.

#include "shell/routes/Route.h"

namespace marovell {

Routes leagueRoutes() {
    return {};
}

}  // namespace marovell
