// The store, its offers, and the tickets that the player holds.

#include "shell/routes/Route.h"

namespace marovell {

Routes storeRoutes() {
    return {};
}

}  // namespace marovell
