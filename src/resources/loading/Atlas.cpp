/*
 * Cuts an atlas' page into named textures, one for each region in the player's language or in
 * none, and returns the names, by which CAssetManager later removes them.
 */
#include "resources/loading/Atlas.h"

#include <sstream>

#include "core/CGlobalInfo.h"
#include "display/drawing/Page.h"

namespace marovell {

// "tile"; the left end and the middle of a bar; or x, y, width and height of the centre.
static Texture::Slices slicesOf(const std::string& text) {
    if (text.empty() || text == "tile") return {.isTile = !text.empty()};
    Rect centre;
    std::istringstream numbers(text);
    if (numbers >> centre.x >> centre.y >> centre.width >> centre.height) return {centre};
    // Fewer than four numbers could be read: "10 20" stops at the width, and the two that were
    // read become x 10 and width 20 of a bar.
    return {{.x = centre.x, .width = centre.y}};
}

std::vector<std::string> addAtlas(Textures& textures, const pugi::xml_node& description,
                                  const std::shared_ptr<Page>& page) {
    const double density = description.attribute("scale").as_double(1);
    page->density(density);
    std::vector<std::string> names;
    for (const pugi::xml_node region : description.children("SubTexture")) {
        const pugi::xml_attribute language = region.attribute("language");
        if (language && language.value() != CGlobalInfo::getInstance().gs_strCurrentLocale()) continue;
        const auto number = [&](const char* key, double otherwise = 0) {
            return region.attribute(key).as_double(otherwise);
        };
        const Rect place{number("x"), number("y"), number("width"), number("height")};
        // A name is listed twice when a region of the player's language replaces another.
        names.emplace_back(region.attribute("name").value());
        // The offset turns its sign, so a frameX of -5 becomes 5. Without a frame the region's own
        // width and height serve as the size.
        const auto texture =
            std::make_shared<Texture>(page, place, Point{-number("frameX"), -number("frameY")},
                                      number("frameWidth", place.width), number("frameHeight", place.height), density);
        texture->slices(slicesOf(region.attribute("slices").value()));
        textures.add(names.back(), texture);
    }
    return names;
}

}  // namespace marovell
