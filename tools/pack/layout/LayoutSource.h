/*
 * Declares the source of a single layout: read fills m_layout, so it has to run before products,
 * while items only names the result.
 */
#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// NAME.layout becomes NAME.xml, a screen's layout.
class LayoutSource : public Source {
public:
    using Source::Source;

    void read(Workshop& workshop) override;
    std::vector<Product> products(const Workshop& workshop) override;
    std::vector<Item> items() const override { return {{id() + ".xml", m_target + ".xml", "uidata"}}; }

private:
    pugi::xml_document m_layout;
};

}  // namespace marovell::pack
