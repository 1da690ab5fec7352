/*
 * Expands the templates of one layout into m_layout, from which the finished document is made.
 */
#include "pack/layout/LayoutSource.h"

#include "pack/Problem.h"
#include "pack/layout/LayoutMaker.h"

namespace marovell::pack {

void LayoutSource::read(Workshop& workshop) {
    workshop.templates.writeOut(parseXml(readFile(m_file), m_name), m_layout, {}, m_name);
}

std::vector<Product> LayoutSource::products(const Workshop& workshop) try {
    // The layout is made at once because its content is the key; the product's function only hands
    // over the file.
    const File file{m_target + ".xml", LayoutMaker(workshop).make(m_layout.document_element())};
    return {{file.content, {file.name}, {}, [file] { return std::vector{file}; }}};
} catch (const std::exception& error) {
    throw Problem(m_name, error.what());
}

}  // namespace marovell::pack
