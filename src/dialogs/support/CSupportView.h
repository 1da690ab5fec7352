#pragma once

#include "dialogs/support/CWebSend.h"
#include "widgets/Popup.h"

namespace marovell {

class TextEntry;

// The form in which the player writes to the support. It closes when his request has been accepted, and keeps what he
// wrote after any failure.
class CSupportView : public Popup {
public:
    static constexpr int BUTTON_TYPE_STORE = 1, BUTTON_TYPE_CONNECTIVITY = 2, BUTTON_TYPE_OTHER = 3;

    // "Friday, April 15 2016 19:5 - GMT"
    static std::string dateLine(Duration date);

    CSupportView();

    void refresh() override;  // empties it

private:
    void setBtnState(int type);
    std::string getCategory() const;
    void sendData();
    void onSuccSend() { close(); }
    void onDispose() override;

    int m_iCurrentType = BUTTON_TYPE_STORE;
    std::shared_ptr<TextEntry> m_email, m_description;
    CWebSend m_owebSend;
};

}  // namespace marovell
