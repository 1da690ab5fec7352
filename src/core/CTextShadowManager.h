#pragma once

#include <memory>
#include <string>
#include <vector>

#include "display/Container.h"
#include "display/TextField.h"
#include "platform/World.h"

namespace marovell {

// Gives texts a black shadow: a second text behind them, or an effect of the text itself.
class CTextShadowManager {
public:
    static CTextShadowManager& getInstance() { return World::current().single<CTextShadowManager>(); }

    // Nobody here calls these.
    static void onDropShadown(TextField& text) { text.shadow(TextShadow{}); }
    static void onGlowFilter(TextField& text) { text.glow(TextGlow{.radius = 2}); }
    // Puts a copy of a text into its container, in the text's place; the text comes on top.
    std::shared_ptr<TextField> MakeShadow(Container& container, TextField& text,
                                          const std::string& font = "nanumgothic");
    void removeAllShadowTextField();
    // A copy that the caller puts behind the text.
    static std::shared_ptr<TextField> MakeShadowText(const TextField& text, double x = 2, double y = 2,
                                                     double alpha = 0.7);

private:
    friend class World;
    CTextShadowManager() = default;

    std::vector<std::weak_ptr<Node>> m_shadows;  // those of MakeShadow()
};

}  // namespace marovell
