#include "startup/social/PlayerPicture.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "base/CDebug.h"
#include "display/drawing/Page.h"
#include "platform/network/HttpLoaders.h"
#include "platform/reader/Picture.h"
#include "resources/storage/SharedObjectManager.h"

namespace marovell {

constexpr unsigned largestSide = 1024;  // it is shown much smaller, and comes from anybody

static const std::string userPicture(SharedObjectManager::TYPE_USERPIC);

static std::string keptFile(const std::string& name) {
    const auto kept = SharedObjectManager::GetInstance().Get(userPicture, name);
    return kept ? kept->body : std::string();
}

void roundCorners(Pixels& picture) {
    const double radius = std::min(picture.width, picture.height) / 8.0;
    const auto beyond = [radius](int pixel, int length) {  // how far behind the point about which the corner turns
        return std::max({radius - (pixel + 0.5), pixel + 0.5 - (length - radius), 0.0});
    };
    for (int y = 0; y < picture.height; ++y) {
        const double down = beyond(y, picture.height);
        for (int x = 0; down > 0 && x < picture.width; ++x) {
            const double covered = std::clamp(radius + 0.5 - std::hypot(beyond(x, picture.width), down), 0.0, 1.0);
            for (int i = 0; i < 4; ++i) picture.at(x, y)[i] = std::uint8_t(picture.at(x, y)[i] * covered);
        }
    }
}

void PlayerPicture::load() {
    const std::string kept = keptFile(m_keptAs);
    if (kept.empty()) return download();
    decode(kept, [this](std::optional<Pixels>& pixels) {
        if (!pixels) return download();
        show(std::move(*pixels));
    });
}

void PlayerPicture::download() {
    const auto read = [this](const HttpAnswer& answer) {
        if (!answer.ok()) return debug("LOG2", "Error in get picture.");
        decode(answer.body, [this, file = answer.body](std::optional<Pixels>& pixels) {
            if (!pixels) return debug("LOG2", "No picture at ", m_address);
            for (const std::string& name : std::set{m_keptAs, m_key}) {
                SharedObjectManager::GetInstance().Set(userPicture, name, file);
            }
            show(std::move(*pixels));
        });
    };
    const std::size_t length = m_address.size() - m_address.ends_with('.');
    HttpLoaders::getInstance().load({.url = m_address.substr(0, length)}, {*this, read});
}

void PlayerPicture::decode(const std::string& file, std::function<void(std::optional<Pixels>&)> done) {
    const auto pixels = std::make_shared<std::optional<Pixels>>();
    const auto read = [pixels, file] {
        *pixels = readPicture(file, largestSide);
        if (*pixels) roundCorners(**pixels);
    };
    World::current().loop().work(read, {*this, [pixels, done] { done(*pixels); }});
}

void PlayerPicture::show(Pixels pixels) {
    m_texture = std::make_shared<Texture>(std::make_shared<Page>(std::move(pixels)));
    come(m_texture);
}

}  // namespace marovell
