/*
 * Builds small projects that have one mistake each, and checks that the build answers with a
 * single line that names it. A case carries its sources as pairs of path and content, together
 * with a piece of the line that is expected. The test itself is the same for all cases, so a new
 * mistake needs only a new entry in the list at the end. The helpers before it write the parts of
 * a source that are sound, so that the mistake stands out in the entry.
 */
#include <gmock/gmock.h>

#include "pack/SmallProject.h"

namespace marovell::pack {
namespace {

// One case. The sources should be right in everything but the one point, since a second problem
// would add a line and fail the test.
struct Broken {
    std::string what;
    SmallProject::Sources sources;
    // Only a part of the line, so a case can leave out what doesn't matter to it, such as the path
    // in front or the rest of the sentence.
    std::string problem;
};

// GoogleTest finds this by the type of its argument, so it has to stay in the namespace of Broken.
// Without it a failed case would be shown as the raw bytes of the struct.
void PrintTo(const Broken& broken, std::ostream* out) {
    *out << broken.what;
}

class BrokenSources : public testing::TestWithParam<Broken> {};

// For cases where the picture itself is not the point: it has a size, and it has no id, words or
// named colour that could cause a problem of their own.
const std::string square = svg(R"(width="4" height="4")", R"(<rect width="4" height="4"/>)");

// The 20 frames are a number that cases rely on: scenes of 12 and 7 frames make 19, one too few.
std::string clip(const std::string& content) {
    return "<clip frames=\"20\">" + content + "</clip>";
}

// The one item exists and is loaded by the group, so nothing but the attributes of the group can
// be wrong. They go into the tag as they are given, quotes included, because their order matters
// too: the id has to come first.
SmallProject::Sources listWith(const std::string& groupAttributes) {
    return {{"x.xml", "<x/>"}, {"l.list", "<f><group " + groupAttributes + "><item url='x.xml'/></group></f>"}};
}

TEST_P(BrokenSources, GiveOneClearLine) {
    SmallProject project(GetParam().sources);

    // ElementsAre with a single matcher wants exactly one line. A build that finds nothing fails
    // here, and so does one that reports further problems which only follow from the first.
    EXPECT_THAT(project.build(), testing::ElementsAre(testing::HasSubstr(GetParam().problem)));
}

INSTANTIATE_TEST_SUITE_P(
    All, BrokenSources,
    testing::Values(
        Broken{"underscore in a file's name",
               {{"files/a_b.xml", "<x/>"}, {"files/l.list", "<f><group id='g'><item url='a_b.xml'/></group></f>"}},
               "files/l.list: the group g has files/a_b.xml: no \"_\""},
        Broken{"second point in a folder's name",
               {{"files/a.b/c.xml", "<x/>"}, {"files/l.list", "<f><group id='g'><item url='a.b/c.xml'/></group></f>"}},
               "files/a.b: is no kind of source"},
        Broken{"same id twice",
               {{"files/a/x.xml", "<x/>"},
                {"files/b/x.xml", "<x/>"},
                {"files/l.list", "<f><group id='g'><item url='a/x.xml'/><item url='b/x.xml'/></group></f>"}},
               "the group g has an item x.xml, which exists already"},
        Broken{"same id in two lists",
               {{"a/x.xml", "<x/>"},
                {"b/x.xml", "<x/>"},
                {"first.list", "<f><group id='g' base='/'><item url='a/x.xml'/></group></f>"},
                {"b/l.list", "<f><group id='g'><item url='x.xml'/></group></f>"}},
               "the group g has an item x.xml, which exists already"},
        Broken{
            "two sounds for one file", {{"a.sounds", "fx_1_2\n chip\nfx_12\n coin\n"}}, "a.sounds: makes a/fx12.mp3"},
        Broken{"cut of what the board lacks",
               {{"boards/b.svg", square}, {"a.atlas/a.cuts", "<cuts><cut board='b' id='x'/></cuts>"}},
               "a.atlas/a.cuts: cuts #x, which the board b doesn't have"},
        Broken{"cut of children that were counted before there were others",
               {{"boards/b.svg", svg("", "<g id='x'><path/><path/></g>")},
                {"a.atlas/a.cuts", "<cuts><cut board='b' id='x' children='1 2-3 of 3'/></cuts>"}},
               "a.atlas/a.cuts: cuts the children 1 2-3 of 3, but there are 2"},
        Broken{"text that the table lacks",
               {{"a.layout", "<layout><text id='t' key='77'/></layout>"}},
               "a.layout: there is no text 77"},
        Broken{"empty group", {{"l.list", "<f><group id='g'/></f>"}}, "the group g is empty"},
        Broken{"group without its id first", listWith("load='true' id='g'"), "the group g needs its id first"},
        Broken{"child group that is missing", listWith("id='g' childloadgroup='g,h'"),
               "loads \"h\", which is no group"},
        Broken{"blank between child groups", listWith("id='g' childloadgroup='g, g'"),
               "loads \" g\", which is no group"},
        Broken{"missing file",
               {{"l.list", "<f><group id='g'><item url='x.xml'/></group></f>"}},
               "x.xml, which is missing"},
        Broken{"file that nobody loads", {{"files/x.xml", "<x/>"}}, "files/x.xml: no group loads it"},
        Broken{"game data without its id first",
               {{"x.xml", "<variables><group load='1' id='g'/></variables>"}},
               "x.xml: id has to be the first attribute"},
        Broken{"language file without its id first",
               {{"x.xml", "<dialog lang='eng' id='dialog'/>"}},
               "x.xml: id has to be the first attribute of <dialog>"},
        Broken{"bitmap font that isn't named .xml", {{"x.fnt", "<font/>"}}, "x.fnt: is no kind of source"},
        Broken{"compressed picture", {{"x.atf", ""}}, "x.atf: is no kind of source"},
        Broken{"XML that is none", {{"x.xml", "<x>\n<y>\n</x>"}}, "x.xml:3: "},
        Broken{"same region in two atlases",
               {{"a.atlas/r.svg", square}, {"b.atlas/r.svg", square}},
               "b.atlas/r.svg: there is a region r in a.atlas/r.svg already"},
        Broken{"same clip in two bundles",
               {{"a.clips/x.xml", clip("")}, {"b.clips/x.xml", clip("")}},
               "b.clips/x.xml: there is a clip x in a.clips/x.xml already"},
        Broken{"picture without a size", {{"a.atlas/r.svg", svg("", "")}}, "a.atlas/r.svg: has no width and height"},
        Broken{"word without a translation",
               {{"a.atlas/r.svg", svg("width='4' height='4'", "<text>5K</text><text>WIN</text>")}},
               "a.atlas/r.svg: says \"WIN\", which wording.xml lacks"},
        Broken{"unknown colour",
               {{"a.atlas/r.svg", svg("width='4' height='4'", "<rect fill='url(#brass)'/>")}},
               "a.atlas/r.svg: uses #brass"},
        Broken{"value that nobody gave",
               {{"a.atlas/r.svg", svg("width='4' height='4'", "<rect width='{size}'/>")}},
               "can't reckon {size}"},
        Broken{"value that a part doesn't know",
               {{"parts/p.xml", "<part size=''/>"},
                {"a.atlas/r.svg", svg("width='4' height='4'", "<insert part='p' colour='red'/>")}},
               "the part p has no value \"colour\""},
        Broken{"picture too large for a texture",
               {{"a.atlas/r.svg", svg("width='3000' height='1'", "<rect width='3000' height='1'/>")}},
               "a.atlas: is too large"},
        Broken{"clip with a missing region",
               {{"c.clips/x.xml", clip("<picture region='r'/>")}},
               "c.clips/x.xml: shows r, which no atlas has"},
        Broken{"scenes that don't add up",
               {{"c.clips/x.xml", clip("<scene frames='12'/><scene frames='7'/>")}},
               "c.clips/x.xml: has 20 frames, but its scenes 19"},
        Broken{"clip inside that would end the whole", {{"c.clips/x.xml", clip("<clip frames='15'/>")}}, "too long"},
        Broken{"layout with a missing region",
               {{"x.layout", "<layout><button id='ok' picture='r'/></layout>"}},
               "x.layout: ok shows r, which no atlas has"},
        Broken{"unknown kind of source", {{"a.sound", ""}}, "a.sound: is no kind of source"},
        Broken{"unknown instrument", {{"a.sounds", "x\n drum at 1\n"}}, "a.sounds: x: there is no instrument drum"},
        Broken{"recipe without a number", {{"a.sounds", "x\n bell C4 at\n"}}, "a.sounds: x: \"bell C4 at\": at needs"},
        Broken{"bar that is too short",
               {{"a.song", "part A\nride : x x x x\nkick : x . x\nplay A"}},
               "a.song: kick plays 3 cells, which don't fit into the 4 of A"},
        Broken{"light cut off by its picture",
               {{"a.atlas/glow.svg", svg("width='100' height='80'",
                                         "<radialGradient id='g'><stop stop-color='#FFFFFF'/>"
                                         "<stop offset='1' stop-color='#FFFFFF' stop-opacity='0'/></radialGradient>"
                                         "<circle cx='50' cy='20' r='40' fill='url(#g)'/>")}},
               "a.atlas: glow cuts a light off at its top"},
        Broken{"French without its blank",
               {{"t.texts", "7\nen Hello!\nko !\nfr Salut!\nde Hallo!\nit Ciao!\n"}},
               "t.texts: text 7 lacks a blank before a mark in fr"},
        Broken{"text that lacks a language", {{"t.texts", "7\nen Hello\n"}}, "t.texts: text 7 lacks ko"},
        Broken{"text with another placeholder",
               {{"t.texts", "7\nen #MONEY#\nko #MONEY#\nfr #MONEY#\nde MONEY\nit #MONEY#\n"}},
               "text 7 has other placeholders in de"}));

}  // namespace
}  // namespace marovell::pack
