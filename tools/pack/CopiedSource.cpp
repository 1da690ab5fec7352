#include "pack/CopiedSource.h"

#include "pack/Problem.h"

namespace marovell::pack {

void CopiedSource::read(Workshop&) {
    m_content = readFile(m_file);
    if (m_file.extension() != ".xml") return;
    const pugi::xml_document document = parseXml(m_content, m_name);
    const pugi::xml_node root = document.document_element();
    if (std::string_view(root.name()) != "variables") return;
    m_type = "gamedata";
    for (const pugi::xml_node group : root.children("group")) {
        if (std::string_view(group.first_attribute().name()) != "id") {
            throw Problem(m_name, "id has to be the first attribute of each group");
        }
    }
}

std::vector<Product> CopiedSource::products(const Workshop&) {
    return {{.key = m_content, .files = {m_name}, .finish = [this] { return std::vector{File{m_name, m_content}}; }}};
}

std::vector<Item> CopiedSource::items() const {
    return {{id() + m_file.extension().string(), m_name, m_type}};
}

}  // namespace marovell::pack
