#pragma once

#include <array>
#include <cstdint>

namespace marovell {

// How a WAV file begins that has `size` bytes of floating-point numbers, left and right in turn.
inline std::array<std::uint32_t, 11> waveHeader(std::uint32_t size) {
    constexpr std::uint32_t samplesPerSecond = 44100, bytesPerSample = 2 * sizeof(float);
    constexpr std::uint32_t RIFF = 0x46464952, WAVE = 0x45564157, format = 0x20746D66, data = 0x61746164;
    constexpr std::uint32_t floatsForTwo = 0x00020003, bitsAndBytes = 32 << 16 | bytesPerSample;
    return {
        RIFF,         size + 36, WAVE, format, 16, floatsForTwo, samplesPerSecond, samplesPerSecond * bytesPerSample,
        bitsAndBytes, data,      size};
}

}  // namespace marovell
