#pragma once

#include <string>
#include <string_view>

#include "platform/Loop.h"
#include "platform/network/Http.h"

namespace marovell {

// Something that a developer or a test wants to see: what the practice service does differently while the scene plays.
struct Scene {
    enum class Fate { sent, failed, malformed, lost };  // of an answer; with a lost one the connection ends

    std::string name = {};
    std::string request = {};  // the only one that plays it, such as "authMobile" or "Auth_Req"; empty for all
    std::string changes = {};  // JSON, laid over a page's answer; an "errorCode" goes into a message, too
    int words = 0;             // of the service's texts, that a page's error tells in all languages
    Duration delay{0};         // before each answer
    Duration moreDelay{0};     // at most, as chance will have it
    Fate fate = Fate::sent;
    bool isHeard = true;        // if not, nothing is booked
    bool aboutPlayers = false;  // one of economy::Situations

    // The scene of a name; "authMobile:lost" plays "lost" on that page alone, "Auth_Req:lost" on that message. Throws
    // std::invalid_argument, with the names of all, when there is none.
    static Scene named(const std::string& name);

    // For the path of a page or the full name of a message.
    bool isOn(std::string_view address) const;

    // What becomes of a page's answer.
    HttpAnswer play(HttpAnswer answer) const;

    Duration pause() const;  // before the next answer

    // The error in a message's answer; 0 when there is none.
    int errorCode() const;

    bool spoilsAnswers() const { return fate != Fate::sent || errorCode() != 0; }  // to messages
};

}  // namespace marovell
