#pragma once

#include <string_view>

#include "platform/EventDispatcher.h"

namespace marovell {

struct CFileEvent {
    static constexpr std::string_view EVENT_EACH_COMPLETE = "event_each_complete";  // a file was downloaded
};

// Downloads the resource files that have changed, before anything is loaded from them.
class IFileLoader {
public:
    virtual ~IFileLoader() = default;

    // Calls back when all are there.
    virtual void StartLoad(Task complete) = 0;

    template <class Target, class Class>
    void addMessageEventListener(std::string_view event, Target& listener, void (Class::*method)()) {
        m_events.addEventListener(event, listener, method);
    }
    template <class Target, class Class>
    void removeMessageEventListener(std::string_view event, Target& listener, void (Class::*method)()) {
        m_events.removeEventListener(event, listener, method);
    }

    // The count so far, and of all that are downloaded; known from the first event on.
    virtual int gs_iCurrentFileNum() const = 0;
    virtual int gs_iTotalFileNum() const = 0;

    virtual std::string_view gs_strPreFix() const = 0;  // of the counts, as the player reads them

protected:
    EventDispatcher<> m_events;
};

}  // namespace marovell
