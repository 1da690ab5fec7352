#pragma once

#include "platform/Http.h"
#include "platform/storage/Database.h"
#include "service/Tokens.h"
#include "service/social/People.h"

namespace marovell {

// Stands in for the social network's web interface: a few invented people, with pictures, who can send each other
// requests and post to their own feeds. Its pages are below /v2.8/. Who has signed in proves it with a bearer token:
//
//     GET  people                   who can sign in
//     POST login                    id; tells the access_token
//     GET  ID/picture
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
class SocialService : public Owner {
public:
    SocialService(std::shared_ptr<Database> database, Tokens& sessions);

    static bool has(const std::string& path) { return path.starts_with(root); }
    void answer(const HttpRequest& request, const HttpReply& reply);

private:
    static constexpr std::string_view root = "/v2.8/";

    struct Visit {
        const Person& me;
        const HttpRequest& request;
        HttpReply reply;
    };
    using Page = void (SocialService::*)(const Visit&);
    static Page pageAt(const std::string& address);

    void logIn(const HttpRequest& request, const HttpReply& reply);
    void profile(const Visit& visit);
    void friends(const Visit& visit);
    void invitableFriends(const Visit& visit);
    void permissions(const Visit& visit);
    void grant(const Visit& visit);
    void requests(const Visit& visit);
    void send(const Visit& visit);
    void remove(const Visit& visit);
    void feed(const Visit& visit);
    void post(const Visit& visit);

    std::shared_ptr<Database> m_database;
    Tokens& m_sessions;
};

}  // namespace marovell
