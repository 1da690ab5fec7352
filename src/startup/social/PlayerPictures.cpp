#include "startup/social/PlayerPictures.h"

#include "base/CDebug.h"
#include "display/Image.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

static constexpr std::chrono::minutes longUnused(10);

static void addImage(Container& holder, const TexturePtr& texture, PlayerPictures::Size size) {
    if (!texture) return;
    const auto image = std::make_shared<Image>(texture);
    if (size.width != 0) image->width(size.width);
    if (size.height != 0) image->height(size.height);
    holder.add(image);
}

PlayerPictures::PlayerPictures() : m_timer(longUnused) {
    m_timer.addEventListener(CTimer::TIMER, {*this, [this] { sweep(); }});
    m_timer.start();
}

std::shared_ptr<Container> PlayerPictures::showBuiltIn(const std::string& texture, Size size,
                                                       const std::string& otherwise) {
    const CAssetManager& assets = CAssetManager::getInstance();
    TexturePtr found = assets.getTexture(texture);
    if (!found && !otherwise.empty()) found = assets.getTexture(otherwise);
    const auto holder = std::make_shared<Container>();
    addImage(*holder, found, size);
    return holder;
}

std::shared_ptr<Container> PlayerPictures::show(const Source& source, Size size) {
    const auto holder = std::make_shared<Container>();
    const auto place = [holder = holder.get(), size](const TexturePtr& texture) { addImage(*holder, texture, size); };
    PlayerPicture* const picture = source.key.empty() ? nullptr : &find(source);
    if (picture && picture->texture()) {
        place(picture->texture());
        return holder;
    }
    debug("LOG2", "getFaceBookPicSquare 사진이 없어 로드한다. UID:", source.key, ", width:", size.width,
          ", height:", size.height);
    const bool isSizeKnown = size.width != 0 && size.height != 0;  // else it might show beside the picture
    const CAssetManager& assets = CAssetManager::getInstance();
    const bool hasPlaceholder = !source.placeholder.empty() && !assets.getTextures(source.placeholder).empty();
    if (isSizeKnown && hasPlaceholder) place(assets.getTexture(source.placeholder));  // none before the sign-in
    if (picture) picture->come.add({*holder, place});
    return holder;
}

std::shared_ptr<Container> PlayerPictures::showKnown(const std::string& key, const std::string& placeholder,
                                                     Size size) const {
    const auto found = m_pictures.find(key);
    if (found == m_pictures.end() || !found->second.picture->texture()) return showBuiltIn(placeholder, size);
    const auto holder = std::make_shared<Container>();
    addImage(*holder, found->second.picture->texture(), {});
    return holder;
}

void PlayerPictures::abandon(const std::string& key) {
    const auto found = m_pictures.find(key);
    if (found != m_pictures.end() && !found->second.picture->texture()) m_pictures.erase(found);
}

PlayerPicture& PlayerPictures::find(const Source& source) {
    SPictureInfo& entry = m_pictures[source.key];
    entry.lastAsked = World::current().loop().now();
    if (!entry.picture) {
        entry.picture = std::make_shared<PlayerPicture>(source.key, source.keptAs, source.address);
        entry.picture->load();
    }
    return *entry.picture;
}

void PlayerPictures::sweep() {
    const Duration now = World::current().loop().now();
    std::erase_if(m_pictures, [now](const auto& entry) {
        return entry.second.picture->texture() && now - entry.second.lastAsked >= longUnused;
    });
}

}  // namespace marovell
