#pragma once

#include <memory>

#include "platform/Owner.h"
#include "platform/network/Http.h"

namespace marovell {

// Runs an HTTP request, as Network::request does, on a Socket of its own. Nothing is encrypted, not even for https: for
// networks in memory.
std::shared_ptr<void> requestInTheClear(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
                                        Callback<void(const HttpAnswer&)> done);

}  // namespace marovell
