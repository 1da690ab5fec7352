#include "league/LeagueEffects.h"

namespace marovell::league {
namespace {

class StayingEffect : public Container {
public:
    const std::shared_ptr<CClipEffect> effect =
        std::make_shared<CClipEffect>(Task{*this, [this] { effect->playPrevFrame(); }});
};

CClipEffect& begin(Container& holder, const std::shared_ptr<CClipEffect>& effect, std::string_view clip,
                   std::string_view thenRepeat) {
    effect->name(std::string(clip));
    effect->setEffect(clip, thenRepeat);
    holder.add(effect);
    effect->OnPlayEffect();
    return *effect;
}

}  // namespace

CClipEffect& play(Container& holder, std::string_view clip, std::string_view thenRepeat) {
    return begin(holder, std::make_shared<CClipEffect>(), clip, thenRepeat);
}

void playAndStay(Container& holder, std::string_view clip) {
    const auto staying = std::make_shared<StayingEffect>();
    holder.add(staying);
    begin(*staying, staying->effect, clip, {});
}

}  // namespace marovell::league
