#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "display/text/Font.h"
#include "display/text/LineBreaks.h"
#include "platform/World.h"
#include "platform/storage/FileBytes.h"

struct FT_LibraryRec_;

namespace marovell {

class GlyphAtlas;

// What the texts of a named font are set in: the font itself, then those that help out with letters it lacks.
struct Typeface {
    std::vector<std::shared_ptr<Font>> regular;
    std::vector<std::shared_ptr<Font>> bold;
};

// The fonts of a world by name, in capitals or not. A name with "bold" behind it is the bold cut of the font before.
class Fonts {
public:
    static Fonts& getInstance() { return World::current().single<Fonts>(); }
    Fonts();

    // A font added under a name that is taken is used by all texts set from then on.
    void add(const std::string& name, std::shared_ptr<Font> font);
    void add(const std::string& name, FileBytes file);

    // Names of the fonts that help out, the preferred one first.
    void fallbacks(std::vector<std::string> names);

    // A name that nobody added is reported as an error, and gives the first of the fallbacks.
    std::shared_ptr<const Typeface> typeface(const std::string& name);

    // Changes when typefaces may have changed.
    unsigned revision() const { return m_revision; }

    LineBreaks& lineBreaks() { return m_lineBreaks; }

private:
    std::shared_ptr<Font> find(const std::string& name) const;
    std::vector<std::shared_ptr<Font>> withFallbacks(const std::string& name, bool bold) const;

    const std::shared_ptr<FT_LibraryRec_> m_library;
    const std::shared_ptr<GlyphAtlas> m_atlas;
    std::map<std::string, std::shared_ptr<Font>> m_fonts;
    std::vector<std::string> m_fallbacks;
    std::map<std::string, std::shared_ptr<const Typeface>> m_typefaces;
    unsigned m_revision = 1;
    LineBreaks m_lineBreaks;
};

}  // namespace marovell
