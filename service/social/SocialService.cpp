#include "service/social/SocialService.h"

#include <cstdlib>

#include "service/web/Pages.h"

namespace marovell {
namespace {

using nlohmann::json;

const HttpAnswer done{.status = 200, .body = R"({"success":true})"};
const HttpAnswer unknownPlayer{.status = 401,
                               .body = R"({"error":{"message":"Nobody has signed in with this token"}})"};
const HttpAnswer notAllowed{.status = 403, .body = R"({"error":{"message":"The player has not permitted this"}})"};
const HttpAnswer missing{.status = 404, .body = R"({"error":{"message":"There is no such thing"}})"};

std::string bearer(const HttpRequest& request) {
    constexpr std::string_view start = "Bearer ";
    const std::string credentials = valueOf(request.headers, "authorization");
    return credentials.starts_with(start) ? credentials.substr(start.size()) : "";
}

json nameOf(const Person& person) {
    return {{"id", person.id}, {"name", person.name}};
}

// The part of a list that a request asks for.
json page(json::array_t list, const Fields& form) {
    const auto number = [&](const char* field, std::size_t otherwise) {
        const std::string text = valueOf(form, field);
        return text.empty() ? otherwise : std::size_t(std::strtoul(text.c_str(), nullptr, 10));
    };
    const std::size_t start = std::min(number("offset", 0), list.size());
    const std::size_t length = std::min(number("limit", 25), list.size() - start);
    const auto first = list.begin() + std::ptrdiff_t(start);
    return {{"data", json::array_t(first, first + std::ptrdiff_t(length))}};
}

}  // namespace

SocialService::SocialService(std::shared_ptr<Database> database, Tokens& sessions)
    : m_database(std::move(database)), m_sessions(sessions) {
    for (const char* table : {
             "social_permission (person text, permission text, primary key (person, permission))",
             "social_request (id integer primary key autoincrement, sender text, message text, data text, date text)",
             "social_recipient (request integer, person text)",
             "social_post (person text, story text)",
         }) {
        m_database->run("create table if not exists " + std::string(table));
    }
}

SocialService::Page SocialService::pageAt(const std::string& address) {
    static const std::map<std::string, Page> pages = {
        {"GET me", &SocialService::profile},
        {"GET me/friends", &SocialService::friends},
        {"GET me/invitable_friends", &SocialService::invitableFriends},
        {"GET me/permissions", &SocialService::permissions},
        {"POST me/permissions", &SocialService::grant},
        {"GET me/apprequests", &SocialService::requests},
        {"POST me/apprequests", &SocialService::send},
        {"GET me/feed", &SocialService::feed},
        {"POST me/feed", &SocialService::post},
    };
    const auto found = pages.find(address);
    if (found != pages.end()) return found->second;
    return address.starts_with("DELETE ") ? &SocialService::remove : nullptr;
}

void SocialService::answer(const HttpRequest& request, const HttpReply& reply) {
    const std::string path = request.url.substr(root.size());
    const std::string address = request.method + " " + path;
    if (address == "POST login") return logIn(request, reply);
    if (address == "GET people") {
        json::array_t players;
        for (const Person& person : people()) {
            if (person.plays) players.push_back(nameOf(person));
        }
        return reply(answerWith({{"data", players}}));
    }
    const std::size_t slash = path.find('/');
    if (const Person* person = findPerson(path.substr(0, slash)); person && path.find("/picture") == slash) {
        return reply(answerWithPicture("people/" + person->picture));
    }
    const Page page = pageAt(address);
    if (!page) return reply(missing);
    const auto openFor = [this, page, request, reply](const std::string& holder) {
        const Person* me = findPerson(holder);
        if (!me) return reply(unknownPlayer);
        (this->*page)({*me, request, reply});
    };
    m_sessions.findHolder(bearer(request), {*this, openFor});
}

void SocialService::logIn(const HttpRequest& request, const HttpReply& reply) {
    const Person* person = findPerson(valueOf(request.form, "id"));
    if (!person || !person->plays) return reply(missing);
    const auto given = [reply](const std::optional<std::string>& token) {
        reply(token ? answerWith({{"access_token", *token}}) : HttpAnswer{.status = 500});
    };
    m_sessions.give(person->id, {*this, given});
}

void SocialService::profile(const Visit& visit) {
    json profile = nameOf(visit.me);
    profile["email"] = visit.me.picture + "@marovell.example";
    visit.reply(answerWith(profile));
}

void SocialService::friends(const Visit& visit) {
    json::array_t friends;
    for (const Person& person : people()) {
        if (person.plays && &person != &visit.me) friends.push_back(nameOf(person));
    }
    visit.reply(answerWith(page(std::move(friends), visit.request.form)));
}

void SocialService::invitableFriends(const Visit& visit) {
    const std::string host = "https://" + valueOf(visit.request.headers, "host");
    json::array_t friends;
    for (const Person& person : people()) {
        if (person.plays) continue;
        const std::string address = host + std::string(root) + person.id + "/picture/" + person.picture + ".png";
        friends.push_back(nameOf(person));
        friends.back()["picture"]["data"]["url"] = address;
    }
    visit.reply(answerWith(page(std::move(friends), visit.request.form)));
}

void SocialService::permissions(const Visit& visit) {
    m_database->run("select permission from social_permission where person = ?", {visit.me.id},
                    {*this, [reply = visit.reply](const SqlResult& result) {
                         json::array_t granted;
                         for (const char* always : {"public_profile", "email", "user_friends"}) {
                             granted.push_back({{"permission", always}, {"status", "granted"}});
                         }
                         for (const SqlRow& row : result.rows) {
                             granted.push_back({{"permission", row.text("permission")}, {"status", "granted"}});
                         }
                         reply(answerWith({{"data", granted}}));
                     }});
}

void SocialService::grant(const Visit& visit) {
    m_database->run("insert or ignore into social_permission values (?, ?)",
                    {visit.me.id, valueOf(visit.request.form, "permission")},
                    {*this, [reply = visit.reply](const SqlResult& result) {
                         reply(result.ok() ? done : HttpAnswer{.status = 500});
                     }});
}

void SocialService::requests(const Visit& visit) {
    m_database->run(
        "select id, sender, message, data, date from social_request join social_recipient on request = id"
        " where person = ? order by id desc",
        {visit.me.id}, {*this, [reply = visit.reply, me = visit.me.id](const SqlResult& result) {
                            json::array_t requests;
                            for (const SqlRow& row : result.rows) {
                                const Person* sender = findPerson(row.text("sender"));
                                requests.push_back({{"id", std::to_string(row.integer("id")) + "_" + me},
                                                    {"message", row.text("message")},
                                                    {"data", row.text("data")},
                                                    {"created_time", row.text("date")}});
                                if (sender) requests.back()["from"] = nameOf(*sender);
                            }
                            reply(answerWith({{"data", requests}}));
                        }});
}

void SocialService::send(const Visit& visit) {
    const Fields& form = visit.request.form;
    m_database->run(
        "insert into social_request (sender, message, data, date)"
        " values (?, ?, ?, strftime('%Y-%m-%dT%H:%M:%S+0000', ?, 'unixepoch')) returning id",
        {visit.me.id, valueOf(form, "message"), valueOf(form, "data"), dateInSeconds()},
        {*this, [this, reply = visit.reply, to = valueOf(form, "to")](const SqlResult& result) {
             if (!result.ok()) return reply({.status = 500});
             const std::int64_t request = result.rows.at(0).integer("id");
             for (const Person& person : people()) {
                 if (("," + to + ",").find("," + person.id + ",") == std::string::npos) continue;
                 m_database->run("insert into social_recipient values (?, ?)", {request, person.id});
             }
             reply(answerWith({{"request", std::to_string(request)}}));
         }});
}

// Takes a request away from the player, who alone can do that; his friends keep theirs.
void SocialService::remove(const Visit& visit) {
    m_database->run(
        "delete from social_recipient where person = ? and request || '_' || person = ? returning request",
        {visit.me.id, visit.request.url.substr(root.size())},
        {*this, [reply = visit.reply](const SqlResult& result) { reply(result.rows.empty() ? missing : done); }});
}

void SocialService::feed(const Visit& visit) {
    m_database->run("select story from social_post where person = ? order by rowid desc", {visit.me.id},
                    {*this, [reply = visit.reply](const SqlResult& result) {
                         json::array_t stories;
                         for (const SqlRow& row : result.rows) stories.push_back(json::parse(row.text("story")));
                         reply(answerWith({{"data", stories}}));
                     }});
}

void SocialService::post(const Visit& visit) {
    json story(json::value_t::object);
    for (const auto& [name, value] : visit.request.form) story[name] = value;
    m_database->run(
        "insert into social_post select person, ? from social_permission where person = ? and permission ="
        " 'publish_actions' returning rowid",
        {answerWith(story).body, visit.me.id},
        {*this, [reply = visit.reply](const SqlResult& result) { reply(result.rows.empty() ? notAllowed : done); }});
}

}  // namespace marovell
