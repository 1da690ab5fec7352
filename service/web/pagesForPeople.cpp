#include "base/TextParts.h"
#include "service/PracticeService.h"
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/web/PageTexts.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

constexpr std::pair<std::string_view, PageTexts::Article PageTexts::*> articles[] = {
    {"/store.html", &PageTexts::store},
    {"/support.html", &PageTexts::support},
    {"/help.html", &PageTexts::help},
    {"/jov//Jov-Privacy-Policy.html", &PageTexts::privacy},
};

const std::string pathOfFans = "/jov/web/fb.html", pathOfSharedLuck = "/jov/facebookEventRedirection.php";

constexpr auto pageStyle = R"(
html { min-height: 100%; background: linear-gradient(#0b0a3a, #6a2fa8) }
body { font: 18px/1.5 sans-serif; word-break: keep-all; color: #fff4d6; max-width: 40em; margin: 0 auto; padding: 1.5em 1em }
img { display: block; width: 375px; max-width: 100%; margin: 0 auto 1em }
main { padding: 1em 2em; background: linear-gradient(#2a267f, #15124a); border: 4px solid #efa52f; border-radius: 26px }
h1, h2 { margin: 0; text-align: center }
h1, h2, a { color: #ffea79 }
code { padding: .2em .4em; background: #0008; border-radius: .3em; overflow-wrap: anywhere }
nav { display: flex; flex-wrap: wrap; justify-content: center; gap: 0 2em; margin-top: 1em }
.button { display: table; margin: 1em auto; padding: .5em 2em; color: #fff; font-weight: bold; text-decoration: none;
          background: linear-gradient(#7ed957, #2f9e2c); border: 3px solid #efa52f; border-radius: 16px })";

std::string paragraph(std::string_view text) {
    return "<p>" + std::string(text) + "</p>";
}

// To another page in this one's language.
std::string linkTo(std::string_view path, std::string_view text, const PageTexts& texts,
                   const std::string& query = "") {
    return "<a href=\"" + std::string(path) + "?lang=" + std::string(texts.language) + query + "\">" +
           std::string(text) + "</a>";
}

// Each page leads to the others, also to the fans': home has no button for it once he has liked it.
HttpAnswer show(const PageTexts& texts, std::string_view title, const std::string& text) {
    const std::string name(title);
    std::string page = "<!doctype html><html lang=" + std::string(texts.language) +
                       "><meta charset=utf-8><meta name=viewport content=width=device-width>";
    page += "<title>" + name + "</title><link rel=icon href=data:,><style>" + pageStyle + "</style>";
    page += "<img src=/logo.png alt=Marovell><main><h1>" + name + "</h1>" + text + "</main><nav>";
    for (const auto& [path, article] : articles) page += linkTo(path, (texts.*article).title, texts);
    page += linkTo(pathOfFans, texts.fansLink, texts);
    return {.status = 200, .body = page + "</nav>", .headers = {{"content-type", "text/html; charset=utf-8"}}};
}

// The query is escaped as in a url, which leaves nothing that means something to HTML or within a shell's quotes.
std::string linkIntoGame(const std::string& query) {
    std::string link = "marovell://play?";
    for (const char letter : query) link += letter == '&' ? "&amp;" : std::string(1, letter);
    return link;
}

std::string buttonTo(const std::string& link, const PageTexts& texts) {
    return "<a class=button href=\"" + link + "\">" + std::string(texts.openGame) + "</a>";
}

std::string timeOf(economy::Day daysAgo, const PageTexts& texts) {
    if (daysAgo < 2) return std::string(daysAgo == 0 ? texts.today : texts.yesterday);
    return withFirstReplaced(std::string(texts.daysAgo), "{}", std::to_string(daysAgo));
}

// Only a game that runs thanks for it.
HttpAnswer showFans(const PageTexts& texts, const economy::Links& links) {
    const auto& words = texts.fans.paragraphs;
    std::string text = paragraph(words[0]) + buttonTo(linkIntoGame("fanpageEvent"), texts) + paragraph(words[1]) +
                       "<h2>" + std::string(texts.fansNews) + "</h2><ul>";
    const std::vector<economy::Links::FanPost> posts = links.fanPosts();
    for (const auto& post : posts) {
        text += "<li>" + economy::Bot::of(post.bot).name + ", " + timeOf(posts.front().day - post.day, texts) + " – " +
                std::string(texts.news[std::size_t(post.day) % texts.news.size()]) + " " +
                linkTo(pathOfSharedLuck, texts.freeChips, texts, "&amp;eventtype=feed&amp;eventtoken=" + post.token);
    }
    return show(texts, texts.fans.title, text + "</ul>");
}

// Only a game that starts claims the prize.
HttpAnswer showSharedLuck(const PageTexts& texts, const std::string& query) {
    const std::string link = linkIntoGame(query);
    const auto& words = texts.sharedLuck.paragraphs;
    return show(
        texts, texts.sharedLuck.title,
        paragraph(words[0]) + buttonTo(link, texts) + paragraph(withFirstReplaced(std::string(words[1]), "{}", link)));
}

// The client drops a link that contains "fb", as do the fields that a social network adds to it.
std::string queryOfSharedLink(Fields fields) {
    std::erase_if(fields, [](const auto& field) {
        return field.first == "lang" || encodeForm({field}).find("fb") != std::string::npos;
    });
    return encodeForm(fields);
}

}  // namespace

HttpAnswer pageForPeople(PracticeService& service, const HttpRequest& request) {
    const PageTexts& texts =
        PageTexts::preferred(valueOf(request.form, "lang") + "," + valueOf(request.headers, "accept-language"));
    for (const auto& [path, member] : articles) {
        if (request.url != path) continue;
        const PageTexts::Article& article = texts.*member;
        std::string text;
        for (const std::string_view words : article.paragraphs) text += paragraph(words);
        return show(texts, article.title, text);
    }
    if (request.url == pathOfFans || request.url == "/jov/web/fb-alpha.html") {
        return showFans(texts, service.economy().links);
    }
    if (request.url == pathOfSharedLuck) return showSharedLuck(texts, queryOfSharedLink(request.form));
    if (request.url == "/logo.png") return answerWithPicture("feed/logo");
    if (request.url.starts_with("/jov/img/")) return answerWithPicture("feed/post");
    return {.status = 404};
}

}  // namespace marovell
