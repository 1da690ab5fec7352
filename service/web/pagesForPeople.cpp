#include "service/web/Pages.h"

namespace marovell {
namespace {

struct Article {
    std::string title;
    std::string text;  // HTML
};

const Article fanPage = {"Marovell's fans", "<p>Glad that you like the game! Go back to it for your thank-you:</p>"};

const std::map<std::string, Article, std::less<>> articles = {
    {"/store.html",
     {"Get Marovell",
      "<p>On a phone, this is the game's page in the store, where you update and rate it.</p>"
      "<p>On this machine, <code>./play</code> always builds and starts the newest version.</p>"}},
    {"/support.html",
     {"Support",
      "<p>Write to us from the game: tap Help in the menu or in the options.</p>"
      "<p>You play with the practice service, which shows your message on its console.</p>"}},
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

HttpAnswer show(const Article& article) {
    constexpr auto style =
        "html{min-height:100%;background:linear-gradient(#0b0a3a,#6a2fa8)}"
        "body{font:18px/1.5 sans-serif;max-width:34em;margin:2.5em auto;padding:.5em 2em 1em;color:#fff4d6;"
        "background:linear-gradient(#2a267f,#15124a);border:4px solid #efa52f;border-radius:26px}"
        "body:before{content:'\\2660  MAROVELL';display:block;margin-top:1em;letter-spacing:.2em;color:#efa52f}"
        "h1{margin:0}h1,a{color:#ffea79}code{background:#0008;padding:.2em "
        ".4em;border-radius:.3em;overflow-wrap:anywhere}";
    return {
        .status = 200,
        .body =
            "<!doctype html><html lang=en><meta charset=utf-8><meta name=viewport content=width=device-width><title>" +
            article.title + "</title><style>" + style + "</style><h1>" + article.title + "</h1>" + article.text,
        .headers = {{"content-type", "text/html; charset=utf-8"}}};
}

// The query is escaped as in a url, which leaves nothing that means something to HTML or within a shell's quotes.
HttpAnswer showWithWayBack(Article article, const std::string& query) {
    std::string link = "marovell://play?";
    for (const char letter : query) link += letter == '&' ? "&amp;" : std::string(1, letter);
    article.text +=
        "<p><a href=\"" + link + "\">Open Marovell</a></p><p>On a desktop: <code>./play '" + link + "'</code></p>";
    return show(article);
}

// The client drops a link that contains "fb", as do the fields that a social network adds to it.
std::string queryOfSharedLink(Fields fields) {
    std::erase_if(fields, [](const auto& field) { return encodeForm({field}).find("fb") != std::string::npos; });
    return encodeForm(fields);
}

}  // namespace

HttpAnswer pageForPeople(const HttpRequest& request) {
    if (const auto article = articles.find(request.url); article != articles.end()) return show(article->second);
    if (request.url == "/jov/web/fb.html" || request.url == "/jov/web/fb-alpha.html") {
        return showWithWayBack(fanPage, "fanpageEvent");
    }
    if (request.url == "/jov/facebookEventRedirection.php") {
        return showWithWayBack({"A friend shares his luck", "<p>Free chips are waiting for you in the game:</p>"},
                               queryOfSharedLink(request.form));
    }
    if (request.url.starts_with("/jov/img/")) return answerWithPicture("feed/post");
    return {.status = 404};
}

}  // namespace marovell
