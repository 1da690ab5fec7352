#pragma once

#include "display/motion/Tween.h"
#include "table/TablePart.h"

namespace marovell {

// Base of the table's dialogs. Each is a panel of the layout "gamecommondialogdata", which is hidden until it opens.
// None is modal: the game goes on around it.
class TableDialog : public TablePart {
public:
    bool IsOpen() const { return m_oPanel->visible(); }

protected:
    TableDialog(CBlackjackView& view, std::string panel);

    const CGUIManager& dialogLayout() const;
    template <class Kind = Node>
    std::shared_ptr<Kind> inPanel(std::string_view id) const {
        return dialogLayout().getParentChildObject<Kind>(m_panelId, id);
    }

    void open();  // fades it in
    void close();

    const std::string m_panelId;
    const std::shared_ptr<Container> m_oPanel;

private:
    Tween m_fade;
};

}  // namespace marovell
