#include "resources/loading/CZipManager.h"

#include <algorithm>

namespace marovell {

XmlPtr CZipManager::GetXML(std::string_view id) {
    const auto found = std::ranges::find(m_documents, id, &SXMLData::m_strID);
    if (found == m_documents.end()) return nullptr;
    if (const auto* text = std::get_if<std::string>(&found->m_oXML)) {
        const Content read = readXml(*text);
        found->m_oXML = isThere(read) ? std::get<XmlPtr>(read) : nullptr;
    }
    return std::get<XmlPtr>(found->m_oXML);
}

void CZipManager::DeleteGroupXML(std::string_view group) {
    std::erase_if(m_documents, [&](const SXMLData& document) { return document.m_strGroup == group; });
}

}  // namespace marovell
