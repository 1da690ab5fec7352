/*
 * Checks the code that turns stored text into what the player reads: the table of translations,
 * the CSV reader and writer under test beside it, trimming, placeholders and text outlines. The
 * TextTable fixture writes a table to the made-up disk, loads one language of it and keeps the
 * outcome in told, either "complete" or the error message. Two of its tests read the game's own
 * table instead, and one of these compares button labels with the notices of the economy service.
 */
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "platform/storage/ProjectFolders.h"
#include "resources/text/CFontStrokeEffect.h"
#include "resources/text/CReplaceCommand.h"
#include "resources/text/CSV.h"
#include "resources/text/LocalizedText.h"
#include "resources/text/StringUtils.h"
#include "service/economy/NoticeText.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct TextTable : testing::Test {
    TestWorld world;
    LocalizedText& texts = LocalizedText::GetInstance();
    std::string told;

    void load(const std::string& locale, const std::string& file = "../table.csv") {
        told.clear();
        texts.Load(file, locale, {world, [this] { told = "complete"; }},
                   {world, [this](const std::string& message) { told = message; }});
        // Until the loop has run, lookups give this fixed answer, also when an earlier table had
        // been loaded.
        EXPECT_EQ(texts.Get("1"), "not loaded locale text");
        world.loop.advance(1s);
    }
    void load(const std::string& locale, std::initializer_list<const char*> lines) {
        // The table begins with a UTF-8 byte order mark, which must not become part of the first
        // column's name, or "Key" wouldn't be found.
        std::string table = "\xEF\xBB\xBF";
        for (const char* line : lines) table += std::string(line) + "\r\n";
        world.files.write("/program/table.csv", table);
        load(locale);
    }
};

TEST_F(TextTable, GivesTextsByNumber) {
    // The quoted cell of row 5 spans two elements, so the line break that load adds falls inside
    // it. Key 6 comes twice, and key 7 has no cells at all.
    const auto lines = {"Key,Default,ko,,",       "1,One,하나,,",        "2,Two,,,",    ",,,,",
                        "3,\"One , two\",셋 ,,",  "4,\"\",\"a\"\"b\",,", "5,\"up",      "down\",,,",
                        "1000, nanumgothic\t,,,", "6,first,,,",          "6,second,,,", "7"};
    load("ko", lines);
    EXPECT_EQ(told, "complete");
    EXPECT_EQ(texts.Get("1"), "하나");
    // An empty cell gives an empty text and isn't replaced by the Default column.
    EXPECT_EQ(texts.Get("2"), "");  // this language has none
    EXPECT_EQ(texts.Get("3"), "셋");
    // Doubled quotes inside a cell stay doubled in this table, unlike what CSV usually means by
    // them.
    EXPECT_EQ(texts.Get("4"), "a\"\"b");
    std::string error;
    World::current().loop().onError = [&](std::string_view message) { error = message; };
    // An unknown number is returned as it is and reported to the loop's error handler; an empty
    // one gives an empty text.
    EXPECT_EQ(texts.Get("8"), "8");
    EXPECT_NE(error.find("there is no text 8"), error.npos);
    EXPECT_EQ(texts.Get(""), "");

    load("en", lines);
    // There is no column "en", so the texts come from Default.
    EXPECT_EQ(texts.Get("1"), "One");
    EXPECT_EQ(texts.Get("3"), "One, two");
    EXPECT_EQ(texts.Get("4"), "\"\"");
    EXPECT_EQ(texts.Get("5"), "up\ndown");
    // Of two rows with the same key the later one counts.
    EXPECT_EQ(texts.Get("6"), "second");
    EXPECT_EQ(texts.Get("7"), "7");
    EXPECT_EQ(texts.Get("1000"), "nanumgothic");

    load("", lines);  // a device that names no language doesn't get the column without a name
    EXPECT_EQ(texts.Get("1"), "One");
    load("en", {"Key,Default", "1,One,a cell too many"});
    EXPECT_EQ(texts.Get("1"), "One");
}

TEST_F(TextTable, TellsWhatIsWrongWithIt) {
    const std::string place = " csvFileName[../table.csv]";
    // Rows of nothing but blanks and commas don't count as a header, so this table ends like a
    // missing file.
    load("ko", {"", " ,,"});
    EXPECT_EQ(told, "CSV Header is null." + place);
    load("ko", {"Default,ko"});
    EXPECT_EQ(told, "CSV Header error. not found 'Key' Header." + place);
    // Default is required even when the wanted language has a column.
    load("ko", {"Key,ko"});
    EXPECT_EQ(told, "CSV Header error. not found 'Default' Header." + place);
    EXPECT_EQ(texts.Get("1"), "not loaded locale text");
    load("ko", "../missing.csv");
    EXPECT_EQ(told, "CSV Header is null. csvFileName[../missing.csv]");
}

TEST_F(TextTable, OfTheGameHasFiveLanguages) {
    world.files.programFolder = packFolder();
    const std::pair<const char*, const char*> shuffling[] = {{"en", "Shuffling the cards"},
                                                             {"ko", "카드를 섞고 있어요"},
                                                             {"fr", "On bat les cartes"},
                                                             {"de", "Die Karten werden gemischt"},
                                                             {"it", "Mescoliamo le carte"}};
    for (const auto& [locale, text] : shuffling) {
        load(locale, "../files/resourceAnd/main/language/LocalizedText.csv");
        EXPECT_EQ(texts.Get("4"), text);
    }
}

