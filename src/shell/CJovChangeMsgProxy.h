#pragma once

#include "mvc/Proxy.h"

namespace marovell {

// Brings the shell from one stage to the next, and the top bar up to date; the notification's type tells which.
class CJovChangeMsgProxy : public Proxy {
public:
    static constexpr const char* NAME = "main_changemsgproxy";
    CJovChangeMsgProxy() : Proxy(NAME) {}

    void ChangeStage(const Notification& notification);
};

}  // namespace marovell
