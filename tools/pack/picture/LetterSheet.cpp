/*
 * Makes a bitmap font out of a short description: an SVG sheet with a cell for each letter, and
 * the XML that tells where the cells are and how to set them. The sheet begins both documents when
 * it is made, and each added letter goes into both from the same position, so they can't drift
 * apart. Finishing writes the total size, which is known only after the last letter, and fetches
 * the shared gradient. Widths and heights come from a ruler that asks Cairo for the bold face, the
 * same that the sheet names.
 */
#include "pack/picture/LetterSheet.h"

#include <cairo.h>

#include <cmath>
#include <memory>

#include "base/Utf8.h"
#include "pack/Problem.h"

namespace marovell::pack {

namespace {

const char* const face = "NanumGothic";

// How wide letters are and how high lines.
class Ruler {
public:
    // The canvas is a single pixel because nothing is drawn on it; Cairo just needs one to measure
    // with.
    explicit Ruler(double size)
        : m_canvas(cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1), cairo_surface_destroy),
          m_brush(cairo_create(m_canvas.get()), cairo_destroy) {
        cairo_select_font_face(m_brush.get(), face, CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        constexpr double fine = 16;  // unrounded by hints
        // The font is set 16 times as large in units 16 times as small, so all that Cairo reports
        // has to be divided by 16 again.
        cairo_scale(m_brush.get(), 1 / fine, 1 / fine);
        cairo_set_font_size(m_brush.get(), size * fine);
        m_fine = fine;
        cairo_font_extents(m_brush.get(), &line);
        for (double* part : {&line.ascent, &line.descent, &line.height}) *part /= fine;
    }

    double advance(const std::string& letter) const { return measure(letter).x_advance / m_fine; }
    // The bearing points from the baseline to the top and is negative upwards, hence the sign.
    double capital() const { return -measure("H").y_bearing / m_fine; }

    // Ascent, descent and height are already divided; the other fields aren't.
    cairo_font_extents_t line;

private:
    cairo_text_extents_t measure(const std::string& text) const {
        cairo_text_extents_t extents;
        cairo_text_extents(m_brush.get(), text.c_str(), &extents);
        return extents;
    }

    std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> m_canvas;
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> m_brush;
    double m_fine;
};

unsigned codeOf(std::string_view letter) {
    std::size_t begin = 0;
    return nextLetter(letter, begin);
}

// Draws letter after letter into cells, and describes them.
class Sheet {
public:
    // The members are made in the order of their declaration, and the later ones are worked out
    // from the earlier: the ruler needs the size, the margin the drop, and the cell's height both
    // ruler and margin. Keep that order.
    Sheet(const pugi::xml_node& font, std::string id)
        : m_id(std::move(id)),
          m_size(font.attribute("size").as_double()),
          m_outline(font.attribute("outline").as_string("#1D0B33")),
          m_outlineWidth(font.attribute("width").as_double()),
          m_fill(font.attribute("fill").as_string("#FFF4D6")),
          m_ruler(m_size),
          m_drop(m_outlineWidth > 0 ? m_size / 24 : 0),
          m_margin(std::ceil(m_outlineWidth / 2 + m_drop) + 1),
          m_cellHeight(std::ceil(m_ruler.line.height) + 2 * m_margin) {
        beginPicture();
        beginDescription();
    }

    void add(const std::string& letter) {
        const double advance = m_ruler.advance(letter), width = std::ceil(advance) + 2 * m_margin;
        constexpr double widest = 512;
        // Starts a new row when the cell would pass the widest sheet. The rows are equally high,
        // so a step down is one cell.
        if (m_x + width > widest) {
            m_x = 0;
            m_y += m_cellHeight;
        }
        // Draws at the current position, so it has to come before that moves on.
        draw(letter);
        pugi::xml_node entry = m_letters.append_child("char");
        set(entry, "id", codeOf(letter));
        set(entry, "x", m_x);
        set(entry, "y", m_y);
        set(entry, "width", width);
        set(entry, "height", m_cellHeight);
        set(entry, "xoffset", m_outlineWidth / 4 - m_margin);
        set(entry, "yoffset", -m_margin);
        set(entry, "xadvance", advance + m_outlineWidth / 2);
        m_x += width;
        m_width = std::max(m_width, m_x);
    }

