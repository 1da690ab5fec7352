#pragma once

#include <memory>

#include "platform/Loop.h"
#include "platform/network/Http.h"

namespace marovell {

// Sends HTTP requests on the current world's network, one at a time: a new request replaces the one before, whose
// answer is never told. `https` is always verified. Every request that isn't cancelled or replaced is answered once.
class HttpLoader : public Owner {
public:
    void load(HttpRequest request, Callback<void(const HttpAnswer&)> done);
    void cancel();
    bool loading() const { return m_attempt != nullptr; }

    // While an answer comes in. The total is 0 as long as it isn't known.
    Callback<void(std::size_t received, std::size_t total)> onProgress;

private:
    void watch();
    void finish(const HttpAnswer& answer);
    void onDispose() override { cancel(); }

    Callback<void(const HttpAnswer&)> m_done;
    Duration m_timeout{0};
    Duration m_lastSign{0};
    std::unique_ptr<Owner> m_attempt;  // what is still to be told of a request goes with it
    std::shared_ptr<void> m_request;
};

}  // namespace marovell
