#pragma once

#include "display/TextField.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

// A line in the loading screen's own letters: bold ones of the player's language, with a dark line around them.
std::shared_ptr<TextField> loadingText(double width, double height, double size, Color color);

// A line of words under way, on a dark band on which they can be read in front of any picture. Its middle is at 0,0.
class LoadingLine : public Container {
public:
    static constexpr Color blue = 0x328EFF;

    LoadingLine();

    void text(std::string_view text);  // without one nothing is seen
    void color(Color color) { m_words->color(color); }

private:
    std::shared_ptr<TextField> m_words;
};

// An animation that goes on as long as it is played. One that could not be loaded holds nobody up: nothing is seen.
std::shared_ptr<CClipEffect> loadingEffect(const char* name);

}  // namespace marovell
