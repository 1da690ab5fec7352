/*
 * Plays a social network over HTTP for the persons that people() lists. answer() serves the login,
 * the list of people and pictures without a token; for everything else it looks up a page by
 * method and path, and calls it with the person to whom the bearer token belongs. Permissions and
 * posts are kept in the store, requests between players in AppRequests. A post is taken only after
 * its permission has been granted.
 */
#include "service/social/SocialService.h"

#include <cstdlib>
#include <ctime>

#include "service/economy/Bots.h"
#include "service/economy/Profiles.h"
#include "service/store/Date.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

using nlohmann::json;

const HttpAnswer done{.status = 200, .body = R"({"success":true})"};
const HttpAnswer unknownPlayer{.status = 401,
                               .body = R"({"error":{"message":"Nobody has signed in with this token"}})"};
const HttpAnswer notPermitted{.status = 403, .body = R"({"error":{"message":"The player has not permitted this"}})"};
const HttpAnswer missing{.status = 404, .body = R"({"error":{"message":"There is no such thing"}})"};

std::string bearer(const HttpRequest& request) {
    constexpr std::string_view start = "Bearer ";
    const std::string credentials = valueOf(request.headers, "authorization");
    // Other schemes, and a "Bearer" in other letter case, give an empty token.
    return credentials.starts_with(start) ? credentials.substr(start.size()) : "";
}

json nameOf(const Person& person) {
    return {{"id", person.id}, {"name", person.name}};
}

// `chosen` names the flag of Person to filter by. `but` is compared by address, so it has to point
// into the list that people() gives, not to a copy.
json::array_t namesOf(bool Person::* chosen, const Person* but = nullptr) {
    json::array_t names;
    for (const Person& person : people()) {
        if (person.*chosen && &person != but) names.push_back(nameOf(person));
    }
    return names;
}

HttpAnswer pictureOf(const std::string& id) {
    if (const Person* person = findPerson(id)) return answerWithPicture("people/" + person->picture);
    constexpr std::string_view bot = economy::Profiles::botsSocialId;
    // A bot's id is the prefix followed by its uid. Ids without the prefix, or without digits
    // behind it, become 0, and Bot::is() decides before the bot is looked up.
    const std::int64_t uid = id.starts_with(bot) ? std::strtoll(id.c_str() + bot.size(), nullptr, 10) : 0;
    if (!economy::Bot::is(uid)) return missing;
    return answerWithPicture("bots/bot" + std::to_string(economy::Bot::of(uid).avatar));
}

std::string socialDate(std::time_t seconds) {
    std::tm parts{};
    char text[32];
    // gmtime_r gives UTC, which the fixed +0000 relies on. strftime returns the length that it
    // wrote, and that becomes the length of the string: 0 seconds give 1970-01-01T00:00:00+0000.
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S+0000", gmtime_r(&seconds, &parts))};
}

// The part of a list that a request asks for.
json page(json::array_t list, const Fields& form) {
    // An absent or empty field takes the default, while text that is no number counts as 0.
    const auto number = [&](const char* field, std::size_t otherwise) {
        const std::string text = valueOf(form, field);
        return text.empty() ? otherwise : std::size_t(std::strtoul(text.c_str(), nullptr, 10));
    };
    // The start is limited first, so that the subtraction below can't wrap. Of 30 entries, offset
    // 20 with limit 25 gives the last 10, and offset 40 gives an empty page.
    const std::size_t start = std::min(number("offset", 0), list.size());
    const std::size_t length = std::min(number("limit", 25), list.size() - start);
    const auto first = list.begin() + std::ptrdiff_t(start);
    return {{"data", json::array_t(first, first + std::ptrdiff_t(length))}};
}

}  // namespace

SocialService::SocialService(Store& store, Tokens& sessions, AppRequests& requests)
    : m_store(store), m_sessions(sessions), m_requests(requests) {
    // The primary key lets grant() ignore repeats. Posts have no key or date of their own, so
    // feed() orders them by SQLite's rowid.
    store.prepare("social network", {{"create table if not exists social_permission (person text, permission text,"
                                      " primary key (person, permission))",
                                      "create table if not exists social_post (person text, story text)"}});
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
    // What follows DELETE is the key of a request, which no fixed table could list, so each such
    // address goes to remove().
    return address.starts_with("DELETE ") ? &SocialService::remove : nullptr;
}

HttpAnswer SocialService::answer(const HttpRequest& request) {
    // The url has to begin with `root`, which is cut off here by length without a check.
    const std::string path = request.url.substr(root.size());
    const std::string address = request.method + " " + path;
    if (address == "POST login") return logIn(request);
    if (address == "GET people") return answerWith({{"data", namesOf(&Person::signsIn)}});
    // Whatever follows "/picture" is ignored, so the longer addresses that invitableFriends()
    // builds arrive here too.
    if (const std::size_t end = path.find("/picture"); end != path.npos) return pictureOf(path.substr(0, end));

    // The page is looked up before the token, so an unknown address gets 404 even from somebody
    // who hasn't signed in.
    const Page page = pageAt(address);
    if (!page) return missing;
    const Person* me = findPerson(m_sessions.holder(bearer(request)));
    return me ? (this->*page)(*me, request) : unknownPlayer;
}

