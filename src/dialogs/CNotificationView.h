#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "display/Container.h"
#include "platform/Timer.h"

namespace marovell {

class Quad;
class TextField;

// A band across the stage with a notice of the operator: two lines at a time, ten seconds for each page, then it goes.
// What lies beneath can still be touched.
class CNotificationView : public Container {
public:
    CNotificationView();

    // The notice is plain text, or JSON with a text for each language and a "default". It takes the place of the one
    // that is shown, unless it has nothing to say in the player's language.
    void Show(Container& layer, std::string_view notice);

    void Next();
    void Hide();

private:
    std::string takeLine();
    void onDispose() override;

    std::shared_ptr<Quad> m_band;
    std::shared_ptr<TextField> m_text;
    std::deque<std::string> m_lines;  // still to be shown
    Timer m_paging{10s};
};

}  // namespace marovell
