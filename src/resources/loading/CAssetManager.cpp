/*
 * Sorts loaded content by its kind and keeps it under its name until it is removed. Pictures can
 * be used at once, while descriptions of atlases and fonts gather until loadAltasXML() joins them
 * with their pictures, so that call has to follow the loading of both. Raw bytes are looked into
 * first, as they may be XML or JSON. m_textures answers the lookups; m_pictures and m_atlases
 * remember what its names belong to, for the removal.
 */
#include "resources/loading/CAssetManager.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <sstream>

#include "base/CDebug.h"
#include "display/drawing/Page.h"
#include "display/text/BitmapFont.h"
#include "display/text/Fonts.h"
#include "platform/Cases.h"
#include "platform/Loop.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/Atlas.h"

namespace marovell {

namespace {

// "ui/lobby.png" gives "lobby", under which the picture has to have been loaded to be found.
std::string nameOfFile(const char* path) {
    return std::filesystem::path(path).stem();
}

// Of the atlas that a document describes; empty for any other document.
std::string pictureName(const pugi::xml_document& description) {
    return nameOfFile(description.child("TextureAtlas").attribute("imagePath").value());
}

// Its first character behind a byte-order mark and blanks.
char firstCharacter(std::string_view bytes) {
    using namespace std::string_view_literals;
    for (const std::string_view mark :
         {"\0\0\xFE\xFF"sv, "\xFF\xFE\0\0"sv, "\xEF\xBB\xBF"sv, "\xFE\xFF"sv, "\xFF\xFE"sv}) {
        if (!bytes.starts_with(mark)) continue;
        bytes.remove_prefix(mark.size());
        break;
    }
    // Zero bytes count as blanks, so wide characters work too: behind the mark FE FF, 00 3C gives
    // '<'.
    const std::size_t first = bytes.find_first_not_of("\0\n\r "sv);
    return first == bytes.npos ? '\0' : bytes[first];
}

}  // namespace

void CAssetManager::assetLoadProcess(const std::string& name, Content content) {
    std::visit(Cases{
                   [&](Pixels& pixels) { addPicture(name, std::make_shared<Page>(std::move(pixels))); },
                   [&](TiledPicture& tiles) { addPicture(name, std::make_shared<Page>(std::move(tiles))); },
                   [&](XmlPtr& xml) { addXml(name, std::move(xml)); },
                   [&](SoundFile& sound) { addSound(name, std::move(sound)); },
                   [&](std::string& bytes) { addBytes(name, std::move(bytes)); },
                   [&](auto&) { debug("LOG1", "Ignoring unsupported asset type: ", name); },
               },
               content);
}

void CAssetManager::addPicture(const std::string& name, std::shared_ptr<Page> page) {
    const auto texture = std::make_shared<Texture>(std::move(page));
    m_pictures[name] = texture;
    m_textures.add(name, texture);
}

void CAssetManager::addXml(const std::string& name, XmlPtr xml) {
    const std::string_view root = xml->document_element().name();
    // These stay out of m_xmls, so getXml() doesn't find them.
    if (root == "TextureAtlas" || root == "font") {
        m_descriptions.push_back(std::move(xml));
    } else {
        m_xmls[name] = std::move(xml);
    }
}

void CAssetManager::addSound(const std::string& name, SoundFile sound) {
    m_sounds.insert(name);
    World::current().platform().sound.add(name, std::move(sound.bytes));
}

void CAssetManager::addBytes(const std::string& name, std::string bytes) {
    const char first = firstCharacter(bytes);
    if (first == '<') {
        // What looks like XML but can't be read as such goes on and ends as plain bytes.
        if (const Content xml = readXml(bytes); isThere(xml)) return addXml(name, std::get<XmlPtr>(xml));
    }
    if (first == '{' || first == '[') {
        // With exceptions turned off, broken JSON comes back as discarded, and the untouched bytes
        // are kept below.
        auto json = nlohmann::json::parse(bytes, nullptr, false);
        if (!json.is_discarded()) {
            m_objects[name] = std::make_shared<nlohmann::json>(std::move(json));
            return;
        }
    }
    m_byteArrays[name] = std::make_shared<std::string>(std::move(bytes));
}

void CAssetManager::loadAltasXML() {
    // The list is emptied first; a description whose picture is missing is dropped and not tried
    // again.
    const auto descriptions = std::exchange(m_descriptions, {});
    for (const XmlPtr& description : descriptions) {
        if (description->child("TextureAtlas")) makeAtlas(*description);
    }
    // Fonts come second because their picture may be a region of an atlas made above.
    for (const XmlPtr& description : descriptions) {
        if (description->child("font")) World::current().loop().guard([&] { makeFont(*description); });
    }
}

void CAssetManager::makeAtlas(const pugi::xml_document& description) {
    const std::string name = pictureName(description);
    const auto found = m_pictures.find(name);
    if (found == m_pictures.end()) return;
    const std::shared_ptr<Page> page = found->second->page();
    // Has to come before addAtlas(): it removes the whole picture and the regions of an earlier
    // atlas of that name, and would otherwise take new regions of the same names with them. The
    // pointer above keeps the page.
    removeTextureAndAtlas(name);

    m_atlases[name] = addAtlas(m_textures, description.document_element(), page);
}

void CAssetManager::makeFont(const pugi::xml_document& description) {
    const std::string name =
        nameOfFile(description.child("font").child("pages").child("page").attribute("file").value());
    const TexturePtr texture = getTexture(name);
    if (!texture) return;
    debug("Adding bitmap font '", name, "'");
    std::ostringstream text;
    description.save(text);
    Fonts::getInstance().add(name, std::make_shared<BitmapFont>(text.str(), texture));
    // A picture that was loaded by itself is no longer found by name after this. The check spares
    // an atlas of the same name, with its regions.
    if (m_pictures.contains(name)) removeTextureAndAtlas(name);
}

void CAssetManager::removeTextureAndAtlas(const std::string& name) {
    if (m_pictures.erase(name) > 0) m_textures.remove(name);
    const auto atlas = m_atlases.find(name);
    if (atlas == m_atlases.end()) return;
    for (const std::string& region : atlas->second) m_textures.remove(region);
    m_atlases.erase(atlas);
}

void CAssetManager::removeSound(const std::string& name) {
    if (m_sounds.erase(name) > 0) World::current().platform().sound.remove(name);
}

void CAssetManager::removeData(const std::string& name) {
    m_objects.erase(name);
    m_byteArrays.erase(name);
}

// removeSound() erases the name from m_sounds and then uses it again, so it gets a copy and no
// reference into the set. The signal comes last, when nothing is left to be found.
void CAssetManager::dispose() {
    while (!m_sounds.empty()) removeSound(std::string(*m_sounds.begin()));
    m_textures = {};
    m_pictures.clear();
    m_atlases.clear();
    m_xmls.clear();
    m_objects.clear();
    m_byteArrays.clear();
    m_descriptions.clear();
    disposed();
}

}  // namespace marovell
