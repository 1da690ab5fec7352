#include "pack/sound/Hall.h"

#include <array>
#include <cmath>
#include <numbers>

namespace marovell::pack {

namespace {

// Lets through what is below a pitch.
class Curtain {
public:
    explicit Curtain(double pitch) : m_share(float(1 - std::exp(-2 * std::numbers::pi * pitch / sampleRate))) {}

    float operator()(float in) { return m_heard += m_share * (in - m_heard); }

private:
    float m_share, m_heard = 0;
};

struct Echo {
    double seconds;
    float near, far;  // how much of it the ear on its own side hears, and the other
};

constexpr std::array echoes = {Echo{0.0113, 0.42F, 0.10F},  Echo{0.0179, -0.31F, 0.16F}, Echo{0.0257, 0.28F, -0.14F},
                               Echo{0.0341, -0.20F, 0.19F}, Echo{0.0433, 0.17F, 0.13F},  Echo{0.0587, -0.12F, -0.13F}};

// Many echoes of echoes, each way through the hall of another length. Every second ends at the left ear.
class Tail {
public:
    void operator()(float& left, float& right) {
        std::array<float, ways.size()> heard;
        float sum = 0;
        for (std::size_t i = 0; i < ways.size(); ++i) sum += heard[i] = m_far[i](m_lines[i][m_at % ways[i]]);
        for (std::size_t i = 0; i < ways.size(); ++i) {
            const float mixed = heard[i] - sum * 2 / ways.size();  // no wall takes or adds anything
            m_lines[i][m_at % ways[i]] = (i % 2 ? right : left) + mixed * m_kept[i];
        }
        ++m_at;
        left = heard[0] - heard[2] + heard[4] - heard[6];
        right = heard[1] - heard[3] + heard[5] - heard[7];
    }

private:
    static constexpr std::array<std::size_t, 8> ways = {1559, 1747, 1949, 2143, 2357, 2549, 2789, 3011};

    static std::array<float, ways.size()> kept() {
        constexpr double untilStill = 1.5;  // seconds, to a thousandth
        std::array<float, ways.size()> shares;
        for (std::size_t i = 0; i < ways.size(); ++i)
            shares[i] = float(std::pow(0.001, double(ways[i]) / sampleRate / untilStill));
        return shares;
    }

    std::array<std::array<float, ways.back()>, ways.size()> m_lines{};
    std::array<Curtain, ways.size()> m_far = {Curtain(5200), Curtain(5000), Curtain(4800), Curtain(4600),
                                              Curtain(4400), Curtain(4200), Curtain(4000), Curtain(3800)};
    std::array<float, ways.size()> m_kept = kept();
    std::size_t m_at = 0;
};

}  // namespace

Wave hallOf(const Wave& music) {
    constexpr double boom = 160;  // what is lower only muddies
    constexpr float early = 0.65F, late = 0.44F;
    constexpr double untilTheTail = 0.02;
    const auto ago = [](const Samples& side, std::size_t at, double seconds) {
        const auto before = std::size_t(seconds * sampleRate);
        return at < before ? 0 : side[at - before];
    };
    Wave hall;
    hall.resize(music.size());
    Curtain lowLeft(boom), lowRight(boom), highLeft(6500), highRight(6500);
    Tail tail;
    for (std::size_t at = 0; at < music.size(); ++at) {
        float left = 0, right = 0;
        for (const auto& [seconds, near, far] : echoes) {
            const float first = ago(music.left, at, seconds);
            const float second = ago(music.right, at, seconds * 1.09);  // nobody sits in the middle
            left += near * first + far * second;
            right += near * second - far * first;
        }
        left = highLeft(left), right = highRight(right);
        float leftTail = ago(music.left, at, untilTheTail), rightTail = ago(music.right, at, untilTheTail);
        tail(leftTail, rightTail);
        left = left * early + leftTail * late, right = right * early + rightTail * late;
        hall.left[at] = left - lowLeft(left);
        hall.right[at] = right - lowRight(right);
    }
    return hall;
}

}  // namespace marovell::pack
