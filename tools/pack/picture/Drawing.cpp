/*
 * Reads picture files into drawings and renders those to pixels. A source goes through the
 * templates, once for each variant, then gets its cuts and at last its shared definitions, so the
 * text that results can be drawn alone. Rendering goes through librsvg onto a Cairo surface, whose
 * pixels are reordered; the cached way in only draws when the bytes aren't there or don't fit.
 */
#include "pack/picture/Drawing.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <cstring>
#include <memory>

#include "pack/Problem.h"
#include "pack/Source.h"
#include "pack/picture/Cuts.h"

// The leak checker asks for these: the library that finds fonts keeps what it made until the program ends, which nobody
// needs to be told.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

namespace marovell::pack {

namespace {

using Canvas = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;
using Brush = std::unique_ptr<cairo_t, void (*)(cairo_t*)>;
using Picture = std::unique_ptr<RsvgHandle, void (*)(void*)>;

// Cairo keeps a pixel as one number: alpha, red, green, blue from the highest byte down.
Pixels pixelsOf(cairo_surface_t* canvas) {
    // Cairo may still hold back drawing, and asks for this before its memory is read.
    cairo_surface_flush(canvas);
    Pixels pixels(cairo_image_surface_get_width(canvas), cairo_image_surface_get_height(canvas));
    const unsigned char* const data = cairo_image_surface_get_data(canvas);
    const auto stride = std::size_t(cairo_image_surface_get_stride(canvas));
    for (int y = 0; y < pixels.height; ++y) {
        // Rows are found by stride, as Cairo may make them longer than their pixels.
        const auto* row = reinterpret_cast<const std::uint32_t*>(data + std::size_t(y) * stride);
        std::uint8_t* to = pixels.at(0, y);
        for (int x = 0; x < pixels.width; ++x) {
            // Gives red, green, blue, alpha: 0x80402010 becomes 40 20 10 80. Shifting the number
            // works in either byte order. Colours stay multiplied by alpha, as Cairo keeps them.
            for (const int shift : {16, 8, 0, 24}) *to++ = std::uint8_t(row[x] >> shift);
        }
    }
    return pixels;
}

Drawing writeOut(const pugi::xml_document& source, const Values& values, const std::string& region,
                 const std::string& name, Workshop& workshop) {
    pugi::xml_document full;
    workshop.templates.writeOut(source, full, values, name);
    pugi::xml_node picture = full.document_element();
    while (picture.remove_child("variant")) continue;
    // Read only after the templates, since a variant's values may have set them.
    const Size size{picture.attribute("width").as_double(), picture.attribute("height").as_double()};
    if (size.width <= 0 || size.height <= 0) throw Problem(name, "has no width and height");
    workshop.boards.fillIn(picture, name);
    // Comes after the cuts, so that what they brought is looked through as well.
    workshop.definitions.complete(picture, name);
    return {region,
            size,
            writeXml(full, false),
            picture.attribute("slices").value(),
            "",
            picture.attribute("open").value()};
}

}  // namespace

std::vector<Drawing> readDrawings(const Path& file, const std::string& name, Workshop& workshop) {
    if (file.extension() == ".cuts") return readCuts(file, name, workshop);
    if (file.extension() != ".svg") throw Problem(name, "is no picture");
    const pugi::xml_document source = parseXml(readFile(file), name);
    std::vector<Drawing> drawings;
    for (const pugi::xml_node variant : source.document_element().children("variant")) {
        // All attributes of a variant are values for the templates; its name also becomes that of
        // the region.
        Values values;
        for (const pugi::xml_attribute attribute : variant.attributes()) values[attribute.name()] = attribute.value();
        drawings.push_back(writeOut(source, values, values["name"], name, workshop));
    }
    if (drawings.empty()) drawings.push_back(writeOut(source, {}, file.stem(), name, workshop));
    return drawings;
}

Pixels Drawing::draw(double scale) const {
    GError* error = nullptr;
    const auto* data = reinterpret_cast<const guint8*>(svg.data());
    const Picture picture(rsvg_handle_new_from_data(data, svg.size(), &error), g_object_unref);
    // Rounded up so that no edge is lost, while the place below keeps the exact size: 45.3 units
    // at scale 2 are drawn 90.6 wide on 91 pixels, not stretched.
    const double width = std::ceil(size.width * scale), height = std::ceil(size.height * scale);
    const Canvas canvas(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width), int(height)),
                        cairo_surface_destroy);
    const Brush brush(cairo_create(canvas.get()), cairo_destroy);
    const RsvgRectangle place{0, 0, size.width * scale, size.height * scale};
    if (!picture || !rsvg_handle_render_document(picture.get(), brush.get(), &place, &error)) {
        const std::string reason = error ? error->message : "can't be drawn";
        // The message was copied above, so the error can be freed before the throw leaves.
        g_clear_error(&error);
        throw Problem(name, reason);
    }
    return pixelsOf(canvas.get());
}

Pixels Drawing::draw(double scale, const Cache& cache) const {
    // The key names all that the pixels depend on here, with the library's version, as another one
    // may draw differently.
    const std::string bytes = cache.findOrMake("pixels " LIBRSVG_VERSION " " + numberText(scale) + svg, [&] {
        const Pixels drawn = draw(scale);
        return std::string(reinterpret_cast<const char*>(drawn.bytes.data()), drawn.bytes.size());
    });
    Pixels pixels(int(std::ceil(size.width * scale)), int(std::ceil(size.height * scale)));
    // The cache keeps bare bytes without width or height. When their number doesn't fit the size
    // worked out here, the picture is drawn afresh.
    if (bytes.size() != pixels.bytes.size()) return draw(scale);
    std::memcpy(pixels.bytes.data(), bytes.data(), bytes.size());
    return pixels;
}

}  // namespace marovell::pack
