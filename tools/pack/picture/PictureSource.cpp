/*
 * Turns the pictures of a folder into one PNG product each, out of what read() has put into
 * m_drawings by the time products() is called.
 */
#include "pack/picture/PictureSource.h"

#include "platform/reader/Picture.h"

namespace marovell::pack {

void PictureSource::read(Workshop& workshop) {
    for (const auto& file : std::filesystem::directory_iterator(m_file)) {
        const std::string name = m_name + "/" + file.path().filename().string();
        for (Drawing& drawing : readDrawings(file, name, workshop)) {
            m_drawings.push_back(std::move(drawing));
        }
    }
}

std::vector<Product> PictureSource::products(const Workshop&) {
    std::vector<Product> products;
    for (const Drawing& drawing : m_drawings) {
        const std::string file = m_target + "/" + drawing.name + ".png";
        // `finish` keeps a reference into m_drawings, so that vector must not change until the
        // products are done.
        products.push_back({.key = drawing.svg, .files = {file}, .finish = [file, &drawing] {
                                return std::vector{File{file, writePng(drawing.draw(1))}};
                            }});
    }
    return products;
}

}  // namespace marovell::pack
