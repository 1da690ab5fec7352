#pragma once

#include "pack/Source.h"

namespace marovell::pack {

// A folder of pictures that become one: NAME.tex (see TiledPicture.h), and NAME.xml that tells where each is.
//
//   <TextureAtlas imagePath="home.tex" scale="2">
//     <SubTexture name="lock" x="4" y="4" width="180" height="188" frameX="-6" frameY="0" frameWidth="192" .../>
//
// A bitmap font in it, see LetterSheet.h, is a region, too, and has its own description beside the atlas.
//
// A picture with words is followed by its translations, see Wording.h: regions of the same name, with language="de".
//
// All numbers are pixels of the image; `scale` of them make a stage unit. A region is what can be seen of a picture
// with a thin transparent border, which gives it smooth edges when it is turned. The frame is the whole picture, seen
// from the region's corner.
//
// A picture or a cut can say how it takes another size, in stage units: slices="46 90 1 1" is the centre of nine
// slices, slices="11 1" the left end and the middle of a bar, and slices="tile" repeats it.
//
// A glow or a ray must fade within its picture. Where it goes on in another picture, or ends behind something, the
// picture or cut says so: open="top bottom".
//
// A file atlas.xml in the folder can say <atlas scale="1"/>: backdrops and glows need no more than a pixel to the unit.
// Or <atlas shrinks="true"/>: its pictures are also shown at less than half their size, and stay smooth then.
// Or <atlas format="png"/>, where a list asks for NAME.png: the game then makes the tiles itself.
class AtlasSource : public Source {
public:
    using Source::Source;

    static const std::string& format();  // another one when the game's code writes .tex files in another way

    std::string code() const override { return "picture"; }
    void read(Workshop& workshop) override;
    std::vector<Product> products(const Workshop& workshop) override;
    std::vector<Item> items() const override;

private:
    void add(Drawing drawing, Workshop& workshop, const std::string& name);
    void expectWholeLights() const;
    std::vector<File> pack();

    int m_scale = 2;  // sharp on a display of twice the stage's size
    bool m_shrinks = false;
    std::string m_extension = ".tex";
    std::vector<Drawing> m_drawings;
    std::vector<Pixels> m_pictures;
    std::vector<File> m_fonts;
};

}  // namespace marovell::pack
