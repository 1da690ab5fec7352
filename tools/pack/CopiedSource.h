#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// A file that goes into the pack as it is: data in XML or JSON. XML is checked.
class CopiedSource : public Source {
public:
    using Source::Source;

    void read(Workshop&) override;
    std::vector<Product> products(const Workshop&) override;
    std::vector<Item> items() const override;

private:
    std::string m_content;
    std::string m_type;
};

}  // namespace marovell::pack
