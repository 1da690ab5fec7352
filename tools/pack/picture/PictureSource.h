#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// A folder of pictures that stay single: NAME/PICTURE.png for each, with a pixel to each stage unit. The game gets them
// from a web server, as it gets photos.
class PictureSource : public Source {
public:
    using Source::Source;

    std::string code() const override { return "picture"; }
    void read(Workshop& workshop) override;
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override { return {}; }

private:
    std::vector<Drawing> m_drawings;
};

}  // namespace marovell::pack
