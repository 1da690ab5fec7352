#pragma once

#include "display/Button.h"
#include "ui/layout/SControlInfo.h"

// Makes the nodes that the elements of a layout stand for. Where a picture is missing there is none.
namespace marovell::elements {

std::shared_ptr<Container> container(const SControlInfo& info);
std::shared_ptr<Node> image(const SControlInfo& info);
std::shared_ptr<TextField> text(const SControlInfo& info);
std::shared_ptr<Button> button(const SControlInfo& info);

// The right half of a picture that is the same on both sides.
std::shared_ptr<Node> twin(const SControlInfo& info);

// Without a place of its own the label lies over the middle of the button.
void label(Button& button, const SControlInfo& info);

}  // namespace marovell::elements
