#pragma once

#include <map>

#include "service/store/Notices.h"

namespace marovell {

class PlatformServer;

// Tells players what the house has for them: at once when they are at home or at a table, and else when they are home
// again. Who leaves within half a minute hears them once more.
class Herald : public Owner {
public:
    explicit Herald(PlatformServer& server);

    void comesHome(std::int64_t uid);
    void leavesHome(std::int64_t uid);  // for a table

private:
    // Somebody who is signed in.
    struct Reader : Owner {
        bool atHome = false;
        std::int64_t told = 0;  // the number of the last notice
    };

    void onNotice(std::int64_t uid);
    void tellWaiting(std::int64_t uid);

    PlatformServer& m_server;
    Notices& m_notices;
    std::map<std::int64_t, Reader> m_readers;
};

}  // namespace marovell
