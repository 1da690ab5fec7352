/*
 * Checks how a Facade passes notifications on: first to the one command registered for the name,
 * then to the interested mediators in the order of their registration. Listener writes each
 * delivery to a shared log, so one string shows who heard what and when. The tests also cover
 * bodies that receivers change, mediators that come and go in the middle of a delivery, lookup by
 * name, and worlds that don't hear each other.
 */
#include "mvc/Facade.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Score {
    int points = 0;
};

// Writes down what it hears, then does what the test wants.
class Listener : public Mediator {
public:
    Listener(std::string name, std::string& log, std::function<void(const Notification&)> action = nullptr)
        : Mediator(std::move(name)), m_log(log), m_action(std::move(action)) {}

    std::vector<std::string_view> listNotificationInterests() const override { return {"score", "over"}; }
    void handleNotification(const Notification& notification) override {
        m_log += name() + ":" + notification.name() + " ";
        if (m_action) m_action(notification);
    }

private:
    std::string& m_log;
    std::function<void(const Notification&)> m_action;
};

// Works on the sender's own Score, not on a copy. For the type "last" it sends "over" from within
// the delivery of "score", which tests nesting.
class DoublePoints : public Command {
public:
    void execute(const Notification& notification) override {
        notification.body<Score>().points *= 2;
        if (notification.type() == "last") sendNotification("over");
    }
};

class AddPoint : public Command {
public:
    void execute(const Notification& notification) override { ++notification.body<Score>().points; }
};

struct FacadeTest : testing::Test {
    // The world stands before the facade, so that the facade is made in it and destroyed before
    // it.
    TestWorld world;
    Facade facade;
    std::string log;

    std::shared_ptr<Mediator> add(std::string name, std::function<void(const Notification&)> action = nullptr) {
        auto listener = std::make_shared<Listener>(std::move(name), log, std::move(action));
        facade.registerMediator(listener);
        return listener;
    }
};

TEST_F(FacadeTest, DeliversToTheCommandThenToTheMediatorsNestedAndWithABodyThatReadersChange) {
    facade.registerCommand<AddPoint>("score");
    facade.registerCommand<DoublePoints>("score");  // replaces the first
    int seen = 0;
    add("a", [&](const Notification& note) {
        if (auto* score = note.body().as<Score>()) seen = score->points++;
    });
    add("b");

    // AddPoint has been replaced, so 21 is only doubled to 42. The command sends "over" before the
    // mediators get "score", hence the order of the log. "over" has no Score for a to read; with
    // "score" it notes 42 and raises the points to 43.
    Score score{21};
    Proxy("anybody").sendNotification("score", score, "last");
    EXPECT_EQ(log, "a:over b:over a:score b:score ");
    EXPECT_EQ(seen, 42);
    EXPECT_EQ(score.points, 43);

    // Removing a command that is already gone does nothing. With none left, only the increment by
    // a remains, from 43 to 44.
    facade.removeCommand("score");
    facade.removeCommand("score");
    facade.sendNotification("score", score);
    EXPECT_EQ(score.points, 44);
    facade.sendNotification("nobody knows this");
}

TEST_F(FacadeTest, ChecksTheBodyWhenItIsRead) {
    facade.registerCommand<AddPoint>("score");
    // The error comes from body<Score>() inside AddPoint and passes through sendNotification to
    // the sender, both for a missing body and for one of another type.
    EXPECT_THROW(facade.sendNotification("score"), std::logic_error);
    EXPECT_THROW(facade.sendNotification("score", 5), std::logic_error);
    EXPECT_NO_THROW(facade.sendNotification("score", Score{}));
}

TEST_F(FacadeTest, MediatorsComeAndGoDuringADelivery) {
    std::shared_ptr<Mediator> disposed;
    add("first", [&](const Notification&) {
        facade.removeMediator("first");  // the last to hold it: it must live on until it has returned
        facade.removeMediator("removed");
        add("replaced");
        add("new");
        disposed->dispose();
        log += "changed ";
    });
    add("removed");
    add("replaced");
    disposed = add("disposed");
    add("last");

    facade.sendNotification("over");
    // Mediators that were removed, replaced or disposed before their turn are passed over, and
    // those added meanwhile wait for the next notification. There the new "replaced" comes after
    // "last", since it takes a new place and not that of its predecessor.
    EXPECT_EQ(log, "first:over changed last:over ");
    log.clear();
    facade.sendNotification("over");
    EXPECT_EQ(log, "last:over replaced:over new:over ");
}

TEST_F(FacadeTest, FindsProxiesAndMediatorsByNameAndKind) {
    struct Wallet : Proxy {
        Wallet() : Proxy("wallet") {}
    };
    EXPECT_EQ(facade.retrieveProxy("wallet"), nullptr);
    const auto first = std::make_shared<Wallet>();
    const auto second = std::make_shared<Wallet>();
    facade.registerProxy(first);
    // The same name again replaces the first proxy, so the lookup gives the second.
    facade.registerProxy(second);
    EXPECT_EQ(facade.retrieveProxy<Wallet>("wallet"), second.get());
    facade.removeProxy("wallet");
    facade.removeProxy("wallet");
    EXPECT_EQ(facade.retrieveProxy("wallet"), nullptr);

    const auto mediator = add("screen");
    EXPECT_EQ(facade.retrieveMediator("screen"), mediator.get());
    EXPECT_EQ(facade.retrieveMediator<Listener>("screen"), mediator.get());
    EXPECT_EQ(facade.retrieveMediator("other"), nullptr);
}

TEST(Facade, EachWorldHasItsOwn) {
    std::string log;
    TestWorld one;
    Facade facade;
    facade.registerMediator(std::make_shared<Listener>("one", log));
    {
        TestWorld two;
        // The inner world is the current one but has no facade yet, so this must reach nobody, not
        // even the mediator of the outer world. Once the block ends, the outer world is current
        // again.
        Proxy("without a facade").sendNotification("over");
        Facade other;
        other.registerMediator(std::make_shared<Listener>("two", log));
        Proxy("in two").sendNotification("over");
    }
    Proxy("in one").sendNotification("over");
    EXPECT_EQ(log, "two:over one:over ");
}

}  // namespace
}  // namespace marovell
