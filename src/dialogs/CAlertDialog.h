#pragma once

#include "core/records/SAlertInfo.h"
#include "display/Container.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

// The game's only alert window, which shows one request after another. The type of a request chooses what is seen of
// the window. Each button first closes it, then calls the request's function, which may show the next one.
class CAlertDialog : public Container {
public:
    // `close` is called when a button is pressed, before anything else.
    explicit CAlertDialog(Task close);

    // Without a request the window stays as it is, and its buttons only close it.
    void setAlert(const SAlertInfo* alert);

    const SAlertInfo& alert() const { return m_alert; }

private:
    void addButton(const char* id, Task SAlertInfo::* function);
    void answer(Task SAlertInfo::* function);
    void show(const char* id, std::string_view text = {});
    void onDispose() override;

    CGUIManager m_oGUI;
    Task m_close;
    SAlertInfo m_alert;
};

}  // namespace marovell
