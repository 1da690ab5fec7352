#pragma once

#include <pugixml.hpp>
#include <string>

namespace marovell {

// A file on the list of the resource server, and its copy on this device.
struct StorageFile {
    explicit StorageFile(const pugi::xml_node& item);

    // Whether it has to be downloaded. A copy that is of no use any more is deleted.
    bool check() const;

    // Keeps what was downloaded, and notes its version. False when the disk refuses it.
    bool downloadComplete(const std::string& bytes) const;

    std::string strId;
    std::string name;       // its address on the server, with the version
    std::string localName;  // without it: how the game asks for the copy
    std::string version;
    std::size_t size;  // about
    bool bDelete;      // the copy is to go
};

}  // namespace marovell
