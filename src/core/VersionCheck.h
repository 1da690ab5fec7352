#pragma once

#include "platform/network/HttpLoader.h"

namespace marovell {

class WebAnswer;

// Asks the web server whether this version of the game may play and where everything is, and writes the answer into the
// global state. Asking again replaces a question that is still open.
class VersionCheck : public Owner {
public:
    // Tells whether it went well. The service status in the app record counts either way.
    void start(Callback<void(bool)> done);

private:
    bool read(const HttpAnswer& answer);
    void readService(const WebAnswer& answer);

    HttpLoader m_loader;
};

}  // namespace marovell
