#pragma once

#include <functional>
#include <optional>
#include <string>

#include "display/Texture.h"
#include "platform/Signal.h"

namespace marovell {

struct Pixels;

// All frames have round corners. So have the avatars of the house, and by this the pictures of people.
void roundCorners(Pixels& picture);

// The picture of one player. It is taken from the device, or else from its address, and then kept on the device. When
// it can't be had there is none, and nothing is told.
class PlayerPicture : public Owner {
public:
    // The device has it under two names: `key`, and the one by which it is looked for.
    PlayerPicture(std::string key, std::string keptAs, std::string address)
        : m_key(std::move(key)), m_keptAs(std::move(keptAs)), m_address(std::move(address)) {}

    void load();

    const TexturePtr& texture() const { return m_texture; }  // none until it has come
    Signal<const TexturePtr&> come;

private:
    void download();
    void decode(const std::string& file, std::function<void(std::optional<Pixels>&)> done);
    void show(Pixels pixels);

    const std::string m_key, m_keptAs, m_address;
    TexturePtr m_texture;
};

}  // namespace marovell
