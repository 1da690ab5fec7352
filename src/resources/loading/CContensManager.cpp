/*
 * Flattens XML documents of values into one map, whose keys join the first attribute of a group
 * and the id of an entry.
 */
#include "resources/loading/CContensManager.h"

#include "base/CDebug.h"

namespace marovell {

void CContensManager::AddXML(const pugi::xml_document* document, const std::string& fileName) {
    if (!document) return debug("ERROR", "AddXML의 인자값이 null입니다. FileName:", fileName);
    for (const pugi::xml_node group : document->document_element().children()) {
        const std::string name = group.first_attribute().value();
        for (const pugi::xml_node entry : group.children()) {
            if (const auto id = entry.attribute("id")) {
                // emplace() doesn't overwrite, so of two entries with one key the first stays.
                m_values.emplace(name + "." + id.value(), entry.attribute("value").value());
            }
        }
    }
}

std::string CContensManager::GetContens(std::string_view key) const {
    const auto found = m_values.find(key);
    return found == m_values.end() ? "" : found->second;
}

}  // namespace marovell
