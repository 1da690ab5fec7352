#include "ui/layout/SControlInfo.h"

#include <limits>
#include <numbers>

namespace marovell {

SControlInfo::SControlInfo(const pugi::xml_node& element) {
    const auto text = [&element](const char* name) { return element.attribute(name).as_string(); };
    const auto number = [&element](const char* name) {
        return element.attribute(name).as_double(std::numeric_limits<double>::quiet_NaN());
    };
    strParent = text("parent");
    strid = text("id");
    strType = text("type");
    nX = number("x");
    nY = number("y");
    nWidth = number("width");
    nHeight = number("height");
    iSize = element.attribute("size").as_int();
    uColor = element.attribute("color").as_uint();
    nScaleX = number("scaleX");
    nScaleY = number("scaleY");
    strAlign = text("align");
    strTxt = text("text");
    bPass = std::string_view(text("pass")) == "true";
    strFontBold = text("fontbold");
    strSameId = text("samelabel");
    strDisableId = text("buttondisable");
    strDownId = text("buttonDown");
    look = {.isVisible = element.attribute("visible").as_bool(true),
            .addsLight = std::string_view(text("blend")) == "add",
            .alpha = element.attribute("alpha").as_double(1),
            .scale = element.attribute("scale").as_double(1),
            .rotation = element.attribute("rotation").as_double() * std::numbers::pi / 180,
            .pivot = {element.attribute("pivotX").as_double(), element.attribute("pivotY").as_double()}};
    if (const pugi::xml_attribute touchable = element.attribute("touchable")) look.isTouchable = touchable.as_bool();
    words = {text("key"), text("lettering"), text("font"), text("valign"), !element.attribute("color").empty()};
}

void SControlInfo::copy(const SControlInfo& other) {
    const auto shown = oDisplayObject;
    *this = other;
    oDisplayObject = shown;
}

void SControlInfo::dispose() {
    if (oDisplayObject) oDisplayObject->dispose();
    oDisplayObject.reset();
    oDisplayObjectParent.reset();
}

}  // namespace marovell
