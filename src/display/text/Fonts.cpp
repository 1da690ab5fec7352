/*
 * Keeps fonts under names in small letters and builds from them the lists that texts take their
 * letters from. A typeface is built at its first request and kept. Adding a font or changing the
 * fallbacks drops the kept ones, as they hold the old fonts, and raises the revision.
 */
#include "display/text/Fonts.h"

#include <stdexcept>

#include "display/text/TrueTypeFont.h"
#include "platform/Letters.h"
#include "platform/Loop.h"

namespace marovell {
namespace {

constexpr char boldName[] = "bold";

}  // namespace

Fonts::Fonts() : m_library(TrueTypeFont::makeLibrary()), m_atlas(std::make_shared<GlyphAtlas>()) {}

void Fonts::add(const std::string& name, std::shared_ptr<Font> font) {
    m_fonts[inSmallLetters(name)] = std::move(font);
    m_typefaces.clear();
    ++m_revision;
}

void Fonts::add(const std::string& name, FileBytes file) {
    add(name, std::make_shared<TrueTypeFont>(m_library, m_atlas, std::move(file)));
}

void Fonts::fallbacks(std::vector<std::string> names) {
    m_fallbacks = std::move(names);
    m_typefaces.clear();
    ++m_revision;
}

std::shared_ptr<const Typeface> Fonts::typeface(const std::string& name) {
    // A reference into the map: a name asked for the first time gets an empty entry here, which is
    // filled below.
    std::shared_ptr<const Typeface>& face = m_typefaces[name];
    if (!face) {
        if (!m_fallbacks.empty() && !find(name))
            World::current().loop().guard([&] { throw std::invalid_argument("there is no font \"" + name + "\""); });
        face = std::make_shared<Typeface>(
            Typeface{withFallbacks(name, name.ends_with(boldName)), withFallbacks(name, true)});
    }
    return face;
}

std::shared_ptr<Font> Fonts::find(const std::string& name) const {
    const auto found = m_fonts.find(inSmallLetters(name));
    return found == m_fonts.end() ? nullptr : found->second;
}

std::vector<std::shared_ptr<Font>> Fonts::withFallbacks(const std::string& name, bool bold) const {
    std::vector<std::shared_ptr<Font>> fonts;
    const auto addCut = [&](const std::string& regular) {
        // With bold set, "sans" tries "sansbold" first and then "sans" itself. A name that nobody
        // added is left out, so the list may end up empty.
        std::shared_ptr<Font> font = bold ? find(regular + boldName) : nullptr;
        if (!font) font = find(regular);
        if (font) fonts.push_back(std::move(font));
    };
    addCut(name);
    for (const std::string& fallback : m_fallbacks) addCut(fallback);
    return fonts;
}

}  // namespace marovell
