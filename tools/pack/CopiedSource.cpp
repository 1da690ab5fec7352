/*
 * Takes a file over unchanged: read loads it and looks inside only if it is XML, products gives
 * out the same bytes under the same name, and items names the file for a resource list. Both need
 * what read has stored, so read comes first.
 */
#include "pack/CopiedSource.h"

#include "pack/Problem.h"

namespace marovell::pack {

void CopiedSource::read(Workshop&) {
    m_content = readFile(m_file);
    if (m_file.extension() != ".xml") return;
    const pugi::xml_document document = parseXml(m_content, m_name);
    if (std::string_view(document.document_element().name()) == "variables") m_type = "gamedata";

    // The game knows groups and language files by their first attribute.
    for (const pugi::xpath_node named : document.select_nodes("/*[@id] | /*/group")) {
        // A root without an id is not looked at, but a group right below it is in any case, so one
        // with no attributes fails too.
        if (std::string_view(named.node().first_attribute().name()) != "id") {
            throw Problem(m_name, "id has to be the first attribute of <" + std::string(named.node().name()) + ">");
        }
    }
}

std::vector<Product> CopiedSource::products(const Workshop&) {
    // The function holds this source by pointer, so the source has to outlive its product.
    return {{.key = m_content, .files = {m_name}, .finish = [this] { return std::vector{File{m_name, m_content}}; }}};
}

std::vector<Item> CopiedSource::items() const {
    // The extension stays in the id: "main/levels.json" gets "levels.json".
    return {{id() + m_file.extension().string(), m_name, m_type}};
}

}  // namespace marovell::pack
