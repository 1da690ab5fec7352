#pragma once

#include "service/messages/Handler.h"

namespace marovell {

// What the servers do with each message. Every area has a file of its own, named as its function here.
Handlers serverList();
Handlers entrance();
Handlers playerRecords();
Handlers belongings();
Handlers promotions();
Handlers bonuses();
Handlers tutorials();
Handlers missions();
Handlers friends();
Handlers inbox();
Handlers links();
Handlers rankings();
Handlers tableDirectory();

}  // namespace marovell
