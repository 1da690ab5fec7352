/*
 * Finds and keeps secrets in the desktop's keyring through libsecret, whose calls here block. Each
 * call is given the GCancellable of a Patience, and a thread of that Patience cancels it when the
 * time is up or the program ends. These threads share the mutex and the condition variable of the
 * service, so every change wakes them all and each looks at its own flag. Once end() was called
 * the flag stays set, so later calls are soon cancelled, too.
 */
#include "platform/storage/DesktopSecretService.h"

#include <libsecret/secret.h>

#include <chrono>
#include <memory>
#include <thread>

namespace marovell {

namespace {

using namespace std::chrono_literals;

// The short time is for what the keyring answers by itself, the long one for a player who has to
// unlock it.
constexpr auto forAnswer = 2s, forPlayer = 90s;

template <class Object>
using Reference = std::unique_ptr<Object, void (*)(void*)>;

// Takes over a reference that the caller owns. A null object is fine, as unique_ptr then calls no
// deleter.
template <class Object>
Reference<Object> reference(Object* object) {
    return {object, g_object_unref};
}

// Frees the list and gives back the reference it holds to each item.
struct ListRelease {
    void operator()(GList* objects) const { g_list_free_full(objects, g_object_unref); }
};
using List = std::unique_ptr<GList, ListRelease>;

const SecretSchema* schema() {
    static const SecretSchema schema = [] {
        // Zeroed, because libsecret reads the attributes up to the first one without a name.
        SecretSchema made{};
        made.name = "org.marovell.Secret";
        made.attributes[0] = {"program", SECRET_SCHEMA_ATTRIBUTE_STRING};
        made.attributes[1] = {"name", SECRET_SCHEMA_ATTRIBUTE_STRING};
        made.attributes[2] = {"id", SECRET_SCHEMA_ATTRIBUTE_STRING};
        return made;
    }();
    return &schema;
}

// The id is left out of the attributes, so all secrets of the name match. An empty list can mean
// that there are none or that the call failed; `answered` tells which.
List search(::SecretService* service, const std::string& program, const std::string& name, int flags,
            GCancellable* patience, bool& answered) {
    const std::unique_ptr<GHashTable, void (*)(GHashTable*)> attributes(
        secret_attributes_build(schema(), "program", program.c_str(), "name", name.c_str(), nullptr),
        g_hash_table_unref);
    GError* error = nullptr;
    List found(secret_service_search_sync(service, schema(), attributes.get(),
                                          SecretSearchFlags(SECRET_SEARCH_ALL | flags), patience, &error));
    answered = !error;
    g_clear_error(&error);
    return found;
}

}  // namespace

// Ends a call to the keyring that takes too long.
class DesktopSecretService::Patience {
public:
    Patience(DesktopSecretService& service, std::chrono::seconds time)
        : m_service(service), m_timer([this, time] {
              std::unique_lock lock(m_service.m_mutex);
              // The condition is checked before the first wait, too, so a call that is already
              // over or a program that has ended is noticed at once.
              m_service.m_changed.wait_for(lock, time, [this] { return m_done || m_service.m_ended; });
              if (!m_done) g_cancellable_cancel(m_cancellable.get());
          }) {}
    ~Patience() {
        {
            const std::scoped_lock lock(m_service.m_mutex);
            m_done = true;
        }
        // Timers of other calls may wait here as well, so waking just one could miss the right
        // one. The join then makes sure that the thread no longer uses the members when they go.
        m_service.m_changed.notify_all();
        m_timer.join();
    }
    operator GCancellable*() const { return m_cancellable.get(); }

private:
    DesktopSecretService& m_service;
    Reference<GCancellable> m_cancellable = reference(g_cancellable_new());
    bool m_done = false;
    // Declared last, so that the cancellable and the flag exist before the thread that uses them
    // starts.
    std::thread m_timer;
};

// Wakes the timers, which cancel their calls, but doesn't wait for those calls to return.
void DesktopSecretService::end() {
    {
        const std::scoped_lock lock(m_mutex);
        m_ended = true;
    }
    m_changed.notify_all();
}

// A locked keyring doesn't tell what it has. So it is opened before it is searched.
std::optional<std::vector<std::string>> DesktopSecretService::find(const std::string& name, bool mayAskPlayer) {
    const Patience patience(*this, forAnswer);
    const auto service = reference(secret_service_get_sync(SECRET_SERVICE_OPEN_SESSION, patience, nullptr));
    if (!service) return {};
    const auto place = reference(secret_collection_for_alias_sync(service.get(), SECRET_COLLECTION_DEFAULT,
                                                                  SECRET_COLLECTION_NONE, patience, nullptr));
    if (!place) return {};
    if (secret_collection_get_locked(place.get())) {
        if (!mayAskPlayer) return {};
        const Patience withPlayer(*this, forPlayer);
        // A list of one on the stack, which needs no freeing. The call returns how many objects
        // were unlocked, so anything but 1 means that this one stays locked.
        GList locked{place.get(), nullptr, nullptr};
        if (secret_service_unlock_sync(service.get(), &locked, withPlayer, nullptr, nullptr) != 1) return {};
    }
    // The first patience may have run out while the player was asked, and a cancelled one would
    // end the search at once.
    const Patience further(*this, forAnswer);
    bool answered = false;
    const List items = search(service.get(), m_program, name, SECRET_SEARCH_LOAD_SECRETS, further, answered);
    if (!answered) return {};
    std::vector<std::string> secrets;
    for (const GList* item = items.get(); item; item = item->next) {
        SecretValue* const value = secret_item_get_secret(SECRET_ITEM(item->data));
        if (!value) return {};  // it is in another keyring, which is locked
        secrets.emplace_back(secret_value_get_text(value));
        secret_value_unref(value);
    }
    return secrets;
}

// The keyring replaces a secret whose attributes are all the same, so each has an id of its own.
bool DesktopSecretService::keep(const std::string& name, const std::string& secret) {
    const Patience patience(*this, forAnswer);
    const std::string label = m_program + " " + name;
    // Even the same secret kept twice becomes two items, and find() returns both.
    const std::unique_ptr<char, void (*)(void*)> id(g_uuid_string_random(), g_free);
    return secret_password_store_sync(schema(), SECRET_COLLECTION_DEFAULT, label.c_str(), secret.c_str(), patience,
                                      nullptr, "program", m_program.c_str(), "name", name.c_str(), "id", id.get(),
                                      nullptr);
}

}  // namespace marovell
