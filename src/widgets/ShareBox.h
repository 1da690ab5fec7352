#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// The check box "Share with friends", 300 x 52, whose choice is kept in the player's store under a key. It is ticked
// until he unticks it. Whoever hasn't signed in with the social network sees nothing of it, and has no tick.
//
//     m_share = ShareBox::in(*this, "share", "feed_weeklybonus");   // "share" is a sprite of the layout
//     if (m_share->store()) postFeed(SDefine::FEED_WEEKLYBONUS, {"weeklybonus.jpg", title, description});
class ShareBox : public LayoutView {
public:
    enum class Stores { whenAsked, atEachTap };

    static std::shared_ptr<ShareBox> in(const LayoutView& view, std::string_view sprite, std::string_view key,
                                        Stores stores = Stores::whenAsked);
    ShareBox(std::string_view key, Stores stores);

    bool ticked() const { return get("shareMark").visible(); }
    void refresh();      // shows what is stored
    void withdraw();     // there is nothing to share: as for a guest
    bool store() const;  // and tells whether it is ticked

private:
    void onClickCheckBox(Stores stores);

    std::string m_key;
};

// What sets one post in the player's feed apart from the others.
struct FeedStory {
    std::string picture;  // on the web server, such as "levelup.jpg"
    std::string name;     // the title line
    std::string description;
    std::string action = "Find Your Gift";
};

// The kind is one of SDefine::FEED_... Nobody is told how it ends.
void postFeed(std::string_view kind, FeedStory story, bool askPermission = true);

}  // namespace marovell
