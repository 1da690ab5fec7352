#pragma once

#include <string>
#include <vector>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

struct SXMLData {
    XmlPtr m_oXML;
    std::string m_strID;
    std::string m_strGroup;
};

// The documents that came in zip files, nearly all of them clip animations.
class CZipManager {
public:
    static CZipManager& getInstance() { return World::current().single<CZipManager>(); }

    void Add(XmlPtr xml, const std::string& id, const std::string& group = {}) {
        m_documents.push_back({xml, id, group});
    }

    // The first one of that id; nothing when there is none.
    XmlPtr GetXML(std::string_view id) const;

    void DeleteGroupXML(std::string_view group);

private:
    friend class World;
    CZipManager() = default;

    std::vector<SXMLData> m_documents;
};

}  // namespace marovell
