#include "platform/sound/MixerSound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <array>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <functional>
#include <optional>
#include <vector>

#include "platform/Loop.h"
#include "platform/World.h"
#include "platform/device/QuietLibraries.h"
#include "platform/sound/Balance.h"
#include "platform/sound/Ducking.h"
#include "platform/sound/Limiter.h"
#include "platform/sound/Medley.h"

namespace marovell {

namespace {

using Chunk = std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)>;
using Music = std::unique_ptr<Mix_Music, void (*)(Mix_Music*)>;

constexpr Duration fadeTime = 240ms;  // of what is stopped, since a sudden end clicks
constexpr Duration endOfMusic = 2s, leastOfMusic = 1500ms;
constexpr Duration sameMoment = 40ms;
constexpr Duration betweenLooksAtDevice = 3s;
constexpr std::size_t roomForDecoded = 8 << 20;  // which takes twenty times the memory of its files

// So that the home screen, which has little but music, is nearly as loud as a table, and a busy table leaves the
// limiter little to do.
constexpr double shareOfMusic = 4.5, shareOfEffects = 0.84;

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

std::span<float> samplesIn(void* stream, int length) {
    return {static_cast<float*>(stream), std::size_t(length) / sizeof(float)};
}

// What is done to the mix, by the thread of the sound.
struct Finish {
    std::array<std::atomic<Balance>, Ducking::channels> balances;
    Ducking ducking;
    Limiter limiter;

    template <bool isSpeech>
    static void keep(int channel, void* stream, int length, void* finish) {
        const std::span<float> samples = samplesIn(stream, length);
        static_cast<Finish*>(finish)->balances.at(std::size_t(channel)).load().apply(samples);
        static_cast<Finish*>(finish)->ducking.keep(channel, samples, isSpeech);
    }

    static void apply(void* finish, Uint8* stream, int length) {
        const std::span<float> mix = samplesIn(stream, length);
        static_cast<Finish*>(finish)->ducking.duck(mix);
        static_cast<Finish*>(finish)->limiter.limit(mix);
    }
};

// Called by the thread of the sound.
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
    using Open = std::function<SDL_RWops*()>;

    Piece(Open open, double from) : open(std::move(open)), from(from) {}

    void play() const {
        Mix_PlayMusic(music.get(), -1);
        Mix_SetMusicPosition(from);
    }

    const Open open;    // its file, which is read while the music plays
    const double from;  // in seconds
    const Music music{Mix_LoadMUS_RW(open(), 1), Mix_FreeMusic};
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
        Mix_AllocateChannels(Ducking::channels);
        Mix_SetPostMix(Finish::apply, &finish);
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
        const bool plays = music && Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT;
        const double position = plays ? Mix_GetMusicPosition(music->music.get()) : 0;
        const Piece::Open piece = plays ? music->open : nullptr;
        const int volume = Mix_VolumeMusic(-1);
        close();
        isMissing = !open(true);
        Mix_VolumeMusic(volume);
        if (!piece) return;
        music = std::make_unique<Piece>(piece, position);
        music->play();
    }

    Finish finish;
    std::unique_ptr<Piece> music, nextMusic;
    std::atomic<bool> isMissing = false;  // or has gone, as with a sound server that ends
};

struct MixerSound::Clip {
    explicit Clip(FileBytes content) : file(std::move(content)) {}

    const FileBytes file;
    Chunk chunk{nullptr, Mix_FreeChunk};  // once it is decoded
    bool decoding = false;
    std::optional<Effect> waiting;  // to be played then

    // Of this and its other takes.
    std::size_t lastTake = 0;
    std::optional<Duration> begun;

    // As it was begun last.
    double place = 0;
    int channel = -1;

    void play(Effect how, Finish& finish) {
        channel = Mix_GroupAvailable(-1);
        if (!chunk || channel < 0) return;
        Mix_Volume(channel, mixerVolume(how.volume));
        finish.balances.at(std::size_t(channel)) = Balance(place);
        Mix_RegisterEffect(channel, how.isSpeech ? Finish::keep<true> : Finish::keep<false>, nullptr, &finish);
        Mix_PlayChannel(channel, chunk.get(), how.repeats ? -1 : 0);
    }

