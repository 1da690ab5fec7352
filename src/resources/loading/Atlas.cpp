#include "resources/loading/Atlas.h"

#include "display/Page.h"

namespace marovell {

double densityOf(const pugi::xml_node& description) {
    return description.attribute("scale").as_double(1);
}

std::vector<std::string> addAtlas(Textures& textures, const pugi::xml_node& description,
                                  const std::shared_ptr<Page>& page) {
    const double density = densityOf(description);
    page->density(density);
    std::vector<std::string> names;
    for (const pugi::xml_node region : description.children("SubTexture")) {
        const auto number = [&](const char* key, double otherwise = 0) {
            return region.attribute(key).as_double(otherwise);
        };
        const Rect place{number("x"), number("y"), number("width"), number("height")};
        names.emplace_back(region.attribute("name").value());
        textures.add(names.back(), std::make_shared<Texture>(page, place, Point{-number("frameX"), -number("frameY")},
                                                             number("frameWidth", place.width),
                                                             number("frameHeight", place.height), density));
    }
    return names;
}

}  // namespace marovell
