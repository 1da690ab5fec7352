#pragma once

#include "mvc/Notification.h"

namespace marovell {

// Base of those who send notifications through the facade of the current world. Without a facade they reach nobody.
class Notifier {
public:
    void sendNotification(std::string_view name, Body body = nullptr, std::string_view type = {});

protected:
    ~Notifier() = default;
};

}  // namespace marovell
