/*
 * Sends the platform server 800 random requests from one player who has signed in, then checks
 * that it raised no error, kept her connection and left the money right. The garbler that makes
 * them up learns from the answers, so that later requests can carry values the server gave itself.
 */
#include "nonsense/Garbler.h"
#include "protocol/MessageClass.h"
#include "service/Served.h"

namespace marovell {
namespace {

// Says whatever the platform server knows, with values out of the blue or out of its answers.
class ServiceNonsense : public Served, public testing::WithParamInterface<const char*> {
protected:
    void babble(int messages) {
        const auto& handlers = m_service->platform().handlers();
        for (const MessageClass* type : messageCatalogue()) {
            // What the server doesn't handle may be one of its answers, so Ann notes it for the
            // loop below to learn from.
            if (!handlers.contains(type->msgid)) m_ann.note(*type->create());
        }
        for (int nth = 0; nth < messages; ++nth) {
            const std::uint32_t id = std::next(handlers.begin(), m_dice.below(handlers.size()))->first;
            const auto message = m_garbler.invent(**std::ranges::find(messageCatalogue(), id, &MessageClass::msgid));
            if (m_dice.happens(0.5)) m_garbler.garble(*message);
            m_ann.connector->Send(*message);
            m_world.loop.advance(50ms);
            for (const auto& answer : std::exchange(m_ann.noted, {})) m_garbler.learn(*answer);
        }
    }

    // Has to stand before the garbler, which is built from it.
    Dice m_dice{1};
    Garbler m_garbler{m_dice};
};

TEST_P(ServiceNonsense, FailsNoRequestAndMovesNobodyElsesChips) {
    m_world.loop.onError = [](std::string_view error) { ADD_FAILURE() << error; };
    const Account ann = open(people()[0].id), bob = open(people()[1].id);
    ASSERT_EQ(signIn(m_bob, bob), 0);
    m_service->play(GetParam());
    ASSERT_EQ(signIn(m_ann, ann), 0);
    babble(800);
    EXPECT_FALSE(m_ann.closed) << m_log;
    EXPECT_EQ(economy().wallets.money(ann.uid), economy().wallets.sumOfPayments(ann.uid));
    // Bob sends nothing after he signed in, so his money must not have moved.
    EXPECT_EQ(economy().wallets.money(bob.uid), economy::Economy::firstMoney);
}

INSTANTIATE_TEST_SUITE_P(, ServiceNonsense, testing::Values("inbox", "links", "league-up"));

}  // namespace
}  // namespace marovell