    void drawTo(double other, Finish& finish) {
        place = (place + other) / 2;
        if (!waiting && channel >= 0) finish.balances.at(std::size_t(channel)) = Balance(place);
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
        for (int channel = 0; channel < Ducking::channels; ++channel) {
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

std::vector<std::shared_ptr<MixerSound::Clip>> MixerSound::takesOf(const std::string& name) const {
    std::vector<std::shared_ptr<Clip>> takes;
    for (auto clip = m_clips.find(name); clip != m_clips.end(); ++clip) {
        if (clip->first != name && !clip->first.starts_with(name + "-")) break;
        takes.push_back(clip->second);
    }
    return takes;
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

// A sound begins once in a moment, between the places that it is wanted at: several would only be too loud.
void MixerSound::startEffect(const std::string& name, Effect how) {
    const auto takes = takesOf(name);
    if (takes.empty()) return;
    Clip& first = *takes.front();
    const Duration now = World::current().loop().now();
    if (first.begun && now < *first.begun + sameMoment)
        return takes[first.lastTake]->drawTo(how.place, m_device->finish);
    first.begun = now;
    if (takes.size() > 1) first.lastTake += 1 + m_chance() % (takes.size() - 1);  // any but the last one
    first.lastTake %= takes.size();
    start(takes[first.lastTake], how);
}

void MixerSound::start(const std::shared_ptr<Clip>& clip, Effect how) {
    clip->place = how.place;
    if (clip->chunk) return clip->play(how, m_device->finish);
    clip->waiting = how;
    if (std::exchange(clip->decoding, true)) return;

    const auto decoded = std::make_shared<Chunk>(nullptr, Mix_FreeChunk);
    const auto playWaiting = [this, clip, decoded] {
        makeRoom();
        clip->decoding = false;
        clip->chunk = std::move(*decoded);
        if (const auto wanted = std::exchange(clip->waiting, {})) clip->play(*wanted, m_device->finish);
    };
    const auto decode = [device = m_device, clip, decoded] { decoded->reset(Mix_LoadWAV_RW(reader(clip->file), 1)); };
    World::current().loop().work(decode, {*this, playWaiting});
}

void MixerSound::stopEffect(const std::string& name) {
    for (const auto& take : takesOf(name)) take->stop();
}

void MixerSound::stopEffects() {
    for (const auto& [name, clip] : m_clips) clip->stop();
}

bool MixerSound::effectPlaying(const std::string& name) const {
    return std::ranges::any_of(takesOf(name),
                               [](const auto& take) { return take->waiting || !take->channels().empty(); });
}

// Several takes play in turn, so that each returns as late as can be; the moment tells which is the very first.
bool MixerSound::startMusic(const std::string& name, double from) {
    const auto takes = takesOf(name);
    if (takes.empty()) return false;
    auto& last = m_lastPieces[name];
    if (!last) last = std::make_shared<std::atomic<std::size_t>>(World::current().loop().now() / 1ms);
    const auto next = [takes, last] {
        const std::size_t take = *last = (*last + 1) % takes.size();
        return takes[take]->file;
    };
    if (from > 0) *last = takes.size() - 1;
    const FileBytes file = next();
    Piece::Open open = [file] { return reader(file); };
    if (takes.size() > 1) {
        open = [medley = std::make_shared<Medley>(file, from, next)] { return Medley::open(medley); };
    }
    m_device->nextMusic = std::make_unique<Piece>(std::move(open), from);
    if (!m_device->nextMusic->music) return false;
    if (Mix_FadingMusic() == MIX_FADING_OUT) fadeMusic(fadeTime);
    beginMusic();
    return true;
}

// It waits until the piece before it is silent.
void MixerSound::beginMusic() {
    if (Mix_FadingMusic() == MIX_FADING_OUT)
        return World::current().loop().after(10ms, {*this, [this] { beginMusic(); }});
    if (!m_device->nextMusic) return;
    m_device->music = std::move(m_device->nextMusic);
    m_device->finish.ducking.beginMusic();
    m_device->music->play();
    m_musicBegan = World::current().loop().now();
}

void MixerSound::stopMusic() {
    m_device->nextMusic.reset();
    fadeMusic(endOfMusic);
}

// What has only just begun takes longer, so that no mere scrap of it is heard.
void MixerSound::fadeMusic(Duration time) {
    const Duration rest = m_musicBegan + leastOfMusic - World::current().loop().now();
    Mix_FadeOutMusic(std::max(time, rest) / 1ms);
}

void MixerSound::setVolume(double effects, double music) {
    Mix_MasterVolume(mixerVolume(effects * shareOfEffects));
    Mix_VolumeMusic(mixerVolume(music * shareOfMusic));
}

void MixerSound::lookAfterDevice() {
    const bool decodes = m_device.use_count() > 1;
    if (m_device->isMissing && !decodes) m_device->reopen();
    World::current().loop().after(betweenLooksAtDevice, {*this, [this] { lookAfterDevice(); }});
}

}  // namespace marovell
