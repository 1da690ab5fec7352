#include "session/IInboxController.h"

#include "platform/World.h"

namespace marovell {
namespace {

struct InboxControllers {
    std::weak_ptr<IInboxController> real;
    IInboxController none;
};

}  // namespace

void IInboxController::set(std::weak_ptr<IInboxController> controller) {
    World::current().single<InboxControllers>().real = std::move(controller);
}

IInboxController& IInboxController::current() {
    auto& controllers = World::current().single<InboxControllers>();
    const auto real = controllers.real.lock();
    return real ? *real : controllers.none;
}

}  // namespace marovell
