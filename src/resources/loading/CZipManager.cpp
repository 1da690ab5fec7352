#include "resources/loading/CZipManager.h"

#include <algorithm>

namespace marovell {

XmlPtr CZipManager::GetXML(std::string_view id) const {
    const auto found = std::ranges::find(m_documents, id, &SXMLData::m_strID);
    return found == m_documents.end() ? nullptr : found->m_oXML;
}

void CZipManager::DeleteGroupXML(std::string_view group) {
    std::erase_if(m_documents, [&](const SXMLData& document) { return document.m_strGroup == group; });
}

}  // namespace marovell
