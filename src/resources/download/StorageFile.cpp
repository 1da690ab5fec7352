/*
 * Decides for one entry of the list whether its file must be downloaded, and stores it afterwards.
 * check weighs the copy on the disk, the version noted in CVerCheckSql and the entry's delete
 * mark; downloadComplete writes the file and notes the new version, which the next check compares.
 * The noted versions must have been read before check is called.
 */
#include "resources/download/StorageFile.h"

#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "platform/Platform.h"
#include "resources/download/CVerCheckSql.h"
#include "resources/loading/FileAddress.h"
#include "resources/storage/URLs.h"

namespace marovell {
namespace {

Files& files() {
    return World::current().platform().files;
}

Path placeOf(const std::string& name) {
    return URLs::getInstance().ROOT() / Path(name).lexically_normal();
}

// Copies are in folders of the storage root. Beside these lie the game's databases and their journals, whose names have
// a point; a folder of such a name would be in their way.
bool hasPlace(const std::string& name) {
    // The path is normalized first, so "img/../a.db" becomes "a.db", has no folder and is refused.
    // "v1.2/a.png" is refused for the point in its folder.
    const std::string folder = Path(name).lexically_normal().parent_path();
    return FileAddress::isInside(name) && !folder.empty() && folder.find('.') == folder.npos;
}

}  // namespace

StorageFile::StorageFile(const pugi::xml_node& item)
    : strId(item.attribute("id").value()),
      name(item.attribute("url").value()),
      localName(FileAddress::withoutVersion(name)),
      version(FileAddress::version(name)),
      size(item.attribute("size").as_ullong()),
      bDelete(std::string_view(item.attribute("fileDel").value()) == "true") {}

bool StorageFile::check() const {
    if (!hasPlace(localName)) return false;
    // Without a copy on the disk the noted version doesn't matter: the file is fetched even if its
    // version is known.
    if (CGlobalInfo::getInstance().gs_bDevPage() || !files().exists(placeOf(localName))) return true;

    const auto& versions = CVerCheckSql::getInstance().gs_oVersionData();
    const auto known = versions.find(localName);
    // Versions are compared as text for equality only, so a lower one on the server is a change,
    // too. A copy without a noted version counts as changed.
    const bool hasChanged = known == versions.end() || known->second != version;
    if (!hasChanged) SDefine::s_trace("같은 값이 들어온다.");
    // A changed zip is removed before its download; other changed files stay until the new bytes
    // are written over them.
    if (bDelete || (hasChanged && name.find(".zip") != name.npos)) files().remove(placeOf(localName));
    return hasChanged && !bDelete;
}

bool StorageFile::downloadComplete(const std::string& bytes) const {
    // The version is noted only after the write has succeeded; otherwise the note would name a
    // version that isn't on the disk.
    if (!files().write(placeOf(localName), bytes)) return false;
    CVerCheckSql& versions = CVerCheckSql::getInstance();
    // The map mirrors the table and so tells whether there is a row to update or one must be
    // inserted.
    if (versions.gs_oVersionData().contains(localName)) {
        versions.addUpdateItem(localName, version);
    } else {
        versions.addItem(localName, version, strId);
    }
    return true;
}

}  // namespace marovell
