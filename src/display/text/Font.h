#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <limits>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "display/text/GlyphBitmap.h"
#include "display/text/GlyphSheet.h"

namespace marovell {

// A typeface: how much room its letters take and how they are set side by side. All measures are in ems, the size of
// the text, so a layout is the same on every display.
class Font {
public:
    // How a letter is set on its own. Glyph 0 stands for a letter that the font lacks.
    struct Letter {
        std::uint32_t glyph = 0;
        float advance = 0;
    };

    // A glyph within a shaped run: how far it moves the pen, and how far from the pen it is drawn itself.
    struct Shaped {
        std::uint32_t glyph;
        std::uint32_t letter;  // number of its letter in the run
        float advance;
        float x, y;
    };

    virtual ~Font() = default;

    float ascent() const { return m_ascent; }
    float descent() const { return m_descent; }
    float lineHeight() const { return m_lineHeight; }

    const Letter& letter(char32_t code) {
        if (code >= plain || m_plain[code].advance < 0) return learnLetter(code);
        return m_plain[code];
    }

    // What is added to the advance of a letter when another one follows it.
    float kerning(char32_t left, char32_t right) {
        if (left >= plain || right >= plain) return learnKerning(left, right);
        const float known = m_plainKerning[left * plain + right];
        return std::isnan(known) ? learnKerning(left, right) : known;
    }

    // The pictures of its glyphs.
    virtual const std::shared_ptr<GlyphSheet>& sheet(const GlyphLook& look) = 0;

    // Sets letters that join, stack or change places, as Thai ones do.
    virtual std::vector<Shaped> shape(std::u32string_view run);

protected:
    Font() { m_plain.fill({0, -1}); }

    virtual Letter findLetter(char32_t code) = 0;
    virtual float findKerning(char32_t left, char32_t right) = 0;

    float m_ascent = 0;  // from the base line to the top of the line, upwards
    float m_descent = 0;
    float m_lineHeight = 0;

private:
    static constexpr char32_t plain = 128;

    const Letter& learnLetter(char32_t code);
    float learnKerning(char32_t left, char32_t right);

    // Plain letters, which are most of all, have tables of their own: digits are set again every frame.
    std::array<Letter, plain> m_plain;
    std::vector<float> m_plainKerning = std::vector<float>(plain * plain, std::numeric_limits<float>::quiet_NaN());
    std::unordered_map<char32_t, Letter> m_letters;
    std::unordered_map<std::uint64_t, float> m_kerning;
};

}  // namespace marovell
