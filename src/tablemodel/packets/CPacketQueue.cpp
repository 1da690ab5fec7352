/*
 * Holds entries back and runs them in steps, which come from the timer or from Call. A step spends
 * a credit on the oldest entry or, when there is no credit, looks for an entry whose delay is
 * over; it pops one at most. Entries run inside that step, so they can reenter Push, Call or Clear
 * before it has ended.
 */
#include "tablemodel/packets/CPacketQueue.h"

#include <algorithm>

#include "base/CDebug.h"

namespace marovell {

namespace {

// Entries that release the next one run inside each other. A flood of them goes on at the next tick, before it can use
// up the stack.
constexpr int mostNested = 50;

struct Running {
    explicit Running(int& entries) : count(++entries) {}
    ~Running() { --count; }
    int& count;
};

}  // namespace

CPacketQueue::CPacketQueue(int maxCredits)
    : m_oTimer(std::chrono::milliseconds(100)), m_iIgnorTimeCallMaxCount(maxCredits) {
    m_oTimer.onTick = {*this, [this] { step(); }};
}

void CPacketQueue::Push(Entry entry) {
    if (disposed()) return;
    debug("LOG3", "CQueue push : ", entry.type, " BeforQueueDataCount : ", m_vQueue.size());
    entry.starttime = m_nCurrentTimeCount;
    m_vQueue.push_back(std::move(entry));
    if (m_oTimer.running()) return;
    m_nCurrentTimeCount = 0;
    m_oTimer.start();
}

void CPacketQueue::Call(bool bOneQueue, std::string_view log) {
    if (disposed()) return;
    if (bOneQueue && m_iIgnoreTimeCall > 0) {
        return debug("LOG5", "CQueue Call is passed over. Count:( ", m_iIgnoreTimeCall, " )");
    }
    // An entry that has just come would take the credit at the next tick. This call is then for the one after it.
    if (m_iIgnoreTimeCall == m_iIgnorTimeCallMaxCount && mayPop()) popForCredit();
    // With 10 of 10 credits and one entry waiting, the pop above leaves 9 and this call makes it
    // 10 again; without that pop the call would be lost. The entry that ran may have disposed the
    // queue, hence the second check.
    if (disposed()) return;
    if (m_iIgnoreTimeCall < m_iIgnorTimeCallMaxCount) {
        ++m_iIgnoreTimeCall;
    } else {
        debug("LOG5", "CQueue keeps no more calls than ", m_iIgnorTimeCallMaxCount);
    }
    if (!log.empty()) {
        debug("LOG5", "CQueue Call ==> ", log, " iIgnoreTimeCall Count:( ", m_iIgnoreTimeCall, " ) Lock:", m_bLock);
    }
    step();
}

bool CPacketQueue::mayPop() const {
    return !m_bLock && !m_vQueue.empty() && m_running < mostNested;
}

void CPacketQueue::step() {
    if (mayPop()) m_iIgnoreTimeCall > 0 ? popForCredit() : popOverdue();
    ++m_nCurrentTimeCount;
}

void CPacketQueue::popForCredit() {
    // Taken before the entry runs, so that a Call from inside it counts from the right number.
    --m_iIgnoreTimeCall;
    debug("LOG3", "CQueue pop IgnoreTime command :", m_vQueue.front().type, " Count:( ", m_iIgnoreTimeCall, " )");
    pop(m_vQueue.begin(), "LOG3");
}

void CPacketQueue::popOverdue() {
    if (!m_hasTimeLimit) return;
    // An entry with start time 40 and a delay of 200 is late from count 240 on. The whole queue is
    // searched, so a younger entry with a short delay can be found before older ones are due.
    const auto late = std::ranges::find_if(
        m_vQueue, [this](const Entry& entry) { return m_nCurrentTimeCount - entry.starttime >= entry.delaypoptime; });
    if (late == m_vQueue.end()) return;
    ++m_timeouts;
    debug("LOG1", "CQueue:Time Over Called : ct:", m_nCurrentTimeCount, " st:", late->starttime,
          " dt:", late->delaypoptime);
    debug("LOG1", "CQueue:Time Over Called : ", late->delaypoptime, "Sec ->  ", late->type,
          " of Queue Tiem Pop Called");
    popByName(late->type);
}

void CPacketQueue::popByName(std::string_view name) {
    const auto found =
        std::ranges::find_if(m_vQueue, [name](const Entry& entry) { return entry.type.find(name) != name.npos; });
    if (found == m_vQueue.end()) return;
    debug("LOG1", "CQueue pop Time command :", found->type, " Count:( ", m_iIgnoreTimeCall, " )");
    pop(found, "LOG2");
}

void CPacketQueue::pop(Place entry, std::string_view logTag) {
    // Moved out first, since erasing destroys the entry, and the run may change the queue, after
    // which the iterator could no longer be used.
    const auto run = std::move(entry->func);
    m_vQueue.erase(entry);
    const Running running(m_running);
    run();
    for (const Entry& waiting : m_vQueue) debug(logTag, "CQueue waiting : ", waiting.type);
}

void CPacketQueue::Lock() {
    debug("LOG7", "CDataQueue:Lock");
    m_bLock = true;
}

void CPacketQueue::UnLock() {
    debug("LOG7", "CDataQueue:UnLock");
    m_bLock = false;
}

void CPacketQueue::Pause() {
    m_oTimer.stop();
}

void CPacketQueue::Clear() {
    for (const Entry& entry : m_vQueue) debug("LOG5", "CQueue drops : ", entry.type);
    m_oTimer.stop();
    m_vQueue.clear();
    // m_running is left alone, because Clear may be called by an entry whose Running object has
    // yet to count it down.
    m_iIgnoreTimeCall = 0;
    m_nCurrentTimeCount = 0;
    m_bLock = false;
}

bool CPacketQueue::DeleteCallData(std::string_view type) {
    const auto found = std::ranges::find(m_vQueue, type, &Entry::type);
    if (found == m_vQueue.end()) return false;
    m_vQueue.erase(found);
    return true;
}

void CPacketQueue::FindCallData(std::string_view type) {
    // Goes over a copy, as a function may push or clear while the loop runs.
    for (const Entry& entry : std::deque(m_vQueue)) {
        if (entry.type == type && !disposed()) entry.func();
    }
}

void CPacketQueue::CallDirect(std::string_view name, std::string_view log) {
    if (!log.empty()) debug("LOG5", "CQueue CallDirect ==> ", log);
    // Keeps a Call made by the running entry from popping another one; its credit waits instead.
    m_bLock = true;
    popByName(name);
    m_bLock = false;
}

void CPacketQueue::Popmuti() {
    // Looks at the queue anew each time, so entries pushed by a running one are run too, even
    // under the lock.
    while (!m_vQueue.empty()) {
        debug("LOG1", "CQueue popmuti :", m_vQueue.front().type);
        pop(m_vQueue.begin(), "LOG2");
    }
}

void CPacketQueue::onDispose() {
    m_oTimer.dispose();
    m_vQueue.clear();
}

}  // namespace marovell
