#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "display/Container.h"
#include "display/Texture.h"
#include "mvc/Notifier.h"

namespace marovell {

class CHomeView;
class CInboxDialogView;
class CProfileView;
class CStoreDialog;
class CTopUIView;
class TutorialView;

// The game's root view, on the lowest layer. It holds one of each screen, and of whatever else lasts as long as the
// player is signed in: known by its class, made when it is first needed, and disposed with the root view. The routes
// say what is shown when.
//
//     view.show<CHomeView>().onRefresh();
//     if (CTopUIView* const bar = view.gs_oTopView()) bar->refreshPhoto();
class CJovView : public Container, public Notifier {
public:
    // Nothing when there is none, or when it has disposed itself.
    template <class Kind>
    Kind* find() const {
        return static_cast<Kind*>(held(typeid(Kind)));
    }

    // The arguments are those of its constructor, in case it has to be made.
    template <class Kind, class... Arguments>
    Kind& get(Arguments&&... arguments) {
        if (Kind* const found = find<Kind>()) return *found;
        forgetDisposed();
        const auto made = std::make_shared<Kind>(std::forward<Arguments>(arguments)...);
        m_held.emplace_back(typeid(Kind), made);
        return *made;
    }

    // The same for a node, which is put on top of the root view or of a layer unless it is there already.
    template <class Kind, class... Arguments>
    Kind& show(Arguments&&... arguments) {
        return showOn<Kind>(*this, std::forward<Arguments>(arguments)...);
    }
    template <class Kind, class... Arguments>
    Kind& showOn(Container& layer, Arguments&&... arguments) {
        Kind& node = get<Kind>(std::forward<Arguments>(arguments)...);
        if (node.parent() != &layer) layer.add(std::static_pointer_cast<Node>(node.shared_from_this()));
        return node;
    }

    // Disposes it, if there is one. The next will be a new one.
    template <class Kind>
    void release() {
        release(typeid(Kind));
    }

    // Those that several areas reach; nothing while there is none, and a dialog only while it is open.
    CHomeView* gs_oHome() const;
    CTopUIView* gs_oTopView() const;
    TutorialView* gs_oTutorialView() const;
    static std::shared_ptr<CProfileView> gs_oProfileView();
    static std::shared_ptr<CStoreDialog> gs_oStoreCoin();

    TexturePtr loadingPicture;  // behind the first load

    // Nobody here calls this.
    static std::shared_ptr<CInboxDialogView> gs_oInboxView();

private:
    Owner* held(std::type_index kind) const;
    void release(std::type_index kind);
    void forgetDisposed();
    void onDispose() override;

    std::vector<std::pair<std::type_index, std::shared_ptr<Owner>>> m_held;  // as they were made
};

}  // namespace marovell
