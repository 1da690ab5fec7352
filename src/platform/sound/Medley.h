#pragma once

#include <functional>
#include <memory>
#include <span>

#include "platform/storage/FileBytes.h"

struct SDL_RWops;

namespace marovell {

// Pieces of music, one after another without a gap. To the mixer it is one long WAV file.
class Medley {
public:
    // Tells the MP3 file of the next piece, also to the thread of the sound.
    using Next = std::function<FileBytes()>;

    Medley(const FileBytes& first, double from, Next next);  // the first begins at this second
    ~Medley();

    // Its file, for one reader after the other. Wherever they seek, the music goes on.
    static SDL_RWops* open(std::shared_ptr<Medley> medley);

private:
    class Piece;

    void read(std::span<float> samples);  // left and right in turn

    const Next m_next;
    std::unique_ptr<Piece> m_piece;
};

}  // namespace marovell
