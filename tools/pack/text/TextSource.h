#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// NAME.texts becomes the text table NAME.csv. The game reads that by itself: no resource list names it.
class TextSource : public Source {
public:
    using Source::Source;

    void read(Workshop& workshop) override;
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override { return {}; }

private:
    std::string m_table;
};

}  // namespace marovell::pack
