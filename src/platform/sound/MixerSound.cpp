#include "platform/sound/MixerSound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <atomic>
#include <cmath>
#include <cstdio>
#include <optional>
#include <vector>

#include "platform/Loop.h"
#include "platform/World.h"
#include "platform/device/QuietLibraries.h"
#include "platform/sound/Limiter.h"

namespace marovell {

namespace {

using Chunk = std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)>;
using Music = std::unique_ptr<Mix_Music, void (*)(Mix_Music*)>;

constexpr int soundsAtOnce = 32;
constexpr Duration fadeTime = 240ms;  // of what is stopped, since a sudden end clicks
constexpr Duration sameMoment = 40ms;
constexpr Duration betweenLooksAtDevice = 3s;
constexpr std::size_t roomForDecoded = 8 << 20;  // which takes twenty times the memory of its files

SDL_RWops* reader(std::string_view file) {
    return SDL_RWFromConstMem(file.data(), int(file.size()));
}

int mixerVolume(double volume) {
    return int(std::lround(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME));
}

bool openSpeakers(int buffer = 1024) {
    const QuietLibraries quiet;
    SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient");  // on a phone the player's own music goes on
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    if (Mix_OpenAudio(44100, AUDIO_F32SYS, 2, buffer) == 0) return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

// Called by the thread of the sound.
void limit(void* limiter, Uint8* stream, int length) {
    static_cast<Limiter*>(limiter)->limit({reinterpret_cast<float*>(stream), std::size_t(length) / sizeof(float)});
}

// This, too.
int listenForLoss(void* isMissing, SDL_Event* event) {
    const bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which != 0;
    if (isOurs) *static_cast<std::atomic<bool>*>(isMissing) = true;
    return 0;
}

// A device that takes sounds and drops them. Its buffer is small, since to close it takes as long as to play two, and
// that is done at each look for real speakers.
void openSilence() {
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    openSpeakers(256);
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

}  // namespace

struct MixerSound::Piece {
    explicit Piece(FileBytes content) : file(std::move(content)) {}

    const FileBytes file;  // read while the music plays
    const Music music{Mix_LoadMUS_RW(reader(file), 1), Mix_FreeMusic};
};

// Stays open until the last worker has finished decoding.
struct MixerSound::Device {
    explicit Device(bool audible) {
        isMissing = !open(audible) && audible;
        if (isMissing) std::fputs("There is no sound device here: the game plays silently.\n", stderr);
    }
    ~Device() { close(); }
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

    bool open(bool audible) {
        const bool isHeard = audible && openSpeakers();
        if (!isHeard) openSilence();
        Mix_AllocateChannels(soundsAtOnce);
        Mix_SetPostMix(limit, &limiter);
        SDL_AddEventWatch(listenForLoss, &isMissing);
        return isHeard;
    }

    void close() {
        SDL_DelEventWatch(listenForLoss, &isMissing);
        Mix_HaltMusic();
        music.reset();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // The music goes on where it was.
    void reopen() {
        std::optional<FileBytes> playing;
        if (music && Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT) playing = music->file;
        const double position = playing ? Mix_GetMusicPosition(music->music.get()) : 0;
        const int volume = Mix_VolumeMusic(-1);
        close();
        isMissing = !open(true);
        Mix_VolumeMusic(volume);
        if (!playing) return;
        music = std::make_unique<Piece>(*playing);
        Mix_PlayMusic(music->music.get(), -1);
        Mix_SetMusicPosition(position);
    }

    Limiter limiter;
    std::unique_ptr<Piece> music, nextMusic;
    std::atomic<bool> isMissing = false;  // or has gone, as with a sound server that ends
};

struct MixerSound::Clip {
    explicit Clip(FileBytes content) : file(std::move(content)) {}

    const FileBytes file;
    Chunk chunk{nullptr, Mix_FreeChunk};  // once it is decoded
    bool decoding = false;
    std::optional<Effect> waiting;  // to be played then
    std::optional<Duration> begun;

    void play(Effect how) const {
        const int channel = Mix_GroupAvailable(-1);
        if (!chunk || channel < 0) return;
        Mix_Volume(channel, mixerVolume(how.volume));
        Mix_PlayChannel(channel, chunk.get(), how.repeats ? -1 : 0);
    }

    void stop() {
        waiting.reset();
        begun.reset();
        for (const int channel : channels()) {
            const bool fades = Mix_FadeOutChannel(channel, fadeTime / 1ms) > 0;
            if (!fades) Mix_HaltChannel(channel);  // it was played without any volume
        }
    }

    // Those on which it plays; one that fades out has been stopped.
    std::vector<int> channels() const {
        std::vector<int> playing = busyChannels();
        std::erase_if(playing, [](int channel) { return Mix_FadingChannel(channel) == MIX_FADING_OUT; });
        return playing;
    }

    std::vector<int> busyChannels() const {
        std::vector<int> busy;
        for (int channel = 0; channel < soundsAtOnce; ++channel) {
            if (chunk && Mix_Playing(channel) && Mix_GetChunk(channel) == chunk.get()) busy.push_back(channel);
        }
        return busy;
    }
};

MixerSound::MixerSound(bool audible) : m_device(std::make_shared<Device>(audible)) {}

MixerSound::~MixerSound() = default;

// It may still fade out.
void MixerSound::forget(const std::string& name) {
    const auto clip = m_clips.extract(name);
    if (clip) World::current().loop().after(2 * fadeTime, {*this, [device = m_device, last = clip.mapped()] {}});
}

bool MixerSound::add(const std::string& name, FileBytes file) {
    stopEffect(name);
    forget(name);
    if (!std::exchange(m_looksAfterDevice, true)) lookAfterDevice();
    if (!Music(Mix_LoadMUS_RW(reader(file), 1), Mix_FreeMusic)) return false;
    m_clips[name] = std::make_shared<Clip>(std::move(file));
    return true;
}

std::shared_ptr<MixerSound::Clip> MixerSound::find(const std::string& name) const {
    const auto found = m_clips.find(name);
    return found == m_clips.end() ? nullptr : found->second;
}

// Those that have ended are decoded anew when they are played again.
void MixerSound::makeRoom() {
    std::size_t size = 0;
    for (const auto& [name, clip] : m_clips) size += clip->chunk ? clip->chunk->alen : 0;
    if (size < roomForDecoded) return;
    for (const auto& [name, clip] : m_clips) {
        if (clip->busyChannels().empty()) clip->chunk.reset();
    }
}

// A sound begins once in a moment: several would only be too loud.
void MixerSound::startEffect(const std::string& name, Effect how) {
    const auto clip = find(name);
    if (!clip) return;
    const Duration now = World::current().loop().now();
    if (clip->begun && now < *clip->begun + sameMoment) return;
    clip->begun = now;
    if (clip->chunk) return clip->play(how);
    clip->waiting = how;
    if (std::exchange(clip->decoding, true)) return;

    const auto decoded = std::make_shared<Chunk>(nullptr, Mix_FreeChunk);
    const auto playWaiting = [this, clip, decoded] {
        makeRoom();
        clip->decoding = false;
        clip->chunk = std::move(*decoded);
        if (const auto wanted = std::exchange(clip->waiting, {})) clip->play(*wanted);
    };
    const auto decode = [device = m_device, clip, decoded] { decoded->reset(Mix_LoadWAV_RW(reader(clip->file), 1)); };
    World::current().loop().work(decode, {*this, playWaiting});
}

void MixerSound::stopEffect(const std::string& name) {
    if (const auto clip = find(name)) clip->stop();
}

void MixerSound::stopEffects() {
    for (const auto& [name, clip] : m_clips) clip->stop();
}

bool MixerSound::effectPlaying(const std::string& name) const {
    const auto clip = find(name);
    return clip && (clip->waiting || !clip->channels().empty());
}

bool MixerSound::startMusic(const std::string& name) {
    const auto clip = find(name);
    if (!clip) return false;
    m_device->nextMusic = std::make_unique<Piece>(clip->file);
    beginMusic();
    return true;
}

// It waits until the piece before it is silent.
void MixerSound::beginMusic() {
    if (!m_device->nextMusic) return;
    if (Mix_FadingMusic() == MIX_FADING_OUT)
        return World::current().loop().after(10ms, {*this, [this] { beginMusic(); }});
    m_device->music = std::move(m_device->nextMusic);
    Mix_PlayMusic(m_device->music->music.get(), -1);
}

void MixerSound::stopMusic() {
    m_device->nextMusic.reset();
    Mix_FadeOutMusic(fadeTime / 1ms);
}

void MixerSound::setVolume(double effects, double music) {
    Mix_MasterVolume(mixerVolume(effects));
    Mix_VolumeMusic(mixerVolume(music));
}

void MixerSound::lookAfterDevice() {
    const bool decodes = m_device.use_count() > 1;
    if (m_device->isMissing && !decodes) m_device->reopen();
    World::current().loop().after(betweenLooksAtDevice, {*this, [this] { lookAfterDevice(); }});
}

}  // namespace marovell
