#include "service/PracticeService.h"
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

struct Article {
    std::string title;
    std::string text;  // HTML
};

const std::map<std::string, Article, std::less<>> articles = {
    {"/store.html",
     {"Get Marovell",
      "<p>On a phone, this is the game's page in the store, where you update and rate it.</p>"
      "<p>On this machine, <code>./play</code> always builds and starts the newest version.</p>"}},
    {"/support.html",
     {"Support",
      "<p>Write to us from the game: tap Help in the menu or in the options.</p>"
      "<p>You play with the practice service, which shows your message on its console.</p>"
      "<p>Has your account been closed? The practice service only acts as if, in the scene <code>restricted</code>."
      " Start the game without it, and all is as before.</p>"}},
    {"/help.html",
     {"How to play",
      "<p>Come closer to 21 than the dealer, without going over. An ace counts 1 or 11, a picture 10. The dealer draws"
      " to 16 and stands on 17.</p>"
      "<p>A win pays 1 to 1, a blackjack 3 to 2. You may double on any two cards, split a pair, or surrender half of"
      " your bet.</p>"
      "<p>When it is your turn, use the buttons or the table itself: tap twice to hit, swipe to stand.</p>"
      "<p>In a tournament all begin with the same stack, and the largest after the last hand wins. The winner of a"
      " first round gets a ticket for that city's final.</p>"
      "<p>Out of chips? There is a bonus every two hours, and the house never leaves you with nothing.</p>"}},
    {"/jov//Jov-Privacy-Policy.html",
     {"Privacy",
      "<p>The practice service keeps your account, your chips and your results in a file on the machine on which it"
      " runs, and sends them nowhere else.</p>"
      "<p>Chips have no value, and no purchase here costs real money.</p>"}},
};

const std::string pathOfFans = "/jov/web/fb.html", pathOfSharedLuck = "/jov/facebookEventRedirection.php";

constexpr auto pageStyle = R"(
html { min-height: 100%; background: linear-gradient(#0b0a3a, #6a2fa8) }
body { font: 18px/1.5 sans-serif; color: #fff4d6; max-width: 40em; margin: 0 auto; padding: 1.5em 1em }
img { display: block; width: 375px; max-width: 100%; margin: 0 auto 1em }
main { padding: 1em 2em; background: linear-gradient(#2a267f, #15124a); border: 4px solid #efa52f; border-radius: 26px }
h1, h2 { margin: 0; text-align: center }
h1, h2, a { color: #ffea79 }
code { padding: .2em .4em; background: #0008; border-radius: .3em; overflow-wrap: anywhere }
nav { display: flex; flex-wrap: wrap; justify-content: center; gap: 0 2em; margin-top: 1em }
.button { display: table; margin: 1em auto; padding: .5em 2em; color: #fff; font-weight: bold; text-decoration: none;
          background: linear-gradient(#7ed957, #2f9e2c); border: 3px solid #efa52f; border-radius: 16px })";

// Each page leads to the others, also to the fans': home has no button for it once he has liked it.
HttpAnswer show(const Article& article) {
    std::string page =
        "<!doctype html><html lang=en><meta charset=utf-8><meta name=viewport content=width=device-width>";
    page += "<title>" + article.title + "</title><link rel=icon href=data:,><style>" + pageStyle + "</style>";
    page += "<img src=/logo.png alt=Marovell><main><h1>" + article.title + "</h1>" + article.text + "</main><nav>";
    for (const auto& [path, other] : articles) page += "<a href=\"" + path + "\">" + other.title + "</a>";
    page += "<a href=\"" + pathOfFans + "\">Fans</a>";
    return {.status = 200, .body = page + "</nav>", .headers = {{"content-type", "text/html; charset=utf-8"}}};
}

// The query is escaped as in a url, which leaves nothing that means something to HTML or within a shell's quotes.
std::string linkIntoGame(const std::string& query) {
    std::string link = "marovell://play?";
    for (const char letter : query) link += letter == '&' ? "&amp;" : std::string(1, letter);
    return link;
}

std::string buttonTo(const std::string& link) {
    return "<a class=button href=\"" + link + "\">Open Marovell</a>";
}

constexpr std::string_view fansNews[] = {"My first win in Rio!", "Three blackjacks in a row!", "I won the final!",
                                         "The wheel was kind to me.", "What an evening in Las Vegas!"};

// Only a game that runs thanks for it.
Article fanPage(const economy::Links& links) {
    std::string text = "<p>Glad that you like the game! Go back to it for your thank-you.</p>" +
                       buttonTo(linkIntoGame("fanpageEvent")) +
                       "<p>On a desktop, drag this button onto the game's window.</p><h2>What players share</h2><ul>";
    const std::vector<economy::Links::FanPost> posts = links.fanPosts();
    for (const auto& post : posts) {
        const economy::Day daysAgo = posts.front().day - post.day;
        text += "<li>" + economy::Bot::of(post.bot).name + ", " +
                (daysAgo == 0 ? "today" : std::to_string(daysAgo) + (daysAgo == 1 ? " day" : " days") + " ago") + ": " +
                std::string(fansNews[post.day % std::size(fansNews)]) + " <a href=\"" + pathOfSharedLuck +
                "?eventtoken=" + post.token + "&amp;eventtype=feed\">Free chips</a>";
    }
    return {"Marovell's fans", text + "</ul>"};
}

// Only a game that starts claims the prize.
Article sharedLuck(const std::string& query) {
    const std::string link = linkIntoGame(query);
    return {"A friend shares his luck", "<p>Free chips are waiting for you in the game.</p>" + buttonTo(link) +
                                            "<p>On a desktop, start it with <code>./play '" + link + "'</code></p>"};
}

// The client drops a link that contains "fb", as do the fields that a social network adds to it.
std::string queryOfSharedLink(Fields fields) {
    std::erase_if(fields, [](const auto& field) { return encodeForm({field}).find("fb") != std::string::npos; });
    return encodeForm(fields);
}

}  // namespace

HttpAnswer pageForPeople(PracticeService& service, const HttpRequest& request) {
    if (const auto article = articles.find(request.url); article != articles.end()) return show(article->second);
    if (request.url == pathOfFans || request.url == "/jov/web/fb-alpha.html") {
        return show(fanPage(service.economy().links));
    }
    if (request.url == pathOfSharedLuck) return show(sharedLuck(queryOfSharedLink(request.form)));
    if (request.url == "/logo.png") return answerWithPicture("feed/logo");
    if (request.url.starts_with("/jov/img/")) return answerWithPicture("feed/post");
    return {.status = 404};
}

}  // namespace marovell