TEST_F(TextTable, CallsTheButtonsWhatTheHousesNoticesCallThem) {
    world.files.programFolder = packFolder();
    using namespace economy::noticeText;
    // The notices are a JSON object from language to line, whose "default" entry is compared with
    // the English labels. A label changed in the table has to be changed in the notices as well,
    // or this fails.
    const auto lines = nlohmann::json::parse(guestChips(0));
    for (const auto& [locale, line] : lines.items()) {
        load(locale == "default" ? "en" : locale, "../files/resourceAnd/main/language/LocalizedText.csv");
        for (const char* button : {"186", "183"}) {
            EXPECT_THAT(line.get<std::string>(), testing::HasSubstr(texts.Get(button)));
        }
    }
}

TEST(Table, IsWrittenAsItIsRead) {
    TestWorld world;
    CSV table;
    table.decode("Name,Text\rb,\"1,2\"\ra,3\ra,3\r");
    EXPECT_EQ(table.header(), (CSV::Record{"Name", "Text"}));
    // A row matches if it holds one of the values, and equal rows are given once unless the second
    // argument is false.
    EXPECT_EQ(table.search({"a", "3", "4"}), (std::vector<CSV::Record>{{"a", "3"}}));
    EXPECT_EQ(table.search({"a"}, false).size(), 2u);
    table.sort("Name");
    EXPECT_EQ(table.data.front().front(), "a");
    table.sort("1", "DESC");
    EXPECT_EQ(table.data.front().front(), "a");
    // Three rows are left, so a count of 9 from row 1 removes the last two, and the next call
    // finds no row 1.
    EXPECT_TRUE(table.deleteRecordSet(1, 9));
    EXPECT_FALSE(table.deleteRecordSet(1));
    table.addRecordSet({"x", "say \"yes\""}, 0);
    table.addRecordSet({"", "up\ndown"});
    // Cells with a quote or a line break are quoted when written, and inner quotes are doubled.
    EXPECT_EQ(table.encode(), "Name,Text\rx,\"say \"\"yes\"\"\"\ra,3\r,\"up\ndown\"\r");
    EXPECT_EQ(table.getRecordSet(3), nullptr);

    CSV named;
    named.embededHeader = false;
    named.header({"Name"});
    named.decode("a\r");
    // Decoding replaces the rows instead of adding to them, and the separate header isn't written
    // out, or it would come back as a row.
    named.decode(named.encode());
    EXPECT_EQ(named.data, (std::vector<CSV::Record>{{"a"}}));
}

TEST(StringUtils, CountsAndTrims) {
    // Matches don't overlap, or "aaaa" would hold three.
    EXPECT_EQ(StringUtils::count("aaaa", "aa"), 2u);
    // The commas are at 1, 3 and 5. The range starts at 2 and stops before 5, which leaves the one
    // at 3.
    EXPECT_EQ(StringUtils::count("a,b,c,d", ",", 2, 5), 1u);
    EXPECT_EQ(StringUtils::trim(" \t,a b\r\n,"), "a b");
    // From the left the comma goes along with the given characters; from the right it stays.
    EXPECT_EQ(StringUtils::trimLeft("xyx,a", {"x", "y"}), "a");
    EXPECT_EQ(StringUtils::trimRight("a,xx", {"x"}), "a,");
    EXPECT_EQ(StringUtils::trim(" , "), "");
}

TEST(Placeholders, AreFilledInTheirOrder) {
    const auto fill = CReplaceCommand::ChangeCommand;
    EXPECT_EQ(fill("50 % more", {}), "50 % more");
    EXPECT_EQ(fill("#money# and #MONEY1#, #Money#", {{"money", "5"}, {"money1", "7"}}), "5 and 7, 5");
    // userid is filled first and brings in a second #MONEY#, and money then turns both into
    // #LANG#. The turn of lang is over by then, so "eng" isn't used.
    EXPECT_EQ(fill("#USERID#: #MONEY#", {{"userid", "#MONEY#"}, {"money", "#LANG#"}, {"lang", "eng"}}),
              "#LANG#: #LANG#");
    // A placeholder without a value vanishes, while a single # before a number stays.
    EXPECT_EQ(fill("Table #1, #NUMBER#", {}), "Table #1, ");
}

TEST(TextOutline, GrowsWithItsWidthUpToAPoint) {
    const TextOutline thin = CFontStrokeEffect::Make(2, 1);
    EXPECT_EQ(thin.color, 2u);
    EXPECT_EQ(thin.width, 0.5);
    // Width 1 gives 0.5, but width 4 gives no more than 1.
    EXPECT_EQ(CFontStrokeEffect::Make(2, 4), (TextOutline{2, 1, 1}));
    EXPECT_EQ(CFontStrokeEffect::Make(2, 0), (TextOutline{2, 0, 0}));
}

}  // namespace
}  // namespace marovell
