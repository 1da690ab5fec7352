#pragma once

#include <array>

#include "display/Container.h"
#include "display/TextField.h"
#include "display/Texture.h"
#include "display/TouchEvent.h"

namespace marovell {

// Something to tap. It shows a look for each state, and reports a tap that began and ended on it. What is added to it
// as children lies above its look and label and is part of it.
class Button : public Container {
public:
    enum class Look { up, down, hover, disabled };

    explicit Button(TexturePtr up = nullptr, TexturePtr down = nullptr, TexturePtr disabled = nullptr);

    // Any node can be a look, such as a nine-slice in the size that the button should have. Where one is missing, the
    // button looks as when it is up, but darker while it is pressed.
    void look(Look state, std::shared_ptr<Node> look);
    void look(Look state, const TexturePtr& texture);

    // Made when it is first asked for: in the middle of the look, made smaller when it is too long. It can be given a
    // box of its own.
    TextField& label();

    // A disabled button keeps touches from what is below it, and does nothing with them.
    bool enabled() const { return m_enabled; }
    void enabled(bool enabled);

    // A completed tap. The click sound of all buttons is heard first, unless it is switched off here.
    Signal<Button&>& triggered() { return m_triggered; }
    bool clickSound() const { return m_clickSound; }
    void clickSound(bool on) { m_clickSound = on; }
    static void clickSoundOfAll(Task play);
    static void click();  // for what is tapped and is no button

    void tellTouch(const TouchEvent& touch) override;

protected:
    void onDispose() override;

private:
    struct Sound;

    void release(const TouchEvent& touch);
    void update();
    Look state() const;

    std::shared_ptr<Container> m_face = std::make_shared<Container>();  // holds the look that is shown
    std::array<std::shared_ptr<Node>, 4> m_looks;
    std::shared_ptr<TextField> m_label;
    Signal<Button&> m_triggered;
    std::optional<int> m_finger;  // that holds the button
    bool m_pressed = false;       // and is on it
    bool m_hovered = false;
    bool m_enabled = true;
    bool m_clickSound = true;
};

}  // namespace marovell
