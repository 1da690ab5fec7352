#include "service/store/AppRequests.h"

namespace marovell {
namespace {

AppRequest requestIn(const SqlRow& row) {
    return {row.integer("id"), row.text("sender"), row.text("message"), row.text("data"), row.integer("seconds")};
}

}  // namespace

AppRequests::AppRequests(Store& store) : m_store(store) {
    store.prepare("social requests",
                  {{"create table if not exists social_request (id integer primary key autoincrement, sender text,"
                    " message text, data text, date text)",
                    "create table if not exists social_recipient (request integer, person text)"},
                   {"alter table social_request add column seconds integer",
                    "update social_request set seconds = strftime('%s', substr(date, 1, 19))",
                    "alter table social_request drop column date"},
                   {"create index recipient_of_request on social_recipient (request)",
                    "create index request_of_person on social_recipient (person)"}});
}

std::int64_t AppRequests::send(const AppRequest& request, const std::vector<std::string>& recipients) {
    const std::int64_t id =
        m_store.number("insert into social_request (sender, message, data, seconds) values (?, ?, ?, ?) returning id",
                       {request.sender, request.message, request.data, request.date});
    for (const std::string& person : recipients) {
        m_store.run("insert into social_recipient values (?, ?)", {id, person});
    }
    return id;
}

std::optional<AppRequest> AppRequests::find(std::int64_t id) const {
    const auto row = m_store.row("select * from social_request where id = ?", {id});
    return row ? std::optional(requestIn(*row)) : std::nullopt;
}

std::vector<std::string> AppRequests::recipients(std::int64_t id) const {
    std::vector<std::string> persons;
    for (const SqlRow& row : m_store.run("select person from social_recipient where request = ?", {id})) {
        persons.push_back(row.text("person"));
    }
    return persons;
}

std::vector<AppRequest> AppRequests::waitingFor(const std::string& person) const {
    std::vector<AppRequest> requests;
    for (const SqlRow& row : m_store.run(
             "select * from social_request join social_recipient on request = id where person = ? order by id desc",
             {person})) {
        requests.push_back(requestIn(row));
    }
    return requests;
}

bool AppRequests::remove(const std::string& person, const std::string& key) {
    return m_store.changes("delete from social_recipient where person = ? and request || '_' || person = ?",
                           {person, key});
}

}  // namespace marovell
