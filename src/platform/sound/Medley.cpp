#include "platform/sound/Medley.h"

#include <SDL.h>
#include <mpg123.h>

#include <algorithm>
#include <array>
#include <cstring>

#include "platform/sound/WaveHeader.h"

namespace marovell {

namespace {

constexpr double second = 44100;  // in samples for each ear
constexpr double fadeIn = 0.005 * second, fadeOut = 0.15 * second;

}  // namespace

// Decodes one piece while it plays.
class Medley::Piece {
public:
    Piece(const FileBytes& file, double from) : m_file(file) {
        mpg123_param(m_decoder.get(), MPG123_ADD_FLAGS, MPG123_QUIET, 0);
        mpg123_format_none(m_decoder.get());
        mpg123_format(m_decoder.get(), long(second), MPG123_STEREO, MPG123_ENC_FLOAT_32);
        mpg123_replace_reader_handle(m_decoder.get(), read, seek, close);
        const std::string_view bytes = m_file;
        mpg123_open_handle(m_decoder.get(), SDL_RWFromConstMem(bytes.data(), int(bytes.size())));
        mpg123_seek(m_decoder.get(), off_t(from * second), SEEK_SET);
    }

    // Tells how many there were.
    std::size_t read(std::span<float> samples) {
        std::size_t size = 0;
        const auto decode = [&] { return mpg123_read(m_decoder.get(), samples.data(), samples.size_bytes(), &size); };
        if (decode() == MPG123_NEW_FORMAT && size == 0) decode();
        return size / sizeof(float);
    }

private:
    static ssize_t read(void* file, void* bytes, std::size_t size) {
        return ssize_t(SDL_RWread(static_cast<SDL_RWops*>(file), bytes, 1, size));
    }
    static off_t seek(void* file, off_t to, int from) { return SDL_RWseek(static_cast<SDL_RWops*>(file), to, from); }
    static void close(void* file) { SDL_RWclose(static_cast<SDL_RWops*>(file)); }

    const FileBytes m_file;
    const std::unique_ptr<mpg123_handle, void (*)(mpg123_handle*)> m_decoder{mpg123_new(nullptr, nullptr),
                                                                             mpg123_delete};
};

Medley::Medley(const FileBytes& first, double from, Next next)
    : m_next(std::move(next)), m_piece(std::make_unique<Piece>(first, from)) {}

Medley::~Medley() = default;

void Medley::read(std::span<float> samples) {
    int silentPieces = 0;
    while (!samples.empty() && silentPieces < 2) {
        const std::size_t size = m_piece->read(samples);
        join(samples.first(size));
        samples = samples.subspan(size);
        silentPieces = size > 0 ? 0 : silentPieces + 1;
        if (size == 0) begin(m_next());
    }
    std::ranges::fill(samples, 0.0F);
}

void Medley::begin(const FileBytes& piece) {
    m_piece = std::make_unique<Piece>(piece, 0);
    m_before = std::exchange(m_latest, {});
    m_at = 0;
}

// A piece ends in the middle of its own echo. So its last moment is heard once more, backwards, while the next begins.
void Medley::join(std::span<float> samples) {
    for (std::size_t i = 0; i < samples.size(); ++i, ++m_at) {
        const double time = double(m_at / 2);
        samples[i] *= float(std::min(time / fadeIn, 1.0));
        const std::size_t back = m_at / 2 * 2 + 2 - m_at % 2;  // for the same ear
        if (back <= m_before.size()) samples[i] += m_before[m_before.size() - back] * float(1 - time / fadeOut);
    }
    m_latest.insert(m_latest.end(), samples.begin(), samples.end());
    const std::size_t kept = 2 * std::size_t(fadeOut);
    if (m_latest.size() > kept) m_latest.erase(m_latest.begin(), m_latest.end() - std::ptrdiff_t(kept));
}

SDL_RWops* Medley::open(std::shared_ptr<Medley> medley) {
    static constexpr std::uint32_t size = 0xFFFF0000;  // three hours, which are repeated
    static const std::array header = waveHeader(size);
    struct File {
        const std::shared_ptr<Medley> medley;
        Sint64 at = 0;

        static File& of(SDL_RWops* file) { return *static_cast<File*>(file->hidden.unknown.data1); }
    };
    SDL_RWops* const file = SDL_AllocRW();
    file->type = SDL_RWOPS_UNKNOWN;
    file->hidden.unknown.data1 = new File{std::move(medley)};
    file->size = [](SDL_RWops*) { return Sint64(sizeof(header) + size); };
    file->seek = [](SDL_RWops* file, Sint64 to, int from) {
        const Sint64 begin = from == RW_SEEK_SET ? 0 : from == RW_SEEK_CUR ? File::of(file).at : SDL_RWsize(file);
        return File::of(file).at = begin + to;
    };
    file->read = [](SDL_RWops* file, void* to, std::size_t unit, std::size_t count) {
        Sint64& at = File::of(file).at;
        const bool isHeader = at < Sint64(sizeof(header));
        const Sint64 left = (isHeader ? Sint64(sizeof(header)) : SDL_RWsize(file)) - at;
        const std::size_t bytes = std::min(unit * count, std::size_t(std::max<Sint64>(left, 0)));
        if (isHeader) {
            std::memcpy(to, reinterpret_cast<const char*>(header.data()) + at, bytes);
        } else {
            File::of(file).medley->read({static_cast<float*>(to), bytes / sizeof(float)});
        }
        at += Sint64(bytes);
        return bytes / unit;
    };
    file->close = [](SDL_RWops* file) {
        delete &File::of(file);
        SDL_FreeRW(file);
        return 0;
    };
    return file;
}

}  // namespace marovell
