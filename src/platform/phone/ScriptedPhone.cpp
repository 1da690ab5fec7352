/*
 * Stands in for the services of a phone with ones that a test controls. Each service keeps a
 * reference to its ScriptedPhone, reads its state and answers from there, and adds a line to
 * `calls` for what it is asked to do. Nothing here makes a report; the test does that through the
 * services' signals. Calls that aren't overridden, such as Purchases::start or postPhoto, do
 * nothing and leave no line.
 */
#include "platform/phone/ScriptedPhone.h"

#include "platform/World.h"

namespace marovell {

namespace {

// A service of a scripted phone.
template <class Service>
class Scripted : public Service {
public:
    explicit Scripted(ScriptedPhone& phone) : m_phone(phone) {}
    // Read anew at each call, so a test may switch the services on or off at any time.
    bool supported() const override { return m_phone.supported; }

protected:
    template <class... Words>
    void write(const std::string& call, const Words&... words) {
        // Puts a space before each word: "finish", "p_chips" and "{}" give "finish p_chips {}". An
        // empty word still adds its space, so a line may end in one.
        m_phone.calls.push_back(call + (std::string() + ... + (" " + words)));
    }

    ScriptedPhone& m_phone;
};

// Joins the fields in their own order, as in "a=1&b=2". Nothing is escaped, so the text is for
// comparing, not for parsing.
std::string asQuery(const Fields& fields) {
    std::string text;
    for (const auto& [name, value] : fields) text += (text.empty() ? "" : "&") + name + "=" + value;
    return text;
}

struct ScriptedPurchases : Scripted<Purchases> {
    using Scripted::Scripted;
    // The offer is left out of the line.
    void purchase(const std::string& productId, const std::string&) override { write("purchase", productId); }
    void restore() override { write("restore"); }
    void finish(const std::string& productId, const std::string& receipt) override {
        write("finish", productId, receipt);
    }
};

struct ScriptedPush : Scripted<Push> {
    using Scripted::Scripted;
    bool enabled() const override { return supported(); }
    void start(const std::string& senderId) override { write("start push", senderId); }
    void stop() override { write("stop push"); }
};

struct ScriptedNotifications : Scripted<LocalNotifications> {
    using Scripted::Scripted;
    std::string authorisation() const override {
        // Without support the answer is that of a machine without notifications, "denied",
        // whatever the test has set.
        return supported() ? m_phone.authorisation : LocalNotifications::authorisation();
    }
    void requestAuthorisation() override { write("request authorisation"); }
    void enable() override { write("enable notifications"); }
    void disable() override { write("disable notifications"); }
    void notify(const LocalNotification& notification) override {
        // Only these three are written down; a test can't see the delay, icon or count in the
        // line.
        write("notify", std::to_string(notification.id), notification.title, notification.body);
    }
    void cancel(int id) override { write("cancel notification", std::to_string(id)); }
};

struct ScriptedSocialNetwork : Scripted<SocialNetwork> {
    using Scripted::Scripted;
    // Stays as the test set it: logIn() and logOut() write their line but don't change it.
    bool loggedIn() const override { return m_phone.loggedIn; }
    std::string accessToken() const override { return m_phone.accessToken; }
    void logIn(const std::string& permissions) override { write("log in", permissions); }
    void logOut() override { write("log out"); }
    void requestReadPermissions(const std::string& permissions) override { write("ask to read", permissions); }
    void requestPublishPermissions(const std::string& permissions) override { write("ask to publish", permissions); }

    void send(const SocialRequest& request, Callback<void(const SocialAnswer&)> done) override {
        write(request.method, request.path, asQuery(request.parameters));
        // The answer is chosen and copied now, so a later change to `answers` doesn't touch a
        // request already made. A path without an entry gives ok = false.
        const auto found = m_phone.answers.find(request.path);
        const auto answer = found == m_phone.answers.end() ? SocialAnswer{} : SocialAnswer{true, found->second};
        soon([done, answer] { done(answer); });
    }
    void invite(const SocialInvitation& invitation, Callback<void(const std::string&)> done) override {
        std::string recipients;
        for (const auto& id : invitation.recipients) recipients += (recipients.empty() ? "" : ",") + id;
        write("invite", recipients, invitation.title, invitation.message, invitation.data);
        // The recipients stand in the line as "1,2"; the id is copied at the time of the call,
        // like the answers in send().
        soon([done, id = m_phone.invitationId] { done(id); });
    }
    void dialog(const std::string& page, const Fields& parameters, Callback<void(const SocialAnswer&)> done) override {
        // Written down as "DIALOG" with the page and its parameters, and answered from `answers`
        // under the page's name, for example "/apprequests".
        send({"DIALOG", page, parameters}, std::move(done));
    }
    void logEvent(const std::string& name, const Fields& parameters, std::optional<double> sum) override {
        // A sum of 2.5 is written as "2.500000"; without one the line ends in a space.
        write("log event", name, asQuery(parameters), sum ? std::to_string(*sum) : "");
    }

private:
    // Posts the answer, so that `done` doesn't run inside the call that asked for it. It is bound
    // to the world's life, as the services have no owner of their own.
    static void soon(std::function<void()> answer) {
        World& world = World::current();
        world.loop().post({world.untilItsEnd(), std::move(answer)});
    }
};

struct ScriptedAttribution : Scripted<Attribution> {
    using Scripted::Scripted;
    bool available() const override { return supported(); }
    void linkIdentity(const Fields& identity) override { write("link identity", asQuery(identity)); }
    void track(const std::string& event, const std::string& value) override { write("track", event, value); }
};

}  // namespace

// Replaces the services that Phone makes by default. They keep the address of this phone, which is
// why it can't be copied.
ScriptedPhone::ScriptedPhone() {
    purchases = std::make_unique<ScriptedPurchases>(*this);
    push = std::make_unique<ScriptedPush>(*this);
    notifications = std::make_unique<ScriptedNotifications>(*this);
    social = std::make_unique<ScriptedSocialNetwork>(*this);
    attribution = std::make_unique<ScriptedAttribution>(*this);
}

}  // namespace marovell