    LetterSheet finish(const Definitions& definitions, const std::string& name) {
        const Size size{m_width, m_y + m_cellHeight};
        set(m_svg, "width", size.width);
        set(m_svg, "height", size.height);
        // Has to come after the gradient was written, whose reference to the shared one is
        // resolved here.
        definitions.complete(m_svg, name);
        return {{m_id, size, writeXml(m_picture, false)}, writeXml(m_description)};
    }

private:
    // A fill that begins with '#' is a colour; anything else is taken for the id of a shared
    // gradient.
    bool hasGradient() const { return !m_fill.starts_with('#'); }

    void beginPicture() {
        m_svg = m_picture.append_child("svg");
        m_svg.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
        m_svg.append_attribute("font-family") = face;
        m_svg.append_attribute("font-weight") = "700";
        m_svg.append_attribute("stroke-linejoin") = "round";
        set(m_svg, "font-size", m_size);
        if (!hasGradient()) return;
        pugi::xml_node gradient = m_svg.append_child("linearGradient");  // over a capital's height, for all alike
        gradient.append_attribute("id") = "letters";
        gradient.append_attribute("href") = ("#" + m_fill).c_str();
        // Without this the gradient would be fitted to each letter's own box, and small letters
        // would run through all its colours in less height. Every cell puts its baseline at 0, so
        // one gradient from the capital's top down to 0 suits them all.
        gradient.append_attribute("gradientUnits") = "userSpaceOnUse";
        for (const char* zero : {"x1", "x2", "y2"}) set(gradient, zero, 0);
        set(gradient, "y1", -m_ruler.capital());
    }

    void beginDescription() {
        pugi::xml_node font = m_description.append_child("font");
        pugi::xml_node info = font.append_child("info");
        info.append_attribute("face") = m_id.c_str();
        set(info, "size", m_size);
        pugi::xml_node common = font.append_child("common");
        set(common, "lineHeight", m_ruler.line.height);
        set(common, "base", m_ruler.line.ascent);
        pugi::xml_node page = font.append_child("pages").append_child("page");
        set(page, "id", 0);
        page.append_attribute("file") = (m_id + ".png").c_str();
        m_letters = font.append_child("chars");
    }

    void draw(const std::string& letter) {
        pugi::xml_node cell = m_svg.append_child("g");
        const std::string x = numberText(m_x + m_margin), y = numberText(m_y + m_margin + m_ruler.line.ascent);
        cell.append_attribute("transform") = ("translate(" + x + " " + y + ")").c_str();
        const auto write = [&](const std::string& paint) {
            pugi::xml_node text = cell.append_child("text");
            text.append_attribute("fill") = paint.c_str();
            text.text() = letter.c_str();
            return text;
        };
        // The lower copy comes first as the shadow, and the outline covers it. Without an outline
        // there is neither.
        for (const double lower : {m_drop, 0.0}) {
            if (m_outlineWidth == 0) break;
            pugi::xml_node around = write(m_outline);
            set(around, "y", lower);
            around.append_attribute("stroke") = m_outline.c_str();
            set(around, "stroke-width", m_outlineWidth);
        }
        const std::string paint = hasGradient() ? "url(#letters)" : m_fill;
        // Drawn last, over the inner half of the outline's stroke.
        pugi::xml_node body = write(paint);
        body.append_attribute("stroke") = paint.c_str();  // the bold face alone looks thin beside the pictures
        set(body, "stroke-width", m_size / 22);
    }

    const std::string m_id;
    const double m_size;
    const std::string m_outline;
    const double m_outlineWidth;
    const std::string m_fill;
    const Ruler m_ruler;
    const double m_drop;  // how much lower the shadow lies
    // The margin holds half the outline, the drop and a pixel more: size 48 and outline 4 give a
    // drop of 2 and a margin of 5. It is whole, as is the cell's height, so cells begin on whole
    // units.
    const double m_margin, m_cellHeight;
    double m_x = 0, m_y = 0, m_width = 0;
    pugi::xml_document m_picture, m_description;
    pugi::xml_node m_svg, m_letters;
};

}  // namespace

LetterSheet readLetterSheet(const Path& file, const std::string& name, const Definitions& definitions) {
    const pugi::xml_document source = parseXml(readFile(file), name);
    const pugi::xml_node font = source.document_element();
    const std::vector<std::string_view> letters = lettersOf(font.attribute("letters").value());
    // Checked before the sheet is made, since it measures with the size at once and would have no
    // width without letters.
    if (font.attribute("size").as_double() <= 0 || letters.empty()) throw Problem(name, "needs a size and letters");
    Sheet sheet(font, file.stem());
    for (const std::string_view letter : letters) sheet.add(std::string(letter));
    return sheet.finish(definitions, name);
}

}  // namespace marovell::pack
