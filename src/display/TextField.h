#pragma once

#include <numbers>

#include "display/Node.h"
#include "display/text/TextLayout.h"

namespace marovell {

// A line around the letters, reaching outwards.
struct TextOutline {
    Color color = 0;
    double width = 1;
    double alpha = 1;
    bool operator==(const TextOutline&) const = default;
};

// A hard copy of the letters, and of their outline, behind them.
struct TextShadow {
    Color color = 0;
    double alpha = 1;
    double distance = 2;
    double angle = std::numbers::pi / 4;  // 0 is to the right, then clockwise
    bool operator==(const TextShadow&) const = default;
};

// A soft light around the letters.
struct TextGlow {
    Color color = 0;
    double alpha = 1;
    double radius = 4;
    bool operator==(const TextGlow&) const = default;
};

// Shows a text in a box. The text is set when somebody needs to know, once after each change: its size can be read at
// once, window or not. Other than with other nodes, writing width or height changes the box and not the scale.
class TextField : public Node {
public:
    TextField(double width, double height, std::string_view text = {}, std::string font = "nanumgothic",
              double size = 12, Color color = 0);

    const std::string& text() const { return m_text; }
    void text(std::string_view text);

    // Whether tags in the text are obeyed: see markedLetters().
    bool markup() const { return m_markup; }
    void markup(bool markup) { change(m_markup, markup); }

    const std::string& font() const { return m_font; }
    void font(std::string name);
    double size() const { return m_format.size; }
    void size(double size) { change(m_format.size, float(size)); }
    Color color() const { return m_color; }
    void color(Color color) { change(m_color, color); }

    HorizontalAlign horizontalAlign() const { return m_format.horizontalAlign; }
    void horizontalAlign(HorizontalAlign align) { change(m_format.horizontalAlign, align); }
    VerticalAlign verticalAlign() const { return m_format.verticalAlign; }
    void verticalAlign(VerticalAlign align) { change(m_format.verticalAlign, align); }
    AutoSize autoSize() const { return m_format.autoSize; }
    void autoSize(AutoSize autoSize) { change(m_format.autoSize, autoSize); }
    bool autoScale() const { return m_format.autoScale; }
    void autoScale(bool autoScale) { change(m_format.autoScale, autoScale); }

    using Node::height;
    using Node::width;
    void width(double width) override;
    void height(double height) override;

    const std::optional<TextOutline>& outline() const { return m_outline; }
    void outline(const std::optional<TextOutline>& outline) { change(m_outline, outline); }
    const std::optional<TextShadow>& shadow() const { return m_shadow; }
    void shadow(const std::optional<TextShadow>& shadow) { change(m_shadow, shadow); }
    const std::optional<TextGlow>& glow() const { return m_glow; }
    void glow(const std::optional<TextGlow>& glow) { change(m_glow, glow); }

    // The box, and where the text itself lies in it.
    Rect content() const override;
    Rect textBounds() const;

    // Where a caret stands before the letter that begins at a byte of the text, as a line without width; and the letter
    // before which it comes to stand when a point is touched.
    Rect caret(std::size_t index) const;
    std::size_t indexAt(Point point) const;

protected:
    void paint(std::vector<Patch>& patches) const override;
    bool sharp() const override { return true; }
    void drawFor(double scale) override;

private:
    template <class Value>
    void change(Value& member, const Value& value) {
        if (member == value) return;
        member = value;
        changed();
    }
    void changed();

    const TextLayout& layout() const;  // sets the text if it has changed
    void paint(std::vector<Patch>& patches, const GlyphLook& look, Point shift, std::optional<Ink> ink) const;
    struct Brush {
        Ink ink = {};
        Blend blend = Blend::inherited;
    };
    Brush brushFor(Color letter) const;
    GlyphSheet& sheet(std::size_t style, const GlyphLook& look) const;

    std::string m_text;
    std::string m_font;
    Color m_color;
    bool m_markup = false;
    TextFormat m_format;
    std::optional<TextOutline> m_outline;
    std::optional<TextShadow> m_shadow;
    std::optional<TextGlow> m_glow;

    double m_scale = 1;  // for which the letters are drawn
    Fonts& m_fonts = Fonts::getInstance();
    mutable bool m_changed = true;
    mutable unsigned m_fontsRevision = 0;
    mutable std::shared_ptr<const Typeface> m_typeface;
    mutable ShapedText m_shaped;
    mutable TextLayout m_layout;
    mutable std::vector<std::shared_ptr<GlyphSheet>> m_sheets;  // keep the pages alive that it was painted with
    mutable std::size_t m_sheetsUsed = 0;
};

}  // namespace marovell
