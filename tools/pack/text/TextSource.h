#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// NAME.texts becomes the text table NAME.csv. The game reads that by itself: no resource list names it.
class TextSource : public Source {
public:
    using Source::Source;

    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override { return {}; }
};

}  // namespace marovell::pack
