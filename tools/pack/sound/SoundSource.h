#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// Many short sounds in one file. A line that begins with a letter is the name of a sound; the lines below it, which
// begin with a blank, are its recipe (see Recipe.h) or, in NAME.voices, the words that are said. They become
// NAME/*.mp3.
class SoundSource : public Source {
public:
    using Source::Source;

    std::string code() const override { return "sound"; }
    void read(Workshop&) override;
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override;

private:
    struct Sound {
        std::string id;
        std::string recipe;
    };

    std::string fileOf(const Sound& sound) const;

    std::vector<Sound> m_sounds;
};

// A piece of music, NAME.song, see Song.h; becomes NAME.mp3.
class SongSource : public Source {
public:
    using Source::Source;

    std::string code() const override { return "sound"; }
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override { return {{id(), m_target + ".mp3"}}; }
};

}  // namespace marovell::pack
