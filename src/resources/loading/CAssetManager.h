#pragma once

#include <map>
#include <nlohmann/json_fwd.hpp>
#include <set>

#include "display/Textures.h"
#include "platform/Signal.h"
#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

// All that has been loaded, by name. An asset stays until it is removed, and its memory as long as somebody still shows
// it.
class CAssetManager {
public:
    static CAssetManager& getInstance() { return World::current().single<CAssetManager>(); }

    // Takes the content of a file, in place of an earlier one of that name. Descriptions of atlases and of bitmap fonts
    // wait for loadAltasXML().
    void assetLoadProcess(const std::string& name, Content content);

    // Makes atlases and fonts of the descriptions and their pictures, which may have come in any order.
    void loadAltasXML();

    // A picture of its own, or a region of an atlas; nothing when there is none.
    TexturePtr getTexture(const std::string& name) const { return m_textures.find(name); }
    std::vector<TexturePtr> getTextures(const std::string& prefix) const { return m_textures.startingWith(prefix); }

    XmlPtr getXml(const std::string& name) const { return find(m_xmls, name); }
    std::shared_ptr<const nlohmann::json> getObject(const std::string& name) const { return find(m_objects, name); }
    std::shared_ptr<const std::string> getByteArray(const std::string& name) const { return find(m_byteArrays, name); }

    void removeTextureAndAtlas(const std::string& name);
    void removeXml(const std::string& name) { m_xmls.erase(name); }
    void removeSound(const std::string& name);
    void removeData(const std::string& name);  // what is none of these

    // Removes everything, when the display ends.
    void dispose();
    Signal<> disposed;

private:
    friend class World;
    CAssetManager() = default;

    template <class Asset>
    using Assets = std::map<std::string, std::shared_ptr<const Asset>>;
    template <class Asset>
    static std::shared_ptr<const Asset> find(const Assets<Asset>& assets, const std::string& name) {
        const auto found = assets.find(name);
        return found == assets.end() ? nullptr : found->second;
    }

    void addPicture(const std::string& name, std::shared_ptr<Page> page);
    void addXml(const std::string& name, XmlPtr xml);
    void addSound(const std::string& name, SoundFile sound);
    void addBytes(const std::string& name, std::string bytes);
    void makeAtlas(const pugi::xml_document& description);
    void makeFont(const pugi::xml_document& description);

    Textures m_textures;                                        // pictures and regions
    std::map<std::string, TexturePtr> m_pictures;               // those that are in no atlas
    std::map<std::string, std::vector<std::string>> m_atlases;  // their regions
    Assets<pugi::xml_document> m_xmls;
    Assets<nlohmann::json> m_objects;
    Assets<std::string> m_byteArrays;
    std::set<std::string> m_sounds;
    std::vector<XmlPtr> m_descriptions;  // that wait for their pictures
};

}  // namespace marovell
