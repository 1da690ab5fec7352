/*
 * Keeps documents in the order they came and parses them on demand. GetXML() puts the parsed
 * document in place of the packed one, while GetClip() parses in passing and keeps only the clip.
 */
#include "resources/loading/CZipManager.h"

#include <algorithm>

#include "resources/loading/CAssetManager.h"

namespace marovell {

static XmlPtr parsed(const SXMLData& document) {
    const auto* const packed = std::get_if<ZipEntry>(&document.m_oXML);
    if (!packed) return std::get<XmlPtr>(document.m_oXML);
    const Content read = readXml(packed->content());
    return isThere(read) ? std::get<XmlPtr>(read) : nullptr;
}

CZipManager::CZipManager() {
    CAssetManager::getInstance().disposed.add({*this, [this] { m_documents.clear(); }});
}

XmlPtr CZipManager::GetXML(std::string_view id) {
    const auto found = std::ranges::find(m_documents, id, &SXMLData::m_strID);
    if (found == m_documents.end()) return nullptr;
    // A broken document is replaced by a null pointer, so it is not unpacked and parsed again at
    // the next call.
    found->m_oXML = parsed(*found);
    return std::get<XmlPtr>(found->m_oXML);
}

std::shared_ptr<const ClipDocument> CZipManager::GetClip(std::string_view id, Reader read) {
    const auto found = std::ranges::find(m_documents, id, &SXMLData::m_strID);
    // For an unknown id `read` is called with no document each time, and its result is not kept.
    if (found == m_documents.end()) return read(id, nullptr);
    if (!found->m_clip) found->m_clip = read(id, parsed(*found));
    return found->m_clip;
}

void CZipManager::DeleteGroupXML(std::string_view group) {
    std::erase_if(m_documents, [&](const SXMLData& document) { return document.m_strGroup == group; });
}

}  // namespace marovell
