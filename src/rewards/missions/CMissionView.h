#pragma once

#include "widgets/Popup.h"

namespace marovell {

class BigInt;
struct SMissionInfo;

// The mission of the day, which the player may skip for another, and that of the week.
class CMissionView : public Popup {
public:
    explicit CMissionView(Task closed);

    void refresh() override;

private:
    // `half` is "Today" or "Weekly". Tells whether there is such a mission, and it is still to be done.
    bool fill(const std::string& half, const SMissionInfo* mission, int count, const BigInt& reward);
    void onClosed() override { m_closed(); }

    Task m_closed;
};

}  // namespace marovell
