#pragma once

#include <string_view>
#include <vector>

namespace marovell {

// What the pages for people say in one language, as HTML. "{}" is a gap for what only the page knows.
struct PageTexts {
    struct Article {
        std::string_view title;
        std::vector<std::string_view> paragraphs;
    };

    std::string_view language;
    Article store, support, help, privacy;
    Article fans, sharedLuck;  // a button that opens the game follows their first paragraph
    std::string_view openGame;
    std::string_view fansLink, fansNews, today, yesterday, daysAgo, freeChips;
    std::vector<std::string_view> news;

    // The first of a list such as "fr-CH,fr;q=0.9,en;q=0.8" that the game speaks, else English.
    static const PageTexts& preferred(std::string_view languages);
};

}  // namespace marovell
