/*
 * Makes the text table in read and hands it out in products, so read has to run first; the table
 * is its own key.
 */
#include "pack/text/TextSource.h"

#include "pack/text/TextTable.h"

namespace marovell::pack {

void TextSource::read(Workshop& workshop) {
    m_table = makeTextTable(readFile(m_file), m_name, workshop.textKeys);
}

std::vector<Product> TextSource::products(const Workshop&) {
    const File file{m_target + ".csv", m_table};
    return {{.key = m_table, .files = {file.name}, .finish = [file] { return std::vector{file}; }}};
}

}  // namespace marovell::pack
