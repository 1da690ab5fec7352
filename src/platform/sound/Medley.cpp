#include "platform/sound/Medley.h"

#include <SDL.h>
#include <mpg123.h>

#include <algorithm>
#include <array>
#include <cstring>

#include "platform/sound/WaveHeader.h"

namespace marovell {

namespace {

constexpr double second = 44100;  // in samples

// Each piece ends in the middle of its own echo, which is heard where it begins again.
constexpr double fadeIn = 0.005 * second, fadeOut = 0.12 * second;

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
        m_end = double(mpg123_length(m_decoder.get()));
        m_begin = m_at = double(mpg123_seek(m_decoder.get(), off_t(from * second), SEEK_SET));
    }

    // Tells how many there were.
    std::size_t read(std::span<float> samples) {
        std::size_t size = 0;
        const auto decode = [&] { return mpg123_read(m_decoder.get(), samples.data(), samples.size_bytes(), &size); };
        if (decode() == MPG123_NEW_FORMAT && size == 0) decode();
        size /= sizeof(float);
        for (std::size_t i = 0; i + 1 < size; i += 2, ++m_at) {
            const double gain = std::clamp(std::min((m_at - m_begin) / fadeIn, (m_end - m_at) / fadeOut), 0.0, 1.0);
            samples[i] *= float(gain);
            samples[i + 1] *= float(gain);
        }
        return size;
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
    double m_begin, m_at, m_end;
};

Medley::Medley(const FileBytes& first, double from, Next next)
    : m_next(std::move(next)), m_piece(std::make_unique<Piece>(first, from)) {}

Medley::~Medley() = default;

void Medley::read(std::span<float> samples) {
    for (int pieces = 0; !samples.empty() && pieces < 2;) {
        const std::size_t size = m_piece->read(samples);
        samples = samples.subspan(size);
        pieces = size > 0 ? 0 : pieces + 1;
        if (size == 0) m_piece = std::make_unique<Piece>(m_next(), 0);
    }
    std::ranges::fill(samples, 0.0F);  // they were empty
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
