#pragma once

#include "display/Image.h"
#include "ui/loading/LoadingParts.h"

namespace marovell {

// What the player sees while a table opens: a picture and a moving sign for its kind of game, a line of words, and for
// tournaments a cup in the spotlight and a tip.
class CLoadingCover : public Container {
public:
    enum class Kind { freeBet, roundTournament, spinAndGo };

    explicit CLoadingCover(bool isHalloween);

    void show(Kind kind);
    void hide();
    void text(std::string_view text) { m_line->text(text); }

private:
    void makeDescription();
    void chooseTip();
    void play(std::shared_ptr<CClipEffect>& sign, const char* name, Point place, double size = 1);

    std::shared_ptr<Image> m_picture = std::make_shared<Image>();
    std::shared_ptr<Node> m_dim;
    std::shared_ptr<CClipEffect> m_rays = loadingEffect("mainloadingeffect");
    std::shared_ptr<Image> m_front = std::make_shared<Image>();  // what the dimming leaves out
    std::shared_ptr<CClipEffect> m_cards, m_wheel;               // made when they are first seen
    std::shared_ptr<Container> m_signs = std::make_shared<Container>();
    std::shared_ptr<Container> m_description = std::make_shared<Container>();
    std::shared_ptr<TextField> m_tipTitle, m_tip;
    std::shared_ptr<LoadingLine> m_line = std::make_shared<LoadingLine>();
};

}  // namespace marovell
