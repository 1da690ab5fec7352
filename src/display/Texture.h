#pragma once

#include <memory>
#include <vector>

#include "display/Geometry.h"
#include "display/drawing/Patch.h"

namespace marovell {

class Page;
class Texture;

// Textures are shared by whoever shows them and never change. A null one is a picture that is missing: it draws
// nothing.
using TexturePtr = std::shared_ptr<const Texture>;

// A picture that nodes can show: a part of a page. An atlas may have cut off its transparent border; width and height
// still count it, so that nobody notices. One transparent pixel that is left around it, even outside of width and
// height, makes its edges smooth when it is turned.
class Texture {
public:
    // A whole page. `density` is the number of its pixels to one stage unit.
    explicit Texture(std::shared_ptr<Page> page, double density = 1);

    // A region of a page, in pixels, that is placed at `offset` in a picture of the given full size, in pixels too.
    Texture(std::shared_ptr<Page> page, const Rect& region, Point offset, double fullWidth, double fullHeight,
            double density = 1);

    // How the picture takes another size: by stretching its `centre` alone, which has no height in a bar whose ends
    // grow with it; or by being repeated. Without either it is stretched as a whole.
    struct Slices {
        Rect centre = {};
        bool isTile = false;
    };
    const Slices& slices() const { return m_slices; }
    void slices(const Slices& slices) { m_slices = slices; }

    // A part of this texture, in stage units.
    TexturePtr part(const Rect& rect) const;

    const std::shared_ptr<Page>& page() const { return m_page; }
    double density() const { return m_density; }
    double width() const { return m_width; }
    double height() const { return m_height; }

    // Adds what shows `source`, a part of this texture, stretched over a place in a node's own space.
    void paint(std::vector<Patch>& patches, const Rect& source, const Rect& place, Ink ink = {}) const;
    void paint(std::vector<Patch>& patches, const Rect& place, Ink ink = {}) const {
        paint(patches, {0, 0, m_width, m_height}, place, ink);
    }

private:
    Rect pictureIn(const Rect& source) const;  // what of the region lies in a part of the texture
    Rect pixels(const Rect& picture) const;    // where that is on the page

    std::shared_ptr<Page> m_page;
    double m_density;
    double m_width, m_height;  // with what was cut off
    Rect m_picture;            // where the region lies in that, all in stage units
    Point m_corner;            // of the region in the page, in pixels
    Slices m_slices;
};

}  // namespace marovell
