/*
 * Fills a stage with one of four scenes and moves it on frame by frame. A builder chosen by name
 * draws courses from one random sequence, makes pictures from a shared atlas page or labels, and
 * hands them to fly or put, which place them and remember those that move. Each step then advances
 * the remembered courses, copies them to their nodes and rewrites the counters. The picture
 * depends on the order and number of the random draws, so one draw more or less changes everything
 * after it.
 */
#include "bench/display/Scene.h"

#include <fstream>
#include <iterator>
#include <numbers>

#include "display/Image.h"
#include "display/drawing/Page.h"
#include "display/text/Fonts.h"

namespace marovell::bench {

constexpr float stageWidth = 1334, stageHeight = 750;

// Asks the given function for the colour of each pixel, three integers that must fit in a byte,
// and makes the page opaque.
template <class Color>
static std::shared_ptr<Page> page(int width, int height, Color color) {
    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const auto [red, green, blue] = color(x, y);
            const std::uint8_t bytes[] = {std::uint8_t(red), std::uint8_t(green), std::uint8_t(blue), 255};
            std::copy(std::begin(bytes), std::end(bytes), pixels.at(x, y));
        }
    }
    return std::make_shared<Page>(std::move(pixels));
}

static void addFont() {
    std::ifstream file(MAROVELL_FONTS "/dejavu/DejaVuSans.ttf", std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    Fonts::getInstance().add("dejavu", FileBytes(bytes));
}

static std::shared_ptr<TextField> label(const std::string& text, double size) {
    auto made = std::make_shared<TextField>(0, 0, text, "dejavu", size, white);
    made->autoSize(AutoSize::both);
    return made;
}

// The atlas is ready before any builder cuts pictures from it, and the font before any label is
// made in it. A name that matches none of the four leaves the stage as it was.
Scene::Scene(const std::string& name, Container& stage)
    : m_stage(stage),
      m_atlas(page(1024, 1024, [](int x, int y) { return std::array{x / 4, y / 4, (x ^ y) % 16 * 16}; })) {
    addFont();
    if (name == "sprites") sprites();
    if (name == "tree") tree();
    if (name == "table") table();
    if (name == "counters") counters();
}

void Scene::sprites() {
    for (int i = 0; i < 5000; ++i) {
        Course flight = course();
        // These pictures fly and turn but keep their size, so step skips their scale.
        flight.stepScale = 0;
        fly(image(i % 64, 48, 48), flight);
    }
}

void Scene::tree() {
    for (int i = 0; i < 1000; ++i) {
        const auto group = std::make_shared<Container>();
        fly(group, course());
        // Group i takes the picture numbers 5i to 5i + 4. The children get fixed places around the
        // group's origin, from -48 to 48, and aren't movers themselves: they are carried along by
        // the group.
        for (int k = 5 * i; k < 5 * i + 5; ++k) {
            const auto child = image(k % 64, 48, 48);
            child->x(random(97) - 48);
            child->y(random(97) - 48);
            child->rotation(random(360) * std::numbers::pi / 180);
            child->alpha((77 + random(179)) / 255.0);
            group->add(child);
        }
    }
}

void Scene::table() {
    m_stage.add(std::make_shared<Image>(std::make_shared<Texture>(
        page(int(stageWidth), int(stageHeight), [](int x, int y) { return std::array{x / 8, 64 + y / 8, 32}; }))));
    for (int i = 0; i < 60; ++i) fly(image(i, 90, 126), pieceCourse(i));
    for (int i = 0; i < 400; ++i) fly(image(i % 64, 24, 22), pieceCourse(i));
    for (int i = 0; i < 80; ++i) {
        Course place = pieceCourse(i);
        // The course is drawn first and its place overwritten, which makes a grid of 8 columns and
        // 10 rows. Label 13 is at x 830, y 75.
        place.x = float(i % 8 * 166);
        place.y = float(i / 8 * 75);
        std::string letters(std::size_t(8 + random(7)), ' ');
        // The letters are drawn even for a label that will show digits, so the random sequence
        // doesn't depend on which labels count.
        for (char& letter : letters) letter = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"[random(36)];
        const bool counts = i % 8 == 0;
        const auto text = label(counts ? digits(i) : letters, 18);
        put(text, place);
        if (counts) m_counters.push_back({i, text});
    }
    for (int i = 0; i < 12; ++i) {
        Course place = pieceCourse(i);
        place.alpha = 128 / 255.F;
        // Seven places and not eight: in the last column a picture 200 wide would begin at 896 and
        // end at 1096, beyond the page's 1024.
        fly(image(i % 7, 200, 100), place);
    }
}

void Scene::counters() {
    for (int i = 0; i < 200; ++i) {
        const auto text = label(digits(i), 24);
        // The steps are all 0, so put doesn't make a mover of it; only the text changes.
        put(text, {float(i % 8 * 166), float(i / 8 * 30), 0, 1, 1, 0, 0, 0, 0});
        m_counters.push_back({i, text});
    }
}

// Gives 0 to end - 1; end must be positive. The seed wraps at 32 bits, and its upper half is used.
// From seed 1 the next seed is 1015568748, its upper half 15496, and random(1334) gives 822.
int Scene::random(int end) {
    m_seed = 1664525 * m_seed + 1013904223;
    return int((m_seed >> 16) % unsigned(end));
}

// Gives -16 to -1 or 1 to 16 but never 0, because fly and put take a stepX of 0 for something that
// stands still.
float Scene::randomStep() {
    const int step = random(32);
    return float(step < 16 ? step - 16 : step - 15);
}

Scene::Course Scene::course() {
    Course made;
    made.x = float(random(int(stageWidth)));
    made.y = float(random(int(stageHeight)));
    made.angle = float(random(360));
    // From 77/256 to 1, the same range in which Course::step keeps the scale.
    made.scale = float(77 + random(180)) / 256;
    made.alpha = float(77 + random(179)) / 255;
    made.stepX = randomStep() / 8;
    made.stepY = randomStep() / 8;
    made.stepAngle = randomStep() / 4;
    made.stepScale = randomStep() / 1024;
    return made;
}

// Of the pieces on the table only every tenth moves; the others stand upright.
Scene::Course Scene::pieceCourse(int piece) {
    // A whole course is drawn even for a piece that stands, so each piece uses up the same count
    // of random numbers.
    Course made = course();
    made.scale = made.alpha = 1;
    made.stepScale = 0;
    if (piece % 10 != 0) made.angle = made.stepX = made.stepY = made.stepAngle = 0;
    return made;
}

// The atlas has 8 cells of 128 in a row: index 10 begins at x 256, y 128. Textures are shared by
// index and width; the height isn't in the key, so pictures of one width must have one height.
std::shared_ptr<Node> Scene::image(int index, int width, int height) {
    const Rect region{128.0 * (index % 8), 128.0 * (index / 8), double(width), double(height)};
    TexturePtr& texture = m_textures[{index, width}];
    if (!texture) texture = std::make_shared<Texture>(m_atlas, region, Point{}, width, height);
    auto made = std::make_shared<Image>(texture);
    // With the pivot in the middle, a picture turns and grows about its centre, and its x and y
    // are those of the centre.
    made->pivotX(width / 2.0);
    made->pivotY(height / 2.0);
    return made;
}

static double radians(float degrees) {
    return degrees * (std::numbers::pi / 180);
}

void Scene::fly(std::shared_ptr<Node> node, const Course& course) {
    node->x(course.x);
    node->y(course.y);
    node->rotation(radians(course.angle));
    node->scaleX(course.scale);
    node->scaleY(course.scale);
    node->alpha(course.alpha);
    // Comes before the move below, which leaves node empty.
    m_stage.add(node);
    if (course.stepX != 0) m_movers.push_back({course, std::move(node), true});
}

// Takes only the place and the steps from the course: a text keeps its own angle, scale and alpha,
// and step doesn't turn it.
void Scene::put(std::shared_ptr<TextField> text, const Course& course) {
    text->x(course.x);
    text->y(course.y);
    m_stage.add(text);
    if (course.stepX != 0) m_movers.push_back({course, std::move(text), false});
}

// Writes the last ten digits of the value from the back, with zeros in front. Number 1 shows
// 0123456789 at frame 0 and 1111111110 at frame 1.
std::string Scene::digits(int number) const {
    std::string text(10, '0');
    std::uint64_t value = std::uint64_t(number) * 123456789 + m_frame * 987654321;
    for (auto digit = text.rbegin(); digit != text.rend(); ++digit, value /= 10) *digit = char('0' + value % 10);
    return text;
}

void Scene::Course::step() {
    // Adds or takes away the span once, which is enough because a step is far smaller than it: x
    // 1333.5 with a step of 2 comes in again at 1.5.
    const auto wrapped = [](float value, float end) {
        return value < 0 ? value + end : value >= end ? value - end : value;
    };
    x = wrapped(x + stepX, stageWidth);
    y = wrapped(y + stepY, stageHeight);
    angle = wrapped(angle + stepAngle, 360);
    scale += stepScale;
    if (scale < 77 / 256.F || scale > 1) {
        // Turns round and takes the step back, so the scale never stays outside its range: from 1
        // a step of 1/64 leads back to 1.
        stepScale = -stepScale;
        scale += stepScale;
    }
}

void Scene::step() {
    ++m_frame;
    for (auto& [course, node, turns] : m_movers) {
        course.step();
        node->x(course.x);
        node->y(course.y);
        if (turns) node->rotation(radians(course.angle));
        if (course.stepScale == 0) continue;
        node->scaleX(course.scale);
        node->scaleY(course.scale);
    }
    for (const Counter& counter : m_counters) counter.text->text(digits(counter.number));
}

}  // namespace marovell::bench
