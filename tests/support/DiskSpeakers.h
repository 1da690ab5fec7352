#pragma once

#include <SDL.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "support/TemporaryFolder.h"

namespace marovell {

// Speakers whose sound a test can read: numbers from -1 to 1, left and right in turn. They play much faster than time
// goes. Whoever wants to be heard by them is made afterwards.
class DiskSpeakers {
public:
    DiskSpeakers() {
        setenv("SDL_DISKAUDIOFILE", m_file.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "1", 1);
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "disk", SDL_HINT_OVERRIDE);
    }
    ~DiskSpeakers() {
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        unsetenv("SDL_DISKAUDIODELAY");
    }

    std::size_t heard() const { return std::filesystem::file_size(m_file) / sizeof(float); }

    void waitFor(std::size_t samples) const {
        while (heard() < samples) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    std::vector<float> heardFrom(std::size_t first) const {
        std::vector<float> samples(heard() - first);
        std::ifstream stream(m_file, std::ios::binary);
        stream.seekg(std::streamoff(first * sizeof(float)));
        stream.read(reinterpret_cast<char*>(samples.data()), std::streamsize(samples.size() * sizeof(float)));
        return samples;
    }

private:
    const TemporaryFolder m_folder;
    const std::filesystem::path m_file = m_folder.path / "heard";
};

}  // namespace marovell
