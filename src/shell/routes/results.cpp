// What a tournament ends with.

#include "shell/routes/Route.h"

namespace marovell {

Routes resultsRoutes() {
    return {};
}

}  // namespace marovell
