#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// Many short sounds in one file. A line that begins with a letter is the name of a sound; the lines below it, which
// begin with a blank, are its recipe, see Recipe.h. They become NAME/*.mp3.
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

    std::vector<Sound> m_sounds;
};

// A piece of music, NAME.song, see Song.h; or a folder of them, NAME.songs, which follow one another. Becomes NAME.mp3.
class SongSource : public Source {
public:
    using Source::Source;

    std::string code() const override { return "sound"; }
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override { return {{id(), m_target + ".mp3"}}; }
};

// A folder of recordings, NAME.recordings. They become NAME/*.mp3 as they are.
class RecordingSource : public Source {
public:
    using Source::Source;

    void read(Workshop&) override;
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override;

private:
    std::map<std::string, std::string> m_recordings;  // by name
};

}  // namespace marovell::pack