HttpAnswer SocialService::logIn(const HttpRequest& request) {
    const Person* person = findPerson(valueOf(request.form, "id"));
    // A person who exists but can't sign in gets the same answer as an unknown id.
    if (!person || !person->signsIn) return missing;
    return answerWith({{"access_token", m_sessions.give(person->id)}});
}

HttpAnswer SocialService::profile(const Person& me, const HttpRequest&) {
    json profile = nameOf(me);
    profile["email"] = me.email();
    return answerWith(profile);
}

HttpAnswer SocialService::friends(const Person& me, const HttpRequest& request) {
    // Everybody who plays is a friend of everybody else; only the player himself is left out.
    return answerWith(page(namesOf(&Person::plays, &me), request.form));
}

HttpAnswer SocialService::invitableFriends(const Person&, const HttpRequest& request) {
    // The pictures are linked under the host name that the client used for this request, so the
    // links lead back to where it found the service.
    const std::string host = "https://" + valueOf(request.headers, "host");
    json::array_t friends;
    for (const Person& person : people()) {
        // Those who play are listed by friends() instead, so nobody is in both lists.
        if (person.plays) continue;
        const std::string address = host + std::string(root) + person.id + "/picture/" + person.picture + ".png";
        friends.push_back(nameOf(person));
        friends.back()["picture"]["data"]["url"] = address;
    }
    return answerWith(page(std::move(friends), request.form));
}

HttpAnswer SocialService::permissions(const Person& me, const HttpRequest&) {
    json::array_t granted;
    const auto add = [&](const std::string& name) { granted.push_back({{"permission", name}, {"status", "granted"}}); };
    // These three are reported for everyone without being stored; the rows below add what grant()
    // has saved.
    for (const char* always : {"public_profile", "email", "user_friends"}) add(always);
    for (const SqlRow& row : m_store.run("select permission from social_permission where person = ?", {me.id})) {
        add(row.text("permission"));
    }
    return answerWith({{"data", granted}});
}

HttpAnswer SocialService::grant(const Person& me, const HttpRequest& request) {
    m_store.run("insert or ignore into social_permission values (?, ?)", {me.id, valueOf(request.form, "permission")});
    return done;
}

HttpAnswer SocialService::requests(const Person& me, const HttpRequest&) {
    json::array_t requests;
    for (const AppRequest& waiting : m_requests.waitingFor(me.id)) {
        requests.push_back({{"id", waiting.keyFor(me.id)},
                            {"message", waiting.message},
                            {"data", waiting.data},
                            {"created_time", socialDate(waiting.date)}});
        // A request whose sender can't be found is still listed, just without "from".
        if (const Person* sender = findPerson(waiting.sender)) requests.back()["from"] = nameOf(*sender);
    }
    return answerWith({{"data", requests}});
}

HttpAnswer SocialService::send(const Person& me, const HttpRequest& request) {
    // Commas around the list and around each id make only whole ids match: 12 is not found in
    // "112,3".
    const std::string to = "," + valueOf(request.form, "to") + ",";
    std::vector<std::string> recipients;
    for (const Person& person : people()) {
        // Going through the people rather than the list drops unknown ids and repeats, as well as
        // the sender himself.
        if (&person != &me && to.find("," + person.id + ",") != to.npos) recipients.push_back(person.id);
    }
    const AppRequest sent{0, me.id, valueOf(request.form, "message"), valueOf(request.form, "data"), dateInSeconds()};
    return answerWith({{"request", std::to_string(m_requests.send(sent, recipients))}});
}

HttpAnswer SocialService::remove(const Person& me, const HttpRequest& request) {
    // The key is the whole path behind `root`, and it is looked for under the player's own id.
    return m_requests.remove(me.id, request.url.substr(root.size())) ? done : missing;
}

HttpAnswer SocialService::feed(const Person& me, const HttpRequest&) {
    json::array_t stories;
    for (const SqlRow& row :
         m_store.run("select story from social_post where person = ? order by rowid desc", {me.id})) {
        // Stories are stored as JSON text and parsed again here, so that they appear in the answer
        // as objects and not as quoted strings.
        stories.push_back(json::parse(row.text("story")));
    }
    return answerWith({{"data", stories}});
}

HttpAnswer SocialService::post(const Person& me, const HttpRequest& request) {
    // Starting as an object makes a post without fields {} rather than null.
    json story(json::value_t::object);
    for (const auto& [name, value] : request.form) story[name] = value;
    // Permission check and insertion are one statement: the select yields the person's row only if
    // publish_actions was granted, and at most one because of the primary key. Without it nothing
    // is inserted, and the lack of a change becomes the 403. The story is the first parameter, the
    // person the second.
    const bool posted = m_store.changes(
        "insert into social_post select person, ? from social_permission where person = ? and permission ="
        " 'publish_actions'",
        {answerWith(story).body, me.id});
    return posted ? done : notPermitted;
}

}  // namespace marovell
