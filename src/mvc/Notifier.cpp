/*
 * Looks the facade up anew at each send, so no notifier stores a pointer.
 */
#include "mvc/Notifier.h"

#include "mvc/Facade.h"

namespace marovell {

void Notifier::sendNotification(std::string_view name, Body body, std::string_view type) {
    if (Facade* facade = Facade::current()) facade->sendNotification(name, body, type);
}

}  // namespace marovell
