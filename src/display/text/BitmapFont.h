#pragma once

#include <map>
#include <memory>
#include <string>

#include "display/Texture.h"
#include "display/text/Font.h"

namespace marovell {

// A font whose letters are painted pictures on one texture, told by a description in AngelCode's XML form. Texts in it
// are tinted: white shows it as it was painted. Its letters cannot be outlined or made to glow.
class BitmapFont : public Font {
public:
    // The description measures in units of the texture, which may itself be a region of an atlas. Raises an error when
    // it is no such description.
    BitmapFont(const std::string& description, TexturePtr texture);

    // The size at which a text shows the pictures as they are.
    float size() const { return m_size; }

    const std::shared_ptr<GlyphSheet>& sheet(const GlyphLook&) override;

private:
    class Sheet;

    Letter findLetter(char32_t code) override;
    float findKerning(char32_t left, char32_t right) override;

    float m_size = 0;
    std::map<char32_t, Letter> m_letters;
    std::map<std::pair<char32_t, char32_t>, float> m_kerning;
    std::shared_ptr<GlyphSheet> m_sheet;
};

}  // namespace marovell
