#include "startup/social/PlayerPicture.h"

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
    World::current().loop().work([pixels, file] { *pixels = readPicture(file, largestSide); },
                                 {*this, [pixels, done] { done(*pixels); }});
}

void PlayerPicture::show(Pixels pixels) {
    m_texture = std::make_shared<Texture>(std::make_shared<Page>(std::move(pixels)));
    come(m_texture);
}

}  // namespace marovell
