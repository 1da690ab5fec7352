#pragma once

#include <string>

#include "display/Button.h"

namespace marovell {

class CLoad;

// A notice over the sign-in screen: a panel with a heading, words in its well, and below them a button or none.
class LoginPopup : public Container {
public:
    LoginPopup(const CLoad& load, std::string name, std::string_view words);

    TextField& message() { return *m_message; }
    Button& addButton(const TexturePtr& picture, double x, double y, Task pressed);

private:
    std::shared_ptr<TextField> m_message;
};

}  // namespace marovell
