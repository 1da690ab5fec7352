#pragma once

#include <string_view>

#include "platform/Signal.h"

namespace marovell {

// Downloads the resource files that have changed, before anything is loaded from them.
class IFileLoader {
public:
    virtual ~IFileLoader() = default;

    // Calls back when all are there.
    virtual void StartLoad(Task complete) = 0;

    // The count so far, and of all that are downloaded; known from the first event on.
    virtual int gs_iCurrentFileNum() const = 0;
    virtual int gs_iTotalFileNum() const = 0;
    Signal<> event_each_complete;

    virtual std::string_view gs_strPreFix() const = 0;  // of the counts, as the player reads them
};

}  // namespace marovell
