#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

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

    // Left and right in turn.
    void read(std::span<float> samples);
    void join(std::span<float> samples);
    void begin(const FileBytes& piece);

    const Next m_next;
    std::unique_ptr<Piece> m_piece;
    std::size_t m_at = 0;                   // how many samples of it were heard
    std::vector<float> m_latest, m_before;  // the last of them, and of the piece before
};

}  // namespace marovell
