#include "mvc/Notifier.h"

#include "mvc/Facade.h"

namespace marovell {

void Notifier::sendNotification(const std::string& name, Body body, const std::string& type) {
    if (Facade* facade = Facade::current()) facade->sendNotification(name, body, type);
}

}  // namespace marovell
