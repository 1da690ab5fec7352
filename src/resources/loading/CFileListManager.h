#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

// A file of a resource list.
struct SFileInfo {
    std::string id;
    std::string url;
    std::string extension;  // of the url
    std::string type;       // "gamedata", "uidata" or "zip"
    std::string group;
    bool preload = false;
    bool zip = false;  // a scrambled pack
    std::size_t size = 0;
};

struct SFileGroup {
    std::vector<std::string> childloadgroup;  // groups that are loaded together with it
    std::vector<SFileInfo> items;
};

// Knows the files that the game loads, in groups: those of the first screens, and those of start.xml.
class CFileListManager {
public:
    static CFileListManager& getInstance() { return World::current().single<CFileListManager>(); }

    // Takes the list of the first screens; one that it has already changes nothing.
    void AddXML(const pugi::xml_document* list);

    // Takes start.xml, in which addresses may carry versions. Files outside of the resource folder are left out.
    void AddExXML(const pugi::xml_document* list);

    // Nothing when there is no such group, or no such file on the first list.
    const SFileGroup* getGroupList(const std::string& group) const;

    const std::vector<SFileInfo>& gs_aFileList() const { return m_fileList; }  // of the first list

    // Gives back the memory of a group's files.
    void removeResource(const std::string& group);
    Signal<const std::string&> removed;

    // Nobody here calls this.
    const SFileInfo* GetFileInfo(const std::string& id) const;

private:
    friend class World;
    CFileListManager() = default;

    void addFile(const SFileInfo& file);

    std::map<std::string, SFileGroup> m_groups;
    std::vector<SFileInfo> m_fileList;
};

}  // namespace marovell
