/*
 * Reads facts such as chips, names and faces off a player's screen, and finds where two places
 * tell them differently. The table of facts names the nodes and the readers; readScreen collects
 * what they say by fact and person, and compare holds each statement against the first, which is
 * the service's booked value where that may be used. What differs goes to weigh, which reports it
 * only after he has looked at it long enough. Agreement must reach weigh too, since an empty
 * contradiction is what ends a doubt.
 */
#include "simulation/Truths.h"

#include <set>

#include "core/CGlobalInfo.h"
#include "dialogs/profile/CProfileView.h"
#include "display/Display.h"
#include "display/Image.h"
#include "driver/Sight.h"
#include "friends/dialog/SendControls.h"
#include "league/bar/CUserListItem.h"
#include "league/top100/CTop100UserList.h"
#include "resources/loading/CAssetManager.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/Simulation.h"
#include "simulation/TableWatch.h"
#include "ui/scroll/CRollingItem.h"

namespace marovell {
namespace {

using economy::Economy;

// Badge and list are both cut off here, so a badge of 7 and a list with 4 visible rows agree on
// "4".
constexpr int lettersInView = 4;

// What a screen shows of others whose avatar the game doesn't know. Of the player himself it is an answer.
const std::string plain = "plain", photo = "a photo";

// Something that several places tell, and how each of them does. Nothing is told by an empty text.
struct Fact {
    std::string_view name;
    struct Place {
        // Must equal what fullName makes of the node, or the place is never read. A place with no
        // layout above it stands here by its bare name.
        std::string_view node;  // behind the name of its layout
        std::string (*read)(const Node& node);
    };
    std::vector<Place> places;
    // Must word its value just as the readers do, as the two are compared as text. Null where the
    // places are held only against each other.
    std::string (*booked)(Economy& books, std::int64_t uid) = nullptr;
    // Such a fact is held against the books only while the player is at rest.
    bool movesWithPlay = false;  // hands and popups bring it to the screens after it is booked
    // Only places named without a layout count for this; twinsIn knows them by the missing slash.
    bool tellsApart = false;     // the persons at a table
};

// Reading.

std::string words(const Node& node) {
    return sight::textOf(node);
}

// Keeps the digits alone, so "1,250" becomes "1250". Signs and points are lost as well, and a text
// without digits gives an empty one, which compare drops.
std::string number(const Node& node) {
    std::string text = sight::textOf(node);
    std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
    return text;
}

// An empty badge means none. Were it left empty, compare would drop it and miss that the books
// have some.
std::string countOn(const Node& node) {
    const std::string counted = number(node);
    return counted.empty() ? "0" : counted;
}

// Goes depth first, a node before its children, and skips hidden children with all below them.
// Whether the node itself is visible is not asked. The order matters to face, which takes the last
// picture.
std::vector<TexturePtr> picturesIn(const Node& node) {
    std::vector<TexturePtr> pictures;
    if (const auto* const image = dynamic_cast<const Image*>(&node)) pictures.push_back(image->texture());
    const auto* const container = dynamic_cast<const Container*>(&node);
    if (!container) return pictures;
    for (const auto& child : container->children()) {
        if (child->visible()) std::ranges::copy(picturesIn(*child), std::back_inserter(pictures));
    }
    return pictures;
}

// A name may stand for several textures; one of them among the visible pictures is enough.
bool shows(const Node& node, const std::string& picture) {
    const auto shown = picturesIn(node);
    const auto known = CAssetManager::getInstance().getTextures(picture);
    return std::ranges::any_of(known, [&](const auto& each) { return std::ranges::count(shown, each) > 0; });
}

// Textures are compared by identity, and only the last picture found is taken for the face, so
// what lies before it in the tree doesn't matter. A picture that is none of the numbered avatars
// counts as a photo.
std::string face(const Node& node) {
    const auto shown = picturesIn(node);
    if (shown.empty() || shows(node, "BlackJack_User_Avatar_disable")) return plain;
    constexpr int avatars = 27;
    for (int avatar = 1; avatar <= avatars; ++avatar) {
        const std::string name = "avata" + std::to_string(avatar);
        if (shown.back() == CAssetManager::getInstance().getTexture(name)) return name;
    }
    return photo;
}

// Letters are counted up to as many as the inbox shows at once.
std::string lettersOn(const Node& badge) {
    return std::to_string(std::min(std::atoi(countOn(badge).c_str()), lettersInView));
}

// A rolling item counts as one row if it is visible and is not searched further. Containers are
// searched even when hidden, unlike in picturesIn.
int rowsIn(const Node& node) {
    if (dynamic_cast<const CRollingItem*>(&node)) return node.visible();
    const auto* const container = dynamic_cast<const Container*>(&node);
    int rows = 0;
    if (container) {
        for (const auto& child : container->children()) rows += rowsIn(*child);
    }
    return rows;
}

std::string lettersIn(const Node& list) {
    return std::to_string(std::min(rowsIn(list), lettersInView));
}

// The service's books.

std::string bookedChips(Economy& books, std::int64_t uid) {
    // The books count in hundredths of what the screen shows: 12345 becomes "123". A debt is taken
    // as 0.
    return std::to_string(std::max<std::int64_t>(books.players.get(uid).money, 0) / 100);
}

std::string bookedLevel(Economy& books, std::int64_t uid) {
    return std::to_string(Level::at(books.profiles.get(uid).experience).number);
}

// Only the first word is compared: "One Two" gives "One", and a name without a space stays whole.
std::string bookedName(Economy& books, std::int64_t uid) {
    const std::string name = books.profiles.get(uid).name;
    return name.substr(0, name.find(' '));
}

// Gives the same words as face does. Somebody without an entry gives an empty text, so the books
// have no say about him.
std::string bookedFace(Economy& books, std::int64_t uid) {
    const auto person = books.players.find(uid);
    if (!person) return "";
    const int avatar = person->avatarNumber();
    return avatar > 0 ? "avata" + std::to_string(avatar) : person->socialId.empty() ? plain : photo;
}

std::string bookedSpins(Economy& books, std::int64_t uid) {
    return std::to_string(books.wheels.spins(uid));
}

// The badge shows one number for the tickets of all three cities, so they are summed.
std::string bookedTickets(Economy& books, std::int64_t uid) {
    std::int64_t left = 0;
    for (const auto ticket : {Item::lasVegasTicket, Item::sydneyTicket, Item::macauTicket}) {
        left += books.belongings.left(uid, ticket);
    }
    return std::to_string(left);
}

constexpr Duration longestLag = 20s;   // of a place behind the others
constexpr Duration longestLook = 13s;  // after a longer time he has looked away

// The addresses of these entries are keys in Statements, and their order is the order in which
// compare and twinsIn go through the facts.
const Fact facts[] = {
    {.name = "chips",
     .places = {{"topuidata/chips", number}, {"profileuidata/oMineGoldtxt", number}},
     .booked = bookedChips,
     .movesWithPlay = true},
    {.name = "level",
     .places = {{"profileuidata/oLevelTxt", number}},  // home's bar learns of a hand that he has left after the next
     .booked = bookedLevel,
     .movesWithPlay = true},
    {.name = "name",
     .places =
         {{"profileuidata/oNametxt", words}, {"top100row/name", words}, {"gifthalf/name", words}, {"name_txt", words}},
     .booked = bookedName,
     .tellsApart = true},
    {.name = "face",
     .places = {{"topuidata/photo", face},
                {"profileuidata/oProfileContainer", face},
                {"storeavatars/myPicture", face},
                {"leagueresult/photo", face},
                {"leagueslot/photo", face},
                {"top100row/photo", face},
                {"blackjack_profile_bg", face}},
     .booked = bookedFace,
     .tellsApart = true},
    {.name = "letters", .places = {{"bottommenu/inbox-badge", lettersOn}, {"inboxdata/olistContainer", lettersIn}}},
    {.name = "count of spins",
     .places = {{"topuidata/wheelBadge", countOn}},
     .booked = bookedSpins,
     .movesWithPlay = true},
    {.name = "count of tickets",
     .places = {{"bottommenu/ticket-badge", countOn}},
     .booked = bookedTickets,
     .movesWithPlay = true},
};

// "topuidata/chips" gives "chips". Without a slash rfind gives npos, which plus 1 wraps to 0, so
// the whole name is kept.
std::string_view lastPart(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}

std::vector<std::string_view> nodesToRead() {
    std::vector<std::string_view> names;
    for (const Fact& fact : facts) {
        for (const Fact::Place& place : fact.places) names.push_back(lastPart(place.node));
    }
    return names;
}

// Whom a place is about. What belongs to no other person's row, seat or profile is about the player himself.
std::string subjectOf(const Node& place, const std::string& own) {
    // Climbs from the place itself, and the nearest owner wins. A seat's number is the last
    // character of its node's name, so "userinfo3" is seat 3; this holds for single digits only.
    for (const Node* node = &place; node; node = node->parent()) {
        if (const auto* slot = dynamic_cast<const CUserListItem*>(node)) return slot->GetUserInfo().m_oUID.toString();
        if (const auto* row = dynamic_cast<const CTop100UserList*>(node)) return row->uid();
        if (const auto* row = dynamic_cast<const SendControls*>(node)) return row->shown()->m_llUID.toString();
        if (const auto* profile = dynamic_cast<const CProfileView*>(node)) return profile->uid();
        if (node->name().starts_with("userinfo")) return TableWatch::playerAt(std::uint32_t(node->name().back() - '0'));
    }
    return own;
}

// The nearest layout above the node counts, where layouts lie within each other.
std::string fullName(const Node& place) {
    for (const Node* node = &place; node; node = node->parent()) {
        if (const auto* const view = dynamic_cast<const LayoutView*>(node)) return view->layout() + "/" + place.name();
    }
    return place.name();
}

struct Statement {
    std::string place, value;
};
using Statements =
    std::map<std::pair<const Fact*, std::string>, std::vector<Statement>>;  // by what they are about, and whom

Statements readScreen(SimulatedPlayer& player) {
    static const std::vector<std::string_view> names = nodesToRead();
    const std::string own = std::to_string(player.uid());
    // Nodes and display are looked up in the current world, so the player's must be entered before
    // the search.
    const WorldScope scope(player.world());
    Statements statements;
    for (const Node* node : sight::findAny(names)) {
        // A node whose middle is outside the display can't be seen by him, and says nothing.
        if (!Display::current().area().contains(sight::middleOf(*node))) continue;
        const std::string name = fullName(*node);
        for (const Fact& fact : facts) {
            // The search went by last parts, and "photo" alone belongs to several layouts. Only
            // the full name settles which place this is.
            const auto place = std::ranges::find(fact.places, name, &Fact::Place::node);
            if (place == fact.places.end()) continue;
            statements[{&fact, subjectOf(*node, own)}].push_back({name, place->read(*node)});
        }
    }
    return statements;
}

// Persons at a table whom nobody can tell apart.
std::string twinsIn(const Statements& statements) {
    // Name comes before face in the table, so a look reads like "One avata3 ", in the same order
    // for each person.
    std::map<std::string, std::string> looks;
    for (const auto& [about, said] : statements) {
        for (const Statement& statement : said) {
            if (statement.place.find('/') == std::string::npos && about.first->tellsApart)
                looks[about.second] += statement.value + " ";
        }
    }
    std::set<std::string> seen;
    for (const auto& [person, look] : looks) {
        // Any two photos read alike here though they may show different people, so equal looks
        // with a photo prove nothing.
        if (!seen.insert(look).second && look.find(photo) == std::string::npos) return "two are both \"" + look + "\"";
    }
    return "";
}

}  // namespace

void Truths::compare(Simulation& simulation, SimulatedPlayer& player) {
    if (!simulation.hasService() || player.uid() == 0) return;
    const bool isAtRest = simulation.isAtRest(player);
    Statements statements = readScreen(player);
    weigh(simulation, player.name() + " at the table", twinsIn(statements));
    for (auto& [about, said] : statements) {
        const auto& [fact, person] = about;
        const std::int64_t uid = std::atoll(person.c_str());
        const bool isStranger = uid != player.uid();
        // This must come before the first statement is chosen, or an empty text could become the
        // measure for the others. A stranger's plain face or photo only says that his avatar isn't
        // known.
        std::erase_if(said, [&](const Statement& one) {
            return one.value.empty() || (isStranger && (one.value == plain || one.value == photo));
        });
        const WorldScope scope(simulation.serviceWorld());
        Economy& books = simulation.service().economy();
        // Outside calm the books may rightly be ahead of the screen. The search for a profile
        // comes last and keeps booked from being asked about an unknown uid.
        const bool isBooked = simulation.isCalm() && (isAtRest || !fact->movesWithPlay) && books.profiles.find(uid);
        const std::string booked = fact->booked && isBooked && !said.empty() ? fact->booked(books, uid) : "";
        // Put in front, the books become what each place is measured by. Without them the first
        // place read is the measure.
        if (!booked.empty()) said.insert(said.begin(), {"the service's books", booked});
        for (const Statement& one : said) {
            const Statement& first = said.front();
            const std::string topic =
                player.name() + " sees " + person + "'s " + std::string(fact->name) + " in " + one.place;
            const bool agrees = one.value == first.value;
            weigh(simulation, topic, agrees ? "" : one.value + ", but " + first.value + " in " + first.place);
        }
    }
}

void Truths::weigh(Simulation& simulation, const std::string& topic, const std::string& contradiction) {
    // Forgets the time and the report as well, so the same contradiction starts from nothing if it
    // returns.
    if (contradiction.empty()) return void(m_doubts.erase(topic));
    const Duration now = simulation.loop.now();
    Doubt& doubt = m_doubts[topic];
    // A new doubt is empty and so always differs. A changed contradiction also restarts the clock:
    // a number that keeps moving is lag, not an error.
    if (doubt.contradiction != contradiction) {
        doubt = {contradiction, now};
        simulation.story.tell("truths", topic + ": " + contradiction);
    }
    // Looks 5 seconds apart add 0, 5, 5, 5 and 5, so the fifth reaches 20 and is reported. A place
    // out of sight isn't weighed and its doubt stays; the cap lets a gap of a minute add only 13
    // seconds.
    doubt.seenFor += std::min(now - std::exchange(doubt.lastSeen, now), longestLook);
    if (doubt.isTold || doubt.seenFor < longestLag) return;
    doubt.isTold = true;
    simulation.report({topic + ": " + contradiction, Playground::Error::raised});
}

}  // namespace marovell
