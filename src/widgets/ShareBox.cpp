/*
 * Keeps a tick in step with a stored option, and posts to the feed. The visibility of "shareMark"
 * is the tick itself: refresh() sets it from the store, a tap flips it, store() writes it back.
 * postFeed() doesn't ask the box, so callers check the tick first.
 */
#include "widgets/ShareBox.h"

#include "core/CGlobalInfo.h"
#include "session/CJovModel.h"

namespace marovell {

std::shared_ptr<ShareBox> ShareBox::in(const LayoutView& view, std::string_view sprite, std::string_view key,
                                       Stores stores) {
    const auto box = std::make_shared<ShareBox>(key, stores);
    view.get<Container>(sprite).add(box);
    return box;
}

ShareBox::ShareBox(std::string_view key, Stores stores) : LayoutView("sharebox"), m_key(key) {
    onTap("shareBox", [this, stores] { onClickCheckBox(stores); });
    refresh();
}

void ShareBox::onClickCheckBox(Stores stores) {
    show("shareMark", !ticked());
    // With whenAsked a tap changes just the mark, and the next refresh() undoes it unless store()
    // was called.
    if (stores == Stores::atEachTap) store();
}

void ShareBox::refresh() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    visible(global.gs_bFBLogin());
    // visible() was set just above, so a guest gets no tick whatever is stored.
    show("shareMark", visible() && global.getCookieOption(m_key));
}

void ShareBox::withdraw() {
    visible(false);
    // ticked() reads the mark, not the box, so both must be hidden.
    show("shareMark", false);
}

bool ShareBox::store() const {
    CGlobalInfo::getInstance().setCookietoString(m_key, ticked() ? "true" : "false");
    return ticked();
}

void postFeed(std::string_view kind, FeedStory story, bool askPermission) {
    CJovModel* const model = CJovModel::current();
    // Without a current model the post is dropped silently.
    if (!model) return;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    model->onSendFeed(kind,
                      {.strPicUrl = global.gs_strPostFeedBaseURL() + story.picture,
                       .strName = std::move(story.name),
                       .strCaption = global.gs_strPostCaption(),
                       .strDesc = std::move(story.description),
                       .strActionName = std::move(story.action),
                       .strLink = global.gs_strFeedLinkUrl(),
                       .strActionLink = global.gs_strFeedLinkUrl()},
                      askPermission);
}

}  // namespace marovell
