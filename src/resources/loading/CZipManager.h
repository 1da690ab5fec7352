#pragma once

#include <string>
#include <variant>
#include <vector>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

struct SXMLData {
    std::variant<std::string, XmlPtr> m_oXML;  // its text, until somebody asks for it
    std::string m_strID;
    std::string m_strGroup;
};

// The documents that came in zip files, nearly all of them clip animations. Each is read when it is first asked for:
// then it takes five times the memory of its text.
class CZipManager {
public:
    static CZipManager& getInstance() { return World::current().single<CZipManager>(); }

    void Add(std::variant<std::string, XmlPtr> xml, const std::string& id, const std::string& group = {}) {
        m_documents.push_back({std::move(xml), id, group});
    }

    // The first one of that id; nothing when there is none, or it is no XML.
    XmlPtr GetXML(std::string_view id);

    void DeleteGroupXML(std::string_view group);

private:
    friend class World;
    CZipManager() = default;

    std::vector<SXMLData> m_documents;
};

}  // namespace marovell
