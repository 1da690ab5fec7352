#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// NAME.fonts lists fonts that the system's packages have, a line each: the name that the game knows it by, and the
// file.
class FontSource : public Source {
public:
    using Source::Source;

    std::vector<Product> products(const Workshop& workshop) override;
    std::vector<Item> items() const override { return {}; }
};

}  // namespace marovell::pack
