/*
 * Builds small projects from sources written in the tests and reads the results back: atlases, cut
 * pictures, clips, bitmap fonts, layouts, texts and lists of files. Each test first makes sure
 * that the build reported no problem, as the files it reads afterwards may otherwise be absent or
 * stale. Sources measure in units, while atlas pages have two pixels for each unit, so the numbers
 * expected of an atlas are twice those of its source. Where fonts or smoothing have a say, the
 * tests allow a few pixels of difference.
 */
#include <gmock/gmock.h>

#include "display/text/BitmapFont.h"
#include "pack/SmallProject.h"
#include "platform/reader/Zip.h"

namespace marovell::pack {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Colour = std::array<int, 4>;

// The bytes of a pixel are red, green, blue and alpha, in this order. As ints they can be compared
// with plain numbers.
Colour colourAt(const Pixels& pixels, int x, int y) {
    const std::uint8_t* const pixel = pixels.at(x, y);
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

// A blue square of 6 in the middle of 20 x 10, and one that fills its picture.
const SmallProject::Sources pictures = {
    {"shared/paints.svg", svg("", R"(<linearGradient id="sea"><stop stop-color="#0000FF"/></linearGradient>)")},
    {"a.atlas/small.svg", svg("width='20' height='10'", "<rect x='7' y='2' width='6' height='6' fill='url(#sea)'/>")},
    {"a.atlas/full.svg", svg(R"(width="{side}" height="{side}")",
                             R"(<variant name="red" side="8" c="#FF0000"/><variant name="green" side="4" c="#00FF00"/>
            <rect width="{side}" height="{side}" fill="{c}"/>)")}};

// The small picture is mostly empty and gets cropped, while the red one fills its frame. The two
// cases differ in the sign of frameX and frameY.
TEST(Pack, KnowsWhereEachPictureIsAndWhatWasCutOff) {
    const SmallProject project(pictures);
    ASSERT_THAT(project.build(), IsEmpty());

    const Pixels page = project.readAtlas("a.tex");
    const pugi::xml_document description = project.readXml("a.xml");
    const pugi::xml_node atlas = description.child("TextureAtlas");
    EXPECT_STREQ(atlas.attribute("imagePath").value(), "a.tex");
    EXPECT_EQ(atlas.attribute("scale").as_int(), 2);

    const auto region = [&](const char* name) { return atlas.find_child_by_attribute("name", name); };
    const auto number = [&](const char* name, const char* attribute) {
        return region(name).attribute(attribute).as_int();
    };
    // The frame is the size of the whole picture, 20 x 10 units, although the page holds only the
    // part around the square.
    EXPECT_EQ(number("small", "frameWidth"), 40);
    EXPECT_EQ(number("small", "frameHeight"), 20);
    EXPECT_LT(number("small", "width"), 20);
    // The square's corner, seen from the whole picture's.
    const int left = number("small", "x") + number("small", "frameX") + 14;
    // The frame's offset is negative for a cropped picture, so x + frameX is where the whole
    // picture would begin if it stood on the page. From there the square is 7 and 2 units away,
    // which makes 14 and 4 pixels.
    const int top = number("small", "y") + number("small", "frameY") + 4;
    EXPECT_EQ(colourAt(page, left, top), (Colour{0, 0, 255, 255}));
    EXPECT_EQ(colourAt(page, left - 1, top), (Colour{0, 0, 0, 0}));

    // A picture that is full has its transparent border outside of the frame.
    EXPECT_EQ(number("red", "frameWidth"), 16);
    // Here frameX is positive: the region begins that far outside of the picture. The border is on
    // both sides, hence twice.
    EXPECT_EQ(number("red", "width"), 16 + 2 * number("red", "frameX"));
    // The red square begins at the picture's own corner, so nothing is added to the offset.
    const int corner = number("red", "x") + number("red", "frameX"), row = number("red", "y") + number("red", "frameY");
    EXPECT_EQ(colourAt(page, corner, row), (Colour{255, 0, 0, 255}));
    EXPECT_EQ(colourAt(page, corner - 1, row), (Colour{0, 0, 0, 0}));
}

// Variants of one source are drawn separately, and those whose pixels turn out equal share a
// region of the page under several names.
TEST(Pack, GivesPicturesThatLookTheSameOnePlace) {
    const SmallProject project({{"a.atlas/squares.svg", svg("width='8' height='8'", R"(<variant name="red" c="#FF0000"/>
            <variant name="green" c="#00FF00"/><variant name="red-again" c="#FF0000"/>
            <rect width="8" height="8" fill="{c}"/>)")}});
    ASSERT_THAT(project.build(), IsEmpty());

    const Pixels page = project.readAtlas("a.tex");
    const pugi::xml_document description = project.readXml("a.xml");
    const auto place = [&](const char* name) {
        const pugi::xml_node region =
            description.child("TextureAtlas").find_child_by_attribute("SubTexture", "name", name);
        return std::array{region.attribute("x").as_int(), region.attribute("y").as_int()};
    };
    // Only the names differ here. The green square has the same shape as the red one, so the
    // comparison must take the colour into account.
    EXPECT_EQ(place("red-again"), place("red"));
    EXPECT_NE(place("green"), place("red"));
    // The square is 16 pixels wide, so a point 8 pixels from the region's corner lies inside it,
    // even with a border around it.
    EXPECT_EQ(colourAt(page, place("red")[0] + 8, place("red")[1] + 8), (Colour{255, 0, 0, 255}));
    EXPECT_EQ(colourAt(page, place("green")[0] + 8, place("green")[1] + 8), (Colour{0, 255, 0, 255}));
}

// GEWINN has twice the letters of WIN, yet it has to take up the same place, so that it doesn't
// run into what is drawn beside it.
TEST(Pack, DrawsWordsInEachLanguageWhereTheEnglishOnesStand) {
    const SmallProject project(
        {{"wording.xml", "<wording><word en='WIN' de='GEWINN'/></wording>"},
         {"a.atlas/win.svg", svg("width='200' height='40' font-family='NanumGothic' font-weight='700'",
                                 "<text x='100' y='30' font-size='30' text-anchor='middle'>WIN</text>")}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document atlas = project.readXml("a.xml");
    const pugi::xpath_node_set regions = atlas.select_nodes("//SubTexture[@name='win']");
    // Both languages use the same name, and the translated region is told apart by its language
    // attribute. The count is asserted because both nodes are used below.
    ASSERT_EQ(regions.size(), 2u);
    const pugi::xml_node english = regions[0].node(), german = regions[1].node();
    EXPECT_STREQ(german.attribute("language").value(), "de");
    for (const char* measure : {"frameX", "width"}) {
        EXPECT_NEAR(german.attribute(measure).as_int(), english.attribute(measure).as_int(), 5) << measure;
    }
}

// The German and the French word differ only in the accent, so that any difference between their
// regions comes from it.
TEST(Pack, SetsAccentsAboveFullCapitals) {
    const SmallProject project(
        {{"wording.xml", "<wording><word en='DECIDER' de='DEPARTAGE' fr='DÉPARTAGE'/></wording>"},
         {"a.atlas/tie.svg", svg("width='400' height='100' font-family='NanumGothic' font-weight='700'",
                                 "<text x='200' y='80' font-size='60' text-anchor='middle'>DECIDER</text>")}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document atlas = project.readXml("a.xml");
    const auto number = [&](const std::string& language, const char* attribute) {
        // The picture has one region for each translation, so the language alone is enough to find
        // it.
        return atlas.select_node(("//SubTexture[@language='" + language + "']").c_str()).node().attribute(attribute);
    };
    for (const char* measure : {"frameX", "width"}) {
        EXPECT_NEAR(number("fr", measure).as_int(), number("de", measure).as_int(), 8) << measure;
    }
    // The accent has to add height above the letters. If the whole word were shrunk to make room
    // for it, the two heights would be about the same.
    EXPECT_GT(number("fr", "height").as_int(), number("de", "height").as_int() + 12);
}

// The number and its ending are two texts, of size 50 and 20. In a language listed under joined,
// the ending is set together with the number, and both are then centred as one.
TEST(Pack, WritesTheEndingOfANumberWithIt) {
    const SmallProject project(
        {{"wording.xml", "<wording><word en='st' it='º' joined='it'/></wording>"},
         {"a.atlas/place.svg", svg("width='200' height='60' font-family='NanumGothic' font-weight='700'",
                                   "<g text-anchor='middle'><text x='90' y='50' font-size='50'>1</text>"
                                   "<text x='116' y='50' font-size='20'>st</text></g>")}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document atlas = project.readXml("a.xml");
    const pugi::xpath_node_set regions = atlas.select_nodes("//SubTexture[@name='place']");
    ASSERT_EQ(regions.size(), 2u);
    // The middle of the region as seen from the whole picture's left edge. Subtracting frameX adds
    // what was cropped on the left.
    const auto middle = [](const pugi::xpath_node& region) {
        return region.node().attribute("width").as_int() / 2 - region.node().attribute("frameX").as_int();
    };
    EXPECT_NEAR(middle(regions[1]), middle(regions[0]), 8);
    // The smaller ending must not stick out above or below the number by much more than the
    // English one does.
    EXPECT_LE(regions[1].node().attribute("height").as_int(), regions[0].node().attribute("height").as_int() + 4);
}

// RAD and NEU are shorter than the English words. Were each one only centred in its old place, a
// wide gap would be left between them.
TEST(Pack, ClosesARowOfTitlesUpInAnotherLanguage) {
    // A title is a group marked with its word. Its plate is 300 wide and scaled by 0.3, so it
    // covers 90 units around x.
    const auto title = [](const std::string& word, int x) {
        return "<g data-word='" + word + "' transform='translate(" + std::to_string(x) +
               " 5) scale(0.3)'><use href='#plate' y='0' stroke-width='1' fill='#FFFFFF'/></g>";
    };
    const SmallProject project(
        {{"wording.xml", "<wording><word en='FORTUNE' de='RAD'/><word en='WHEELED' de='NEU'/></wording>"},
         {"shared/plates.svg", svg("", "<rect id='plate' x='-150' width='300' height='100'/>")},
         {"a.atlas/row.svg", svg("width='400' height='60'", title("FORTUNE", 110) + title("WHEELED", 290))}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document atlas = project.readXml("a.xml");
    const pugi::xml_node german = atlas.select_node("//SubTexture[@language='de']").node();
    const auto number = [&](const char* attribute) { return german.attribute(attribute).as_int(); };
    // The English row reaches from 65 to 335 units, about 540 pixels. Less than 400 means that the
    // titles have moved together.
    EXPECT_LT(number("width"), 400);
    // The row keeps its middle, at 200 units or 400 pixels, while it closes up from both sides.
    EXPECT_NEAR(number("width") / 2 - number("frameX"), 400, 12);
}

TEST(Pack, SetsAnotherLanguagesLettersOnTheCircleOfTheEnglishOnes) {
    // The circle has its middle at 200, -220 and a radius of 300, so its lowest point is at 200,
    // 80, just where the English letter stands.
    const SmallProject project(
        {{"wording.xml", "<wording><word en='I PAY' de='ICH ZAHLE DIR'/></wording>"},
         {"a.atlas/print.svg", svg("width='400' height='100' font-family='NanumGothic' font-weight='700'",
                                   "<g data-print='I PAY' data-circle='200 -220 300' font-size='30' "
                                   "text-anchor='middle'><text x='200' y='80'>I</text></g>")}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document atlas = project.readXml("a.xml");
    const pugi::xml_node german = atlas.select_node("//SubTexture[@language='de']").node();
    const auto number = [&](const char* attribute) { return german.attribute(attribute).as_int(); };
    EXPECT_NEAR(-number("frameX") + number("width") / 2, 400, 8);  // in half units: the middle
    EXPECT_GT(number("width"), 380);
    // The lowest point at 80 units makes 160 pixels, and the border accounts for the rest.
    EXPECT_NEAR(-number("frameY") + number("height"), 164, 8);  // the lowest letter stands where the English one does
    EXPECT_GT(number("height"), 60);                            // and the outer ones higher
}

// The two boards use the same ids for different things, and one picture takes a cut from each. If
// the ids were mixed up, both squares would show the same colour.
TEST(Pack, CutsPicturesOutOfBoardsWhoseIdsAreAlike) {
    const auto board = [](const std::string& colour) {
        // The raw string needs a delimiter of its own, because url(#paint) followed by a quote
        // would end a plain one.
        return svg("", "<defs><linearGradient id='paint'><stop stop-color='" + colour + R"x('/></linearGradient></defs>
            <g id="thing" transform="translate(500 0)">
             <rect x="20" y="30" width="4" height="6" fill="url(#paint)"/>
             <g class="live"><rect width="90" height="90"/></g>
             <circle id="dot" r="70"/>
            </g>)x");
    };
    SmallProject project({
        {"boards/red.svg", board("red")},
        {"boards/blue.svg", board("blue")},
        {"a.pictures/a.cuts", "<cuts board='red' without='dot'><cut id='thing' scale='2'/></cuts>"},
        {"a.pictures/both.svg", svg("width='524' height='36'", R"(<cut board="red" id="thing" children="1 of 3"/>
            <cut board="blue" id="thing" without="circle" placed="true"/>)")},
    });
    ASSERT_THAT(project.build(), IsEmpty());

    const Pixels thing = project.readPixels("a/thing.png"), both = project.readPixels("a/both.png");
    // The square of 4 x 6, scaled by 2. The larger shapes would show in the size: the circle is
    // excluded by the cuts, and the live group is left out although no cut names it.
    EXPECT_EQ(std::pair(thing.width, thing.height), std::pair(8, 12));
    // The first cut loses the group's shift of 500, so its square is at 20, 30.
    EXPECT_EQ(both.at(22, 33)[0], 255);
    // This one is placed, so it keeps the shift and its square begins at 520.
    EXPECT_EQ(both.at(522, 33)[2], 255);
    // The circle would cover this point if the first cut took more than the first of the three
    // children.
    EXPECT_EQ(both.at(5, 5)[3], 0);
}

// The atlas b doesn't use the shared paint, so a change of the paint must remake a and leave b
// alone.
TEST(Pack, MakesOnlyWhatChangedAndForgetsWhatIsGone) {
    SmallProject project(pictures);
    project.write("b.atlas/other.svg", svg(R"(width="4" height="4")", ""));
    project.write("data.json", "{}");
    ASSERT_THAT(project.build(), IsEmpty());
    const auto time = [&](const char* file) { return last_write_time(project.pack() / file); };
    // Setting the times back by an hour makes a rewritten file easy to tell. Otherwise two builds
    // in quick succession could leave times that are equal.
    const auto long_ago = time("a.tex") - std::chrono::hours(1);
    for (const char* file : {"a.tex", "b.tex"}) last_write_time(project.pack() / file, long_ago);

    // No file of a.atlas itself changes, so the build has to know which pictures use a shared
    // paint.
    project.write("shared/paints.svg",
                  svg("", R"(<linearGradient id="sea"><stop stop-color="#FF00FF"/></linearGradient>)"));
    project.remove("data.json");
    ASSERT_THAT(project.build(), IsEmpty());

    EXPECT_GT(time("a.tex"), long_ago) << "it uses the colour that changed";
    EXPECT_EQ(time("b.tex"), long_ago);
    EXPECT_FALSE(exists(project.pack() / "data.json"));
}

// An atlas in a list stands for two files, its page and its description. The file a.tex may also
// be listed again in another group when it is marked as shared.
TEST(Pack, ListsTheFilesOfEachGroup) {
    SmallProject project(pictures);
    project.write("data/buyin.xml", "<variables><group id='buyin'/></variables>");
    project.write("start.list", R"(<files>
        <group id="main" load="true" childloadgroup="later">
          <item url="a.atlas"/><item url="data/buyin.xml" size="99"/>
        </group>
        <group id="later"><item url="a.tex" shared="true"/></group>
      </files>)");
    ASSERT_THAT(project.build(), IsEmpty());

    std::vector<std::string> items;
    const pugi::xml_document list = project.readXml("start.xml");
    for (const auto& item : list.select_nodes("/files/group/item")) {
        std::string line = item.node().parent().attribute("id").value();
        for (const pugi::xml_attribute attribute : item.node().attributes()) {
            // A measured size depends on how the file was packed, so only the attribute's name is
            // kept. The 99 comes from the list and has to survive as it is: the line ends in
            // size=99, not in size.
            const bool isMeasured = std::string_view(attribute.name()) == "size" && attribute.as_int() != 99;
            line += std::string(" ") + attribute.name() + (isMeasured ? "" : std::string("=") + attribute.value());
        }
        items.push_back(line);
    }
    EXPECT_THAT(items, ElementsAre("main id=a.tex url=a.tex size", "main id=a.xml url=a.xml size",
                                   "main id=buyin.xml url=data/buyin.xml type=gamedata size=99",
                                   "later id=a.tex url=a.tex size shared=true"));
}

// The source has keys only at frames 2 and 4, but the result spells out each frame.
TEST(Pack, WritesClipsAsFramesOfObjects) {
    SmallProject project(pictures);
    project.write("fx.clips/burst.xml", R"(<clip frames="4" rate="60">
        <group x="100">
          <picture region="red" blend="add">
            <key frame="2" alpha="0.5"/>
            <key frame="4" x="10" scale="3" alpha="1"/>
          </picture>
        </group>
      </clip>)");
    ASSERT_THAT(project.build(), IsEmpty());

    const std::vector<ZipEntry> entries = readZip(FileBytes(project.read("fx.zip"))).value();
    // Stops here if the archive is empty, because the first entry is read next.
    ASSERT_EQ(entries.size(), 1u);
    EXPECT_EQ(entries[0].name, "burst.xml");
    // Frame 1 is empty, as it comes before the first key. Frame 3 lies halfway between the keys: x
    // is 5, to which the group adds 100, the scale is 2 and the alpha 0.75. In frame 4 the alpha
    // is 1 and is left out. The image sits at -4, -4 because the red picture of 8 x 8 is centred
    // on its point. A child's object number counts from 0 in the list of objects, so 1 means
    // burst_103.
    EXPECT_EQ(
        entries[0].content(),
        R"(<?xml version="1.0" encoding="utf-8"?><clipData version="1.4" frameRate="60"><objects>)"
        R"(<object name="burst_102" type="movie clip"><frames><frame><child object="1" name="burst_103"/></frame>)"
        R"(</frames><scenes><scene name="" numFrames="1"/></scenes></object>)"
        R"(<object name="burst_103" type="movie clip"><frames><frame/>)"
        R"(<frame><child object="2" name="burst_104"><position x="100" y="0"/><alpha>0.5</alpha></child></frame>)"
        R"(<frame><child object="2" name="burst_104"><transform a="2" b="0" c="0" d="2" tx="105" ty="0"/>)"
        R"(<alpha>0.75</alpha></child></frame>)"
        R"(<frame><child object="2" name="burst_104"><transform a="3" b="0" c="0" d="3" tx="110" ty="0"/></child>)"
        R"(</frame></frames><scenes><scene name="" numFrames="4"/></scenes></object>)"
        R"(<object name="burst_104" type="sprite"><children><child object="3"/></children></object>)"
        R"(<object name="burst_105" type="image"><position x="-4" y="-4"/>)"
        R"(<texture atlas="0" region="red" blend="add"/></object></objects></clipData>)");
}

// The letters are painted into the atlas as one region, and a description beside it tells where
// each letter is.
TEST(Pack, PaintsTheLettersOfABitmapFont) {
    const SmallProject project(
        {{"shared/paints.svg", svg("", "<linearGradient id='gold'><stop stop-color='#FFFF00'/></linearGradient>")},
         {"a.atlas/coins.font", "<font size='40' letters='8é' fill='gold' width='4'/>"}});
    ASSERT_THAT(project.build(), IsEmpty());

    const pugi::xml_document description = project.readXml("coins.xml");
    const pugi::xml_node font = description.child("font");
    EXPECT_STREQ(font.select_node("pages/page").node().attribute("file").value(), "coins.png");
    EXPECT_EQ(BitmapFont(project.read("coins.xml"), nullptr).size(), 40) << "the game reads it";
    const pugi::xml_node letter = font.child("chars").first_child();
    EXPECT_EQ(letter.attribute("id").as_int(), '8');
    // The é takes two bytes in the source, but has to become one letter with its Unicode number.
    EXPECT_EQ(letter.next_sibling().attribute("id").as_int(), 0xE9);
    EXPECT_GT(letter.attribute("xadvance").as_double(), 20);

    const pugi::xml_document atlas = project.readXml("a.xml");
    const pugi::xml_node region = atlas.select_node("//SubTexture[@name='coins']").node();
    const Pixels page = project.readAtlas("a.tex");
    int golden = 0;
    for (int i = 0; i < int(page.area()); ++i) {
        // Only pixels of the full colour count. Smoothed edges don't, so the test asks for a
        // minimum and not for an exact number.
        golden += colourAt(page, i % page.width, i / page.width) == Colour{255, 255, 0, 255};
    }
    EXPECT_GT(golden, 500);
    EXPECT_GT(region.attribute("width").as_int(), 60);
}

// The short words of a layout source become the nested positions that the game reads.
TEST(Pack, WritesLayoutsAsThePlacesOfTheGame) {
    SmallProject project(pictures);
    // The part takes the seat's number as a value and reckons its place from it: seat 2 stands at
    // x = 200.
    project.write("parts/seat.xml", R"(<part seat=""><place id="seat{seat}" x="{seat * 100}" y="5"/></part>)");
    project.write("table.layout", R"(<layout name="Common">
        <container id="top" x="1" y="2">
          <button id="ok" picture="red" down="green"><label width="8" colour="#FFFFFF">Yes</label></button>
          <repeat for="n" from="1" to="2"><insert part="seat" seat="{n}"/></repeat>
        </container>
      </layout>)");
    ASSERT_THAT(project.build(), IsEmpty());

    // The repeat and the inserted part leave no trace but the two seats. The colour #FFFFFF is
    // written as the decimal 16777215, and the label gets its id and its alignment without the
    // source giving them.
    EXPECT_EQ(project.read("table.xml"), R"(<?xml version="1.0"?>
<clipData>
 <objects>
  <position id="top" type="MovieClip" parent="" x="1" y="2">
   <position id="ok" type="Button" parent="top" samelabel="red" buttonDown="green">
    <position id="label" type="textField" parent="ok" width="8" color="16777215" align="center" text="Yes" />
   </position>
   <position id="seat1" type="image" parent="top" x="100" y="5" pass="true" />
   <position id="seat2" type="image" parent="top" x="200" y="5" pass="true" />
  </position>
 </objects>
 <UIPosition name="Common" />
</clipData>
)");
}

// The remark is dropped, and the English text goes into the column Default. A comma, a blank at
// the end or a line break puts a text in quotes. The \n in the German source is a backslash and a
// letter, which become a real line break in the table.
TEST(Pack, WritesTextsAsTheTableThatTheGameReads) {
    const SmallProject project(
        SmallProject::Sources{{"t.texts", "# Remark\n4\nen One, two\nko 셋\nfr \"Ici \"\nde A\\nB\nit Sì\n\n"}});
    ASSERT_THAT(project.build(), IsEmpty());

    // The first three bytes mark the file as UTF-8. Rows end with a carriage return and a line
    // feed, while the break inside the German text is a line feed alone.
    EXPECT_EQ(project.read("t.csv"),
              "\xEF\xBB\xBFKey,Default,ko,fr,de,it,,,,\r\n4,\"One, two\",셋,\"Ici \",\"A\nB\",Sì,,,,\r\n");
}

}  // namespace
}  // namespace marovell::pack
