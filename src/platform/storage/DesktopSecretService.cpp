#include "platform/storage/DesktopSecretService.h"

#include <libsecret/secret.h>

#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

namespace marovell {

namespace {

template <class Object>
using Reference = std::unique_ptr<Object, void (*)(void*)>;

template <class Object>
Reference<Object> reference(Object* object) {
    return {object, g_object_unref};
}

// Ends a call to the service that takes too long.
class Patience {
public:
    explicit Patience(std::chrono::milliseconds time)
        : m_timer([this, time] {
              std::unique_lock lock(m_mutex);
              if (!m_over.wait_for(lock, time, [this] { return m_done; })) g_cancellable_cancel(m_cancellable.get());
          }) {}
    ~Patience() {
        {
            const std::scoped_lock lock(m_mutex);
            m_done = true;
        }
        m_over.notify_one();
        m_timer.join();
    }
    GCancellable* get() const { return m_cancellable.get(); }

private:
    Reference<GCancellable> m_cancellable = reference(g_cancellable_new());
    std::mutex m_mutex;
    std::condition_variable m_over;
    bool m_done = false;
    std::thread m_timer;
};

const SecretSchema* schema() {
    static const SecretSchema schema = [] {
        SecretSchema made{};
        made.name = "org.marovell.Secret";
        made.attributes[0] = {"program", SECRET_SCHEMA_ATTRIBUTE_STRING};
        made.attributes[1] = {"name", SECRET_SCHEMA_ATTRIBUTE_STRING};
        return made;
    }();
    return &schema;
}

// Whether the service answers, has a place for secrets, and would not ask the player to unlock it.
bool ready(GCancellable* patience) {
    const auto service = reference(secret_service_get_sync(SECRET_SERVICE_OPEN_SESSION, patience, nullptr));
    if (!service) return false;
    const auto collection = reference(secret_collection_for_alias_sync(service.get(), SECRET_COLLECTION_DEFAULT,
                                                                       SECRET_COLLECTION_NONE, patience, nullptr));
    return collection && !secret_collection_get_locked(collection.get());
}

struct Lookup {
    bool answered = false;
    std::optional<std::string> secret;
};

Lookup lookUp(const std::string& program, const std::string& name, GCancellable* patience) {
    GError* error = nullptr;
    gchar* found = secret_password_lookup_sync(schema(), patience, &error, "program", program.c_str(), "name",
                                               name.c_str(), nullptr);
    Lookup result{error == nullptr, {}};
    if (found) result.secret = found;
    secret_password_free(found);
    g_clear_error(&error);
    return result;
}

}  // namespace

std::optional<std::string> DesktopSecretService::findOrKeep(const std::string& name, const std::string& fresh) {
    const Patience patience(std::chrono::seconds(1));
    if (!ready(patience.get())) return {};
    const Lookup kept = lookUp(m_program, name, patience.get());
    if (kept.secret || !kept.answered) return kept.secret;
    const std::string label = m_program + " " + name;
    const bool stored =
        secret_password_store_sync(schema(), SECRET_COLLECTION_DEFAULT, label.c_str(), fresh.c_str(), patience.get(),
                                   nullptr, "program", m_program.c_str(), "name", name.c_str(), nullptr);
    return stored ? std::optional(fresh) : std::nullopt;
}

std::optional<std::string> DesktopSecretService::find(const std::string& name) {
    return lookUp(m_program, name, nullptr).secret;
}

}  // namespace marovell
