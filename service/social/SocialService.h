#pragma once

#include "platform/network/Http.h"
#include "service/store/AppRequests.h"
#include "service/store/People.h"
#include "service/store/Tokens.h"

namespace marovell {

// Stands in for the social network's web interface: invented people, with pictures, who can send each other requests
// and post to their own feeds. Its pages are below /v2.8/. Whoever has signed in proves it with a bearer token:
//
//     GET  people                   who can sign in
//     POST login                    id; tells the access_token
//     GET  ID/picture               also of a bot, whose id is "bot-" and his uid
//     GET  me                       id, name, email
//     GET  me/friends               who play, too; in pages of `limit` from `offset` on
//     GET  me/invitable_friends     who don't
//     GET  me/permissions
//     POST me/permissions           permission
//     GET  me/apprequests           what friends have sent
//     POST me/apprequests           to, with commas between the ids; message, data; tells the id of the request
//     DELETE REQUEST
//     GET  me/feed
//     POST me/feed                  message, picture, link ...; needs the permission publish_actions
class SocialService {
public:
    SocialService(Store& store, Tokens& sessions, AppRequests& requests);

    static bool has(const std::string& path) { return path.starts_with(root); }
    HttpAnswer answer(const HttpRequest& request);

private:
    static constexpr std::string_view root = "/v2.8/";

    using Page = HttpAnswer (SocialService::*)(const Person& me, const HttpRequest&);
    static Page pageAt(const std::string& address);

    HttpAnswer logIn(const HttpRequest& request);
    HttpAnswer profile(const Person& me, const HttpRequest& request);
    HttpAnswer friends(const Person& me, const HttpRequest& request);
    HttpAnswer invitableFriends(const Person& me, const HttpRequest& request);
    HttpAnswer permissions(const Person& me, const HttpRequest& request);
    HttpAnswer grant(const Person& me, const HttpRequest& request);
    HttpAnswer requests(const Person& me, const HttpRequest& request);
    HttpAnswer send(const Person& me, const HttpRequest& request);
    HttpAnswer remove(const Person& me, const HttpRequest& request);
    HttpAnswer feed(const Person& me, const HttpRequest& request);
    HttpAnswer post(const Person& me, const HttpRequest& request);

    Store& m_store;
    Tokens& m_sessions;
    AppRequests& m_requests;
};

}  // namespace marovell
