/*
 * Hands a request to the first loader that isn't busy, or to a new one, in a list so that loaders
 * never move.
 */
#include "platform/network/HttpLoaders.h"

#include <algorithm>

namespace marovell {

void HttpLoaders::load(HttpRequest request, Callback<void(const HttpAnswer&)> done) {
    const auto idle = std::ranges::find_if(m_loaders, [](const HttpLoader& loader) { return !loader.loading(); });
    HttpLoader& loader = idle == m_loaders.end() ? m_loaders.emplace_back() : *idle;
    loader.load(std::move(request), std::move(done));
}

}  // namespace marovell
