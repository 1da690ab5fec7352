#pragma once

#include <string>
#include <variant>
#include <vector>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

struct ClipDocument;

struct SXMLData {
    std::variant<ZipEntry, XmlPtr> m_oXML;
    std::string m_strID;
    std::string m_strGroup;
    std::shared_ptr<const ClipDocument> m_clip = {};
};

// The documents that came in zip files, nearly all of them clip animations. Each stays packed until somebody asks for
// it: read, it takes fifty times that memory. All go with the display, as the other assets do.
class CZipManager : public Owner {
public:
    static CZipManager& getInstance() { return World::current().single<CZipManager>(); }

    void Add(std::variant<ZipEntry, XmlPtr> xml, const std::string& id, const std::string& group = {}) {
        m_documents.push_back({std::move(xml), id, group});
    }

    // The first one of that id; nothing when there is none, or it is no XML.
    XmlPtr GetXML(std::string_view id);

    // What `read` makes of that document at the first call. Only that is kept.
    using Reader = std::shared_ptr<const ClipDocument> (*)(std::string_view id, const XmlPtr& document);
    std::shared_ptr<const ClipDocument> GetClip(std::string_view id, Reader read);

    void DeleteGroupXML(std::string_view group);

private:
    friend class World;
    CZipManager();

    std::vector<SXMLData> m_documents;
};

}  // namespace marovell
