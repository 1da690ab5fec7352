/*
 * Keeps the resource lists as groups of files, which tell the loaders what to fetch and
 * removeResource() what to release. The list of the first screens goes into both the groups and a
 * flat list without repeated ids; start.xml goes into the groups alone. Releasing a group removes
 * its assets by name and then tells the listeners, so that the group can be loaded anew.
 */
#include "resources/loading/CFileListManager.h"

#include <algorithm>
#include <sstream>

#include "resources/loading/CAssetManager.h"
#include "resources/loading/CLoaderManager.h"
#include "resources/loading/FileAddress.h"

namespace marovell {

namespace {

std::string nameOf(const pugi::xml_node& group) {
    return group.first_attribute().value();
}

SFileGroup readGroup(const pugi::xml_node& node) {
    SFileGroup group;
    std::istringstream children(node.attribute("childloadgroup").value());
    // "a,b" gives two groups, an empty attribute none. Blanks aren't trimmed.
    for (std::string child; std::getline(children, child, ',');) group.childloadgroup.push_back(child);
    for (const pugi::xml_node item : node.children()) {
        const auto text = [&](const char* name) { return std::string(item.attribute(name).value()); };
        group.items.push_back({
            .id = text("id"),
            .url = text("url"),
            .extension = FileAddress::extension(text("url")),
            .type = text("type"),
            .group = nameOf(node),
            .preload = text("preload") == "true",
            .zip = text("zip") == "true",
            .size = item.attribute("size").as_ullong(),
        });
    }
    return group;
}

}  // namespace

void CFileListManager::AddXML(const pugi::xml_document* list) {
    if (!list) return;
    for (const pugi::xml_node node : list->document_element().children()) {
        // A group that is read again replaces the earlier one, while addFile() merges its files by
        // id.
        const SFileGroup& group = m_groups[nameOf(node)] = readGroup(node);
        for (const SFileInfo& file : group.items) addFile(file);
    }
}

void CFileListManager::addFile(const SFileInfo& file) {
    if (file.id.empty()) return;
    constexpr const char* common = "gamecommondata";
    const auto known = std::ranges::find(m_fileList, file.id, &SFileInfo::id);
    SFileInfo& entry = known == m_fileList.end() ? m_fileList.emplace_back(file) : *known;
    // An id that contains the common name counts for that group here, whatever group lists it; the
    // group's own items keep theirs.
    entry.group = file.id.find(common) == file.id.npos ? file.group : common;
    entry.extension = file.extension;
    entry.preload = file.preload;
}

void CFileListManager::AddExXML(const pugi::xml_document* list) {
    if (!list) return;
    for (const pugi::xml_node node : list->document_element().children()) {
        SFileGroup group = readGroup(node);
        std::erase_if(group.items, [](const SFileInfo& file) { return !FileAddress::isInside(file.url); });
        for (SFileInfo& file : group.items) file.url = FileAddress::withoutVersion(file.url);
        // A group of which no file is left is skipped, so it can't displace one that is there
        // already.
        if (!group.items.empty()) m_groups[nameOf(node)] = std::move(group);
    }
}

const SFileGroup* CFileListManager::getGroupList(const std::string& group) const {
    const auto found = m_groups.find(group);
    return found == m_groups.end() ? nullptr : &found->second;
}

const SFileInfo* CFileListManager::GetFileInfo(const std::string& id) const {
    const auto found = std::ranges::find(m_fileList, id, &SFileInfo::id);
    return found == m_fileList.end() ? nullptr : &*found;
}

void CFileListManager::removeResource(const std::string& group) {
    const SFileGroup* list = getGroupList(group);
    if (!list) return;
    CAssetManager& assets = CAssetManager::getInstance();
    for (const SFileInfo& file : list->items) {
        const std::string name = FileAddress::assetName(file.id);
        // Each kind of asset has its own store, and the extension tells which; what is neither
        // sound, XML nor picture, such as JSON, lies with the data.
        if (file.extension == "mp3") {
            assets.removeSound(name);
        } else if (file.extension == "xml" || file.extension == "fnt") {
            assets.removeXml(name);
        } else if (file.extension == "png" || file.extension == "atf" || file.extension == "tex") {
            assets.removeTextureAndAtlas(name);
        } else {
            assets.removeData(name);
        }
        CLoaderManager::getInstance().Remove(file.id);
    }
    // Comes last: each CGameDataLoading forgets the group here, and a listener that loads it again
    // must not lose the new assets to the loop above.
    removed(group);
}

}  // namespace marovell
