#pragma once

#include <memory>
#include <string>

#include "base/BigInt.h"
#include "display/Image.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

// The small things that all pieces of the table do with pictures, clips and sounds.
namespace props {

inline Point shifted(Point point, double right, double down = 0) {
    return {point.x + right, point.y + down};
}

void place(Node& node, Point point);
void scale(Node& node, double factor);

TexturePtr texture(const std::string& name);
void show(Image& image, const std::string& texture);  // in the size of that texture

// These are added on top of what the parent holds. A clip is not seen until it is played.
std::shared_ptr<Container> addLayer(Container& parent);
std::shared_ptr<Image> addImage(Container& parent, const std::string& texture, Point point = {});
std::shared_ptr<CClipEffect> addClip(Container& parent, std::string_view clip, Point point = {}, Task onEnd = {});
std::shared_ptr<CClipEffect> addLoop(Container& parent, std::string_view clip, Point point = {});  // takes no touches

void disposeChildren(Container& parent);

void play(const std::string& sound);
void say(const std::string& phrase);  // the dealer, who says one thing at a time
void stop(const std::string& sound);

std::string shortMoney(const BigInt& amount);  // "1.2K"

}  // namespace props

}  // namespace marovell
