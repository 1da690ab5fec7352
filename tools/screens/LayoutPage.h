#pragma once

#include "ui/layout/CGUIManager.h"

namespace marovell::gallery {

// A layout as its screen gets it. The places that screens only read are marked with crosses.
class LayoutPage : public Container {
public:
    explicit LayoutPage(const std::string& name);

private:
    CGUIManager m_gui;
};

}  // namespace marovell::gallery
