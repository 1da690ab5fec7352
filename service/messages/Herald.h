#pragma once

#include <map>

#include "service/store/Notices.h"
#include "service/tables/Alarm.h"

namespace marovell {

class PlatformServer;

// Tells players what the house has for them: at once when they are at home or at a table, and else when they are home
// again. A client's banner shows one notice, so the next waits until that was read.
class Herald : public Owner {
public:
    explicit Herald(PlatformServer& server);

    void comesHome(std::int64_t uid);
    void leavesHome(std::int64_t uid);  // for a table

private:
    // Somebody who is signed in.
    struct Reader {
        bool atHome = false;
        tables::Alarm reading;
    };

    void onNotice(std::int64_t uid, const Notice& notice);
    void tell(std::int64_t uid, const Notice& notice);
    void tellWaiting(std::int64_t uid);

    PlatformServer& m_server;
    Notices& m_notices;
    std::map<std::int64_t, Reader> m_readers;
};

}  // namespace marovell
