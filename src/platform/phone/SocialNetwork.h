#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "platform/network/Http.h"

namespace marovell {

struct Pixels;

enum class SocialReport {
    loggedIn,
    loggedOut,
    loginCancelled,
    loginFailed,
    readPermissionsUpdated,
    readPermissionsFailed,
    publishPermissionsUpdated,
    publishPermissionsFailed,
};

// A request to the network's own service: the player's profile, friends, requests and feed.
struct SocialRequest {
    std::string method = "GET";
    std::string path;  // as in "me/friends"
    Fields parameters;
};

struct SocialAnswer {
    bool ok = false;
    std::string json;
};

// An invitation or a gift to friends, which the player confirms in a dialog of the network.
struct SocialInvitation {
    std::string title;
    std::string message;
    std::vector<std::string> recipients;
    std::string data;  // in JSON; comes back with the request when a friend reads it
};

// The social network in which the player has friends. Permissions are names with commas between them. This one is a
// machine without one.
class SocialNetwork {
public:
    virtual ~SocialNetwork() = default;
    virtual bool supported() const { return false; }

    virtual void start(const std::string& /*applicationId*/) {}
    virtual bool loggedIn() const { return false; }
    virtual std::string accessToken() const { return {}; }

    // Each ends in a report.
    virtual void logIn(const std::string& /*permissions*/) {}
    virtual void logOut() {}
    virtual void requestReadPermissions(const std::string& /*permissions*/) {}
    virtual void requestPublishPermissions(const std::string& /*permissions*/) {}
    Signal<SocialReport> reported;

    virtual void send(const SocialRequest&, Callback<void(const SocialAnswer&)> /*done*/) {}
    // Gives the id of the request, or "" when the player cancelled it or it failed.
    virtual void invite(const SocialInvitation&, Callback<void(const std::string&)> /*done*/) {}
    // Shows a page of the network's web interface, as "/apprequests", and tells what the player made of it.
    virtual void dialog(const std::string& /*page*/, const Fields&, Callback<void(const SocialAnswer&)> /*done*/) {}

    virtual void postPhoto(const std::string& /*message*/, const Pixels&) {}
    virtual void requestAdvertisingId(Callback<void(const std::string&)> /*done*/) {}

    // Tells the network what the player does in the game.
    virtual void logEvent(const std::string& /*name*/, const Fields& /*parameters*/, std::optional<double> /*sum*/) {}
};

}  // namespace marovell
