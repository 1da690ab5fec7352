#include "service/store/Refusal.h"

#include <map>

namespace marovell {
namespace {

const std::map<Refusal, const char*> refusalsInWords = {
    {Refusal::alreadyConnected, "Somebody has signed in here already"},
    {Refusal::noTable, "There is no such table"},
    {Refusal::notKept, "It could not be kept"},
    {Refusal::unknownAccount, "There is no such account"},
    {Refusal::unknownSocialPlayer, "The social network doesn't know this player"},
    {Refusal::notAllowed, "This can't be done now"},
    {Refusal::tooFewChips, "The chips are not enough"},
    {Refusal::unknownProduct, "The store has not sold this"},
    {Refusal::knownReceipt, "This purchase was credited already"},
    {Refusal::gameServerClosed, "The tables are closed for maintenance"},
};

}  // namespace

Refused::Refused(Refusal refusal) : std::runtime_error(refusalsInWords.at(refusal)), code(int(refusal)) {}

}  // namespace marovell
