#pragma once

#include "mvc/Notification.h"

namespace marovell {

// Base of those who send notifications through the facade of the current world. Without a facade they reach nobody.
class Notifier {
public:
    void sendNotification(const std::string& name, Body body = nullptr, const std::string& type = {});

protected:
    ~Notifier() = default;
};

}  // namespace marovell
