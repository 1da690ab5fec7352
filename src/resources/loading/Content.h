#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "display/drawing/TiledPicture.h"
#include "platform/reader/Zip.h"

namespace marovell {

using XmlPtr = std::shared_ptr<const pugi::xml_document>;

struct SoundFile {
    FileBytes bytes;
};

// The documents in a zip file, by their names without ".xml".
using Documents = std::vector<ZipEntry>;

// Data by name, such as the fonts of a language.
using Pack = std::map<std::string, std::shared_ptr<const std::string>>;

// What a resource file holds, decoded. Nothing when there is no file, or when it is broken.
using Content = std::variant<std::monostate, Pixels, TiledPicture, XmlPtr, SoundFile, Documents, Pack, std::string>;

inline bool isThere(const Content& content) {
    return content.index() != 0;
}

// These may run on a worker.
Content readImage(std::string_view file);
Content readTiles(const FileBytes& file);
Content readXml(std::string_view file);
Content readDocuments(const FileBytes& zip);

// From now on each document and each bundle of them is read only once in this process, and kept. For tests, which start
// the game over and over and have no workers.
void keepWhatIsRead(bool keeps = true);

}  // namespace marovell
