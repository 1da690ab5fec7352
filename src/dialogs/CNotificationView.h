#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "display/Container.h"
#include "platform/Timer.h"

namespace marovell {

class Quad;
class TextField;

// A band across the stage with a notice: two lines at a time, ten seconds for each page, then it goes. What lies
// beneath can still be touched.
class CNotificationView : public Container {
public:
    CNotificationView();

    // The notice is plain text, or JSON with a text for each language and a "default". It takes the place of the one
    // that is shown, unless it has nothing to say in the player's language. With "waits": true it comes after all
    // others, and only while nothing is in the foreground.
    void Show(Container& layer, std::string_view notice);

    void Next();
    void Hide();

private:
    struct Page {
        std::string first, second;
        bool waits = false;
    };

    void begin();  // the first page
    void makeWay();
    bool isRead() const;
    void onDispose() override;

    std::shared_ptr<Quad> m_band;
    std::shared_ptr<TextField> m_text;
    std::deque<Page> m_pages;  // the first is the one that is shown
    Timer m_paging{10s}, m_watch{100ms};
    Duration m_shownAt{}, m_coveredAt{};
};

}  // namespace marovell
