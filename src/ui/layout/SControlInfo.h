#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>

#include "display/Node.h"

namespace marovell {

// One element of a layout, as it is written there. Screens also read places from elements that are not shown. A number
// that is not written is not-a-number.
struct SControlInfo {
    SControlInfo() = default;
    explicit SControlInfo(const pugi::xml_node& element);

    void copy(const SControlInfo& other);  // all but what it shows
    void dispose();                        // ends what it shows

    std::shared_ptr<Node> oDisplayObject;      // nothing when the element was not built
    std::weak_ptr<Node> oDisplayObjectParent;  // what it was built into

    std::string strParent;
    std::string strid;
    std::string strType;
    double nX = 0, nY = 0;
    double nWidth = 0, nHeight = 0;
    int iSize = 0;
    Color uColor = 0;
    double nScaleX = 0, nScaleY = 0;
    std::string strAlign;
    std::string strTxt;
    bool bPass = false;  // it is not built
    std::string strFontBold = "true";
    std::string strSameId;  // the texture, when it isn't that of the id
    std::string strDisableId;
    std::string strDownId;

    struct Look {
        bool isVisible = true;
        std::optional<bool> isTouchable = {};
        bool addsLight = false;
        double alpha = 1, scale = 1, rotation = 0;
        Point pivot = {};
    } look;
    struct Words {
        std::string key, lettering, font, valign;
        bool hasColour = false;
    } words;

    const std::string& texture() const { return strSameId.empty() ? strid : strSameId; }
};

}  // namespace marovell
