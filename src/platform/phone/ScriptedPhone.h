#pragma once

#include <map>
#include <vector>

#include "platform/phone/Phone.h"

namespace marovell {

// A phone as a test wants it. It writes down what it is asked for, in the order of time, and answers as it was told to.
// Reports are made by the test: `phone.purchases->reported({PurchaseReport::purchased, record})`.
struct ScriptedPhone : Phone {
    ScriptedPhone();
    ScriptedPhone(const ScriptedPhone&) = delete;
    ScriptedPhone& operator=(const ScriptedPhone&) = delete;

    bool supported = false;          // all of its services together
    std::vector<std::string> calls;  // as in "purchase p_chips"

    std::string authorisation = "not_determined";
    bool loggedIn = false;
    std::string accessToken = "social-token";
    std::map<std::string, std::string> answers;  // to social requests, in JSON, by their path; others fail
    std::string invitationId = "1";              // empty: the player cancels
};

}  // namespace marovell
