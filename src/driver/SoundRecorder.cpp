/*
 * Lets SDL's disk driver play into a pipe and copies from it just as much sound as the given time
 * is worth. The constructor sets up pipe and mixer and writes a header without a size; record
 * appends samples, and the destructor fills in the size. As the pipe is small and the mixer waits
 * when it is full, the clock of the caller sets the pace.
 */
#include "driver/SoundRecorder.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <fstream>
#include <stdexcept>

#include "platform/World.h"
#include "platform/sound/MixerSound.h"

namespace marovell {
namespace {

constexpr std::uint32_t samplesPerSecond = 44100, bytesPerSample = 2 * sizeof(float);

// Of floating-point numbers for two ears.
std::array<std::uint32_t, 11> waveHeader(std::uint32_t size) {
    // Eleven words make the 44 bytes of the header; size + 36 is all that follows the second word.
    // The halves of floatsForTwo are format 3, floating point, and two channels.
    constexpr std::uint32_t RIFF = 0x46464952, WAVE = 0x45564157, format = 0x20746D66, data = 0x61746164;
    constexpr std::uint32_t floatsForTwo = 0x00020003, bitsAndBytes = 32 << 16 | bytesPerSample;
    return {
        RIFF,         size + 36, WAVE, format, 16, floatsForTwo, samplesPerSecond, samplesPerSecond * bytesPerSample,
        bitsAndBytes, data,      size};
}

}  // namespace

class SoundRecorder::Mixer : public MixerSound {
public:
    explicit Mixer(const Path& events) : m_events(events) {}

private:
    void startEffect(const std::string& name, Effect how) override {
        tell("starts " + name);
        MixerSound::startEffect(name, how);
    }
    void stopEffect(const std::string& name) override {
        if (effectPlaying(name)) tell("cuts off " + name);
        MixerSound::stopEffect(name);
    }
    bool startMusic(const std::string& name) override {
        tell("plays " + name);
        return MixerSound::startMusic(name);
    }
    void stopMusic() override {
        tell("ends the music");
        MixerSound::stopMusic();
    }

    void tell(const std::string& event) {
        m_events << double(World::current().loop().now() / 1ms) / 1000 << ' ' << event << '\n';
    }

    std::ofstream m_events;
};

SoundRecorder::SoundRecorder(const Path& file) : m_wave(std::fopen(file.c_str(), "wb")) {
    std::array<int, 2> ends{};
    if (!m_wave || ::pipe(ends.data()) != 0) throw std::runtime_error("can't write " + file.string());
    // Holds for the whole process: a write into the closed pipe then fails instead of ending the
    // program.
    std::signal(SIGPIPE, SIG_IGN);
    m_pipe = ends[0];
    ::fcntl(m_pipe, F_SETPIPE_SZ, 4096);  // so that the mixer is never far ahead
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
    // SDL reads these when the audio is opened, so they must be set before the mixer is made.
    // Opening the path gives the mixer a descriptor of its own, and ours can be closed after that.
    SDL_setenv("SDL_DISKAUDIOFILE", ("/dev/fd/" + std::to_string(ends[1])).c_str(), 1);
    SDL_setenv("SDL_DISKAUDIODELAY", "0", 1);
    m_sound = std::make_unique<Mixer>(Path(file).replace_extension("txt"));
    ::close(ends[1]);
    const auto header = waveHeader(0);
    std::fwrite(header.data(), sizeof(header), 1, m_wave);
}

SoundRecorder::~SoundRecorder() {
    ::close(m_pipe);  // or the mixer would wait for somebody to listen
    m_sound.reset();
    const auto header = waveHeader(std::uint32_t(m_size));
    std::rewind(m_wave);
    std::fwrite(header.data(), sizeof(header), 1, m_wave);
    std::fclose(m_wave);
}

void SoundRecorder::record(Duration now) {
    // Counted from the begin, so rounding never adds up: 17 ms are 749 whole samples, or 5992
    // bytes. A time already recorded reads nothing.
    const std::size_t wanted = std::size_t(now / 1us) * samplesPerSecond / 1'000'000 * bytesPerSample;
    std::array<char, 4096> sound{};
    while (m_size < wanted) {
        // Waits until the mixer has delivered, and may bring less than asked for, hence the loop.
        const auto size = ::read(m_pipe, sound.data(), std::min(sound.size(), wanted - m_size));
        if (size <= 0) return;
        std::fwrite(sound.data(), std::size_t(size), 1, m_wave);
        m_size += std::size_t(size);
    }
}

}  // namespace marovell
