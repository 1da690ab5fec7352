/*
 * Sets up a throwaway project folder on the disk, runs the Builder over it and hands back what was
 * packed as bytes, XML or pixels. Sources go below assets first, then build() reports its
 * problems, and only after that do the readers find their files below pack. Sources can be changed
 * or removed between two builds, as the folder lasts as long as the object.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <map>
#include <string>

#include "display/drawing/TiledPicture.h"
#include "pack/Builder.h"
#include "pack/picture/AtlasPage.h"
#include "platform/reader/Picture.h"
#include "support/TemporaryFolder.h"

namespace marovell::pack {

// A project of a few sources on the disk, and its pack.
class SmallProject {
public:
    using Sources = std::map<std::string, std::string>;

    explicit SmallProject(const Sources& sources = {}) {
        for (const char* folder : {"picture", "clip", "sound"}) create_directories(m_folder / "tools/pack" / folder);
        for (const auto& [name, content] : sources) write(name, content);
    }

    void write(const std::string& name, const std::string& content) {
        create_directories((m_folder / "assets" / name).parent_path());
        std::ofstream(m_folder / "assets" / name, std::ios::binary) << content;
    }
    void remove(const std::string& name) { std::filesystem::remove(m_folder / "assets" / name); }

    Problems build() const { return Builder(m_folder, m_folder, pack()).build(); }

    Path pack() const { return m_folder / "pack"; }
    std::string read(const std::string& file) const { return readFile(pack() / file); }
    pugi::xml_document readXml(const std::string& file) const { return parseXml(read(file), file); }
    Pixels readPixels(const std::string& file) const { return readPicture(read(file)).value(); }
    Pixels readAtlas(const std::string& file) const {
        constexpr int inner = TileGrid::inner;
        const TiledPicture picture = TiledPicture::read(FileBytes(read(file))).value();
        const TileGrid& grid = picture.grid();
        // The page is made of whole tiles, so either side is a multiple of inner.
        Pixels page(grid.columns(0) * inner, grid.rows(0) * inner), tile(TileGrid::side, TileGrid::side);
        for (int row = 0; row < grid.rows(0); ++row) {
            for (int column = 0; column < grid.columns(0); ++column) {
                picture.unpack(grid.number(0, column, row), tile);
                // Copying starts at pixel 1, 1 of the tile and leaves its rim out, so the inner
                // parts meet edge to edge: column 2 lands at x = 2 * inner.
                paste(page, {column * inner, row * inner}, tile, {1, 1, inner, inner});
            }
        }
        return page;
    }

private:
    // Must stay above m_folder, which is initialised from its path.
    const TemporaryFolder m_temporary;
    const Path m_folder = m_temporary.path;
};

inline std::string svg(const std::string& size, const std::string& content) {
    return R"(<svg xmlns="http://www.w3.org/2000/svg" )" + size + ">" + content + "</svg>";
}

}  // namespace marovell::pack
