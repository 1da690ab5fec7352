#pragma once

#include <string>

#include "pack/Source.h"

namespace marovell::pack {

// Makes a screen's layout in the game's format of a shorter one:
//
//   <layout name="alertpopup">
//     <container id="oMainPopup" x="400" y="85">
//       <image id="back" picture="Popup_Back"/>               a picture; without `picture` that of the id
//       <text id="title" x="20" y="30" width="494" height="60" size="38" colour="#FFF4D6">Words</text>
//       <button id="ok" x="200" y="380" down="Ok_Down" off="Ok_Off">
//         <label width="134" height="70" size="30" colour="#FFFFFF">OK</label>
//       </button>
//       <sprite id="glow" x="10" y="10"/>                     empty: the screen fills it
//       <place id="seat1" x="1146" y="348"/>                  only a place that the screen reads
//     </container>
//   </layout>
//
// A picture or a button with `width` or `height` takes that size, by its slices if it has some. A picture that nobody
// looks for needs no id. A button finds the pictures NAME_Down and NAME_Off by itself.
//
// A text or a label is centred unless `align` or `valign` say something else. key="189" gives it that text of the
// table, lettering="title" one of the letterings of display/Lettering.h, font="levelfont" a font.
//
// Each element can have visible="false", `touchable`, `alpha`, `scale`, `rotation` in degrees, blend="add", and
// `pivotX` and `pivotY` in its own units. An attribute that is empty counts as not written; all others stay as they
// are.
class LayoutMaker {
public:
    explicit LayoutMaker(const Workshop& workshop) : m_workshop(workshop) {}

    // Raises an error when the source is wrong.
    std::string make(const pugi::xml_node& layout) const;

private:
    void write(const pugi::xml_node& source, pugi::xml_node target, bool isPassed) const;
    void writeText(const pugi::xml_node& source, pugi::xml_node element) const;
    void findLooks(pugi::xml_node button) const;
    void check(const pugi::xml_node& element, bool isPassed) const;

    const Workshop& m_workshop;
};

}  // namespace marovell::pack
