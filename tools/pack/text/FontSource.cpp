/*
 * Makes a product of each line in the list, whose key comes from the file's name and size; the
 * font itself is read only when finish is called.
 */
#include "pack/text/FontSource.h"

#include <sstream>

namespace marovell::pack {

std::vector<Product> FontSource::products(const Workshop& workshop) {
    std::vector<Product> fonts;
    std::istringstream lines(readFile(m_file));
    // Without a slash, npos + 1 is 0 and the folder is empty.
    const std::string folder = m_name.substr(0, m_name.rfind('/') + 1);
    for (std::string name, file; lines >> name >> file;) {
        const std::string target = folder + name + Path(file).extension().string();
        const Path path = workshop.fonts / file;
        fonts.push_back({.key = file + std::to_string(file_size(path)), .files = {target}, .finish = [target, path] {
                             return std::vector{File{target, readFile(path)}};
                         }});
    }
    return fonts;
}

}  // namespace marovell::pack
