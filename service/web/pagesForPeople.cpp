#include <algorithm>

#include "service/PracticeService.h"
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "service/store/ServiceTexts.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

struct Article {
    std::string_view path;
    int title;
    std::vector<int> paragraphs;
};
const Article articles[] = {{"/store.html", 2100, {2101, 2102}},
                            {"/support.html", 2110, {2111, 2112, 2113}},
                            {"/help.html", 2120, {2121, 2122, 2123, 2124, 2125}},
                            {"/jov//Jov-Privacy-Policy.html", 2130, {2131, 2132}}};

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

std::string paragraph(const std::string& text) {
    return "<p>" + text + "</p>";
}

// The query is escaped as in a url, which leaves nothing that means something to HTML or within a shell's quotes.
std::string linkIntoGame(const std::string& query) {
    std::string link = "marovell://play?";
    for (const char letter : query) link += letter == '&' ? "&amp;" : std::string(1, letter);
    return link;
}

// Writes pages in one language.
class Writer {
public:
    explicit Writer(std::string language) : m_language(std::move(language)) {}

    HttpAnswer article(const Article& article) const {
        std::string text;
        for (const int each : article.paragraphs) text += paragraph(say(each));
        return page(article.title, text);
    }

    // Only a game that runs thanks for it.
    HttpAnswer fans(const economy::Links& links) const {
        constexpr int title = 2140, thanks = 2141, onDesktop = 2142, news = 2162, freeChips = 2166;
        constexpr int words[] = {2170, 2171, 2172, 2173, 2174};
        std::string text = paragraph(say(thanks)) + buttonTo(linkIntoGame("fanpageEvent")) + paragraph(say(onDesktop)) +
                           "<h2>" + say(news) + "</h2><ul>";
        const std::vector<economy::Links::FanPost> posts = links.fanPosts();
        for (const auto& post : posts) {
            text += "<li>" + economy::Bot::of(post.bot).name + ", " + timeOf(posts.front().day - post.day) + " – " +
                    say(words[post.day % std::ssize(words)]) + " " +
                    linkTo(pathOfSharedLuck, freeChips, "&amp;eventtype=feed&amp;eventtoken=" + post.token);
        }
        return page(title, text + "</ul>");
    }

    // Only a game that starts claims the prize.
    HttpAnswer sharedLuck(const std::string& query) const {
        constexpr int title = 2150, waiting = 2151, onDesktop = 2152;
        const std::string link = linkIntoGame(query);
        return page(title, paragraph(say(waiting)) + buttonTo(link) + paragraph(say(onDesktop, {{"LINK", link}})));
    }

private:
    std::string say(int text, const ServiceTexts::Values& values = {}) const {
        return ServiceTexts::in(m_language, text, values);
    }

    // To another page in this one's language.
    std::string linkTo(std::string_view path, int text, const std::string& query = "") const {
        return "<a href=\"" + std::string(path) + "?lang=" + m_language + query + "\">" + say(text) + "</a>";
    }

    std::string buttonTo(const std::string& link) const {
        constexpr int openGame = 2160;
        return "<a class=button href=\"" + link + "\">" + say(openGame) + "</a>";
    }

    std::string timeOf(economy::Day daysAgo) const {
        constexpr int today = 2163, yesterday = 2164, earlier = 2165;
        if (daysAgo < 2) return say(daysAgo == 0 ? today : yesterday);
        return say(earlier, {{"DAYS", std::to_string(daysAgo)}});
    }

    // Each page leads to the others, also to the fans': home has no button for it once he has liked it.
    HttpAnswer page(int title, const std::string& text) const {
        constexpr int fansLink = 2161;
        std::string page = "<!doctype html><html lang=" + m_language +
                           "><meta charset=utf-8><meta name=viewport content=width=device-width>";
        page += "<title>" + say(title) + "</title><link rel=icon href=data:,><style>" + pageStyle + "</style>";
        page += "<img src=/logo.png alt=Marovell><main><h1>" + say(title) + "</h1>" + text + "</main><nav>";
        for (const Article& article : articles) page += linkTo(article.path, article.title);
        page += linkTo(pathOfFans, fansLink);
        return {.status = 200, .body = page + "</nav>", .headers = {{"content-type", "text/html; charset=utf-8"}}};
    }

    const std::string m_language;
};

// The client drops a link that contains "fb", as do the fields that a social network adds to it.
std::string queryOfSharedLink(Fields fields) {
    std::erase_if(fields, [](const auto& field) {
        return field.first == "lang" || encodeForm({field}).find("fb") != std::string::npos;
    });
    return encodeForm(fields);
}

}  // namespace

HttpAnswer pageForPeople(PracticeService& service, const HttpRequest& request) {
    const Writer writer(
        ServiceTexts::preferred(valueOf(request.form, "lang") + "," + valueOf(request.headers, "accept-language")));
    const auto article = std::ranges::find(articles, request.url, &Article::path);
    if (article != std::end(articles)) return writer.article(*article);
    if (request.url == pathOfFans || request.url == "/jov/web/fb-alpha.html") {
        return writer.fans(service.economy().links);
    }
    if (request.url == pathOfSharedLuck) return writer.sharedLuck(queryOfSharedLink(request.form));
    if (request.url == "/logo.png") return answerWithPicture("feed/logo");
    if (request.url.starts_with("/jov/img/")) return answerWithPicture("feed/post");
    return {.status = 404};
}

}  // namespace marovell
