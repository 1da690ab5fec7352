/*
 * Turns a folder of drawings into one texture and the XML that names its regions. Reading fills
 * the list of drawings, and asking for products gives one drawing step for each of them and a
 * finish that packs what the steps drew. Drawings and pictures are parallel lists, so an index
 * means the same picture in both. Reading has to come before products, and the steps before the
 * finish, since packing takes the pixels from where the steps left them and then clears them.
 */
#include "pack/picture/AtlasSource.h"

#include <algorithm>
#include <set>

#include "display/drawing/TiledPicture.h"
#include "pack/Cache.h"
#include "pack/Problem.h"
#include "pack/picture/AtlasPage.h"
#include "pack/picture/LetterSheet.h"
#include "platform/reader/Picture.h"

namespace marovell::pack {

namespace {

constexpr int longestSide = 4096;
constexpr int wideBorder = 8;  // keeps regions apart on a page that has all levels

// Callers pass a picture out of the same list, so one is found, at its own index at the latest.
// The width is compared too, because bytes alone can't tell a 2 by 8 picture of one colour from a
// 4 by 4 one.
std::size_t firstLike(const Pixels& picture, const std::vector<Pixels>& pictures) {
    const auto isAlike = [&](const Pixels& other) {
        return other.width == picture.width && other.bytes == picture.bytes;
    };
    return std::size_t(std::ranges::find_if(pictures, isAlike) - pictures.begin());
}

}  // namespace

const std::string& AtlasSource::format() {
    // Worked out once per run. The digest of the sample goes into each atlas's key, so a writer
    // that gives other bytes for it also gives other keys.
    static const std::string known = [] {
        constexpr int side = 2 * TileGrid::inner;
        Pixels sample(side, side);
        for (std::size_t i = 0; i < sample.bytes.size(); ++i) sample.bytes[i] = std::uint8_t(i % 251);
        return digest(TiledPicture::write(sample, TileGrid::mostLevels));
    }();
    return known;
}

void AtlasSource::expectWholeLights() const {
    for (std::size_t i = 0; i < m_drawings.size(); ++i) {
        const Drawing& drawing = m_drawings[i];
        if (!drawing.language.empty() || !drawing.slices.empty()) continue;
        for (const std::string& side : sidesCutOff(m_pictures[i], m_scale)) {
            // A search in the text, so open="top bottom" excuses both sides.
            if (drawing.open.find(side) != std::string::npos) continue;
            throw Problem(m_name, drawing.name + " cuts a light off at its " + side +
                                      ": give that more room, or say open=\"" + side + "\"");
        }
    }
}

void AtlasSource::read(Workshop& workshop) {
    // The set sorts the files, as a directory is listed in no certain order. The order of the
    // drawings goes into the key and the XML.
    const std::set<Path> files(std::filesystem::directory_iterator(m_file), {});
    for (const Path& file : files) {
        const std::string name = m_name + "/" + file.filename().string();
        if (file.extension() == ".font") {
            LetterSheet letters = readLetterSheet(file, name, workshop.definitions);
            // The description goes beside the atlas: "ui/home" gives "ui/", and a target without a
            // slash gives nothing, since npos + 1 is 0. The drawing is moved away only after its
            // name was used here.
            m_fonts.push_back({m_target.substr(0, m_target.rfind('/') + 1) + letters.drawing.name + ".xml",
                               std::move(letters.description)});
            add(std::move(letters.drawing), workshop, name);
            continue;
        }
        if (file.filename() == "atlas.xml") {
            const pugi::xml_document options = parseXml(readFile(file), name);
            m_scale = options.document_element().attribute("scale").as_int(m_scale);
            if (options.document_element().attribute("format").value() == std::string_view("png")) m_extension = ".png";
            m_shrinks = options.document_element().attribute("shrinks").as_bool();
            continue;
        }
        for (Drawing& drawing : readDrawings(file, name, workshop)) {
            add(std::move(drawing), workshop, name);
        }
    }
    if (m_drawings.empty()) throw Problem(m_name, "holds no picture");
}

void AtlasSource::add(Drawing drawing, Workshop& workshop, const std::string& name) {
    workshop.regions.add(drawing.name, drawing.size, name);
    // Made before the drawing is moved into the list, and put right behind it.
    std::vector<Drawing> translations = workshop.wording.translations(drawing, name, workshop.cache);
    m_drawings.push_back(std::move(drawing));
    std::ranges::move(translations, std::back_inserter(m_drawings));
}

std::vector<Product> AtlasSource::products(const Workshop& workshop) {
    Product atlas{.files = {m_target + m_extension, m_target + ".xml"}, .finish = [this] { return pack(); }};
    atlas.key = format() + std::to_string(m_scale) + m_extension + (m_shrinks ? " shrinks " : " ");
    // Gives each step a slot of its own to fill, so the steps need no order among themselves.
    m_pictures.resize(m_drawings.size());
    for (std::size_t i = 0; i < m_drawings.size(); ++i) {
        atlas.key += m_drawings[i].name + m_drawings[i].language + m_drawings[i].svg + m_drawings[i].slices;
        atlas.steps.push_back([this, i, &workshop] { m_pictures[i] = m_drawings[i].draw(m_scale, workshop.cache); });
    }
    std::vector<Product> products = {std::move(atlas)};
    for (const File& font : m_fonts) {
        // The description serves as its own key, and there is nothing to draw.
        products.push_back({font.content, {font.name}, {}, [font] { return std::vector{font}; }});
    }
    return products;
}

std::vector<Item> AtlasSource::items() const {
    std::vector<Item> items = {{id() + m_extension, m_target + m_extension}, {id() + ".xml", m_target + ".xml"}};
    for (const File& font : m_fonts) items.push_back({font.name.substr(font.name.rfind('/') + 1), font.name});
    return items;
}

std::vector<File> AtlasSource::pack() {
    expectWholeLights();
    std::vector<Box> parts, places;
    std::vector<std::size_t> placeOf;  // pictures that look the same, as in two languages, share one
    for (const Pixels& picture : m_pictures) {
        const std::size_t i = parts.size(), same = firstLike(picture, m_pictures);
        parts.push_back(visiblePart(picture, m_shrinks ? wideBorder : m_scale));
        // For pictures A, B, A this gives 0, 1, 0 and only two places. A new picture's place is
        // the next free index, so this has to run before the place is added.
        placeOf.push_back(same < i ? placeOf[same] : places.size());
        if (same == i) places.push_back(parts[i]);
    }
    // Places start as copies of the visible parts and are then arranged on the page, while the
    // parts still tell where each lies in its own picture. Both are needed for pasting and for the
    // frame.
    const Box size = arrange(places, longestSide);
    if (size.width == 0) throw Problem(m_name, "is too large for one texture: make two of it");

    Pixels page(size.width, size.height);
    pugi::xml_document document;
    pugi::xml_node atlas = document.append_child("TextureAtlas");
    atlas.append_attribute("imagePath") = (id() + m_extension).c_str();
    atlas.append_attribute("scale") = m_scale;
    for (std::size_t i = 0; i < m_pictures.size(); ++i) {
        const Pixels& picture = m_pictures[i];
        const Box& place = places[placeOf[i]];
        paste(page, place, picture, parts[i]);
        pugi::xml_node region = atlas.append_child("SubTexture");
        region.append_attribute("name") = m_drawings[i].name.c_str();
        region.append_attribute("x") = place.x;
        region.append_attribute("y") = place.y;
        region.append_attribute("width") = place.width;
        region.append_attribute("height") = place.height;
        region.append_attribute("frameX") = -parts[i].x;
        region.append_attribute("frameY") = -parts[i].y;
        region.append_attribute("frameWidth") = picture.width;
        region.append_attribute("frameHeight") = picture.height;
        if (!m_drawings[i].language.empty()) region.append_attribute("language") = m_drawings[i].language.c_str();
        if (!m_drawings[i].slices.empty()) region.append_attribute("slices") = m_drawings[i].slices.c_str();
    }
    m_pictures.clear();
    // Pictures that shrink get the most levels, others of more than a pixel to the unit get those
    // for windows, and the rest only one. A PNG is written without any of this.
    const int levels = m_shrinks ? TileGrid::mostLevels : m_scale > 1 ? TileGrid::levelsForWindows : 1;
    std::string picture = m_extension == ".png" ? writePng(page) : TiledPicture::write(page, levels);
    return {{m_target + m_extension, std::move(picture)}, {m_target + ".xml", writeXml(document)}};
}

}  // namespace marovell::pack
