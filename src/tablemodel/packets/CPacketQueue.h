#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "platform/Timer.h"

namespace marovell {

// What the server has sent faster than the table can show it. The oldest entry pops when somebody calls; a call that
// finds nothing stays as a credit, for which the next entry pops on the next tick. An entry for which nobody calls pops
// by itself after its delay, which is counted in steps: ticks of 100 ms and calls together.
//
// An entry has left the queue when it runs, and may do anything to it.
class CPacketQueue : public Owner {
public:
    struct Entry {
        std::string type;  // its name
        std::function<void()> func;
        std::uint32_t delaypoptime = 0;
        std::int64_t starttime = 0;
    };

    explicit CPacketQueue(int maxCredits = 10);

    void Push(Entry entry);

    // With `bOneQueue` it counts only when no credit waits.
    void Call(bool bOneQueue = false, std::string_view log = {});

    // While it is locked nothing pops, but time and credits count.
    void Lock();
    void UnLock();

    // Without the time limit an entry waits for its call however long that takes.
    void limitTime(bool limited) { m_hasTimeLimit = limited; }

    void Pause();  // stops the ticks until the next push
    void Clear();  // drops entries, credits and the lock too

    std::string GetNextQueueCommand() const { return m_vQueue.empty() ? "" : m_vQueue.front().type; }
    int GetQueueCount() const { return static_cast<int>(m_vQueue.size()); }
    int gs_iQueueCount() const { return GetQueueCount(); }
    int gs_iIgnoreTimeCall() const { return m_iIgnoreTimeCall; }
    int timeouts() const { return m_timeouts; }  // how often an entry had to pop by itself

    bool DeleteCallData(std::string_view type);  // the first of that name, if there is one

    // Nobody here calls these.
    void FindCallData(std::string_view type);  // runs all of that name, and leaves them waiting
    void CallDirect(std::string_view name, std::string_view log = {});  // pops the first whose name contains the text
    void Popmuti();                                                     // pops all

private:
    using Place = std::deque<Entry>::iterator;

    bool mayPop() const;
    void step();
    void popForCredit();
    void popOverdue();
    void popByName(std::string_view name);
    void pop(Place entry, std::string_view logTag);
    void onDispose() override;

    Timer m_oTimer;
    std::int64_t m_nCurrentTimeCount = 0;
    int m_iIgnoreTimeCall = 0;  // the credits
    int m_iIgnorTimeCallMaxCount;
    bool m_bLock = false;
    bool m_hasTimeLimit = true;
    int m_timeouts = 0;
    int m_running = 0;  // entries, one inside the other
    std::deque<Entry> m_vQueue;
};

}  // namespace marovell
