#pragma once

#include "display/Container.h"
#include "mvc/Notification.h"

namespace marovell {

// Base of the rows of a CVRollingList. A row class also has `void refresh(const Entry&)`, which shows an entry: it is
// called again and again while the player scrolls, with whichever entry comes next.
class CRollingItem : public Container {
public:
    // What the player does in the row, told to the list's owner in a record that both know.
    Callback<void(Body)> m_oCallBack;

    // The index of the entry that it shows; the list hides a row whose index lies outside of the entries.
    int idxy() const { return m_iIdxy; }
    void idxy(int index) { m_iIdxy = index; }

    virtual void setScale(double /*x*/, double /*y*/) {}  // for rows that grow towards the middle of the list

    // Nobody here calls these.
    virtual void onTimeUpdate() {}  // when the list's onTimeupdate() is called
    // Whether a touch that ended was a tap, which moves sideways a little at most.
    bool getTouch(const TouchEvent& touch);

private:
    int m_iIdxy = 0;
    double m_pressedX = 0;
};

}  // namespace marovell
