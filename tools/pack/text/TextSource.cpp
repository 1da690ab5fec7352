#include "pack/text/TextSource.h"

#include "pack/text/TextTable.h"

namespace marovell::pack {

std::vector<Product> TextSource::products(const Workshop&) {
    const std::string file = m_target + ".csv";
    const std::string table = makeTextTable(readFile(m_file), m_name);
    return {{.key = table, .files = {file}, .finish = [file, table] { return std::vector{File{file, table}}; }}};
}

}  // namespace marovell::pack
