#pragma once

#include <list>

#include "platform/World.h"
#include "platform/network/HttpLoader.h"

namespace marovell {

// Sends any number of HTTP requests at the same time. Each is answered once.
class HttpLoaders {
public:
    static HttpLoaders& getInstance() { return World::current().single<HttpLoaders>(); }

    void load(HttpRequest request, Callback<void(const HttpAnswer&)> done = nullptr);

private:
    friend class World;
    HttpLoaders() = default;

    std::list<HttpLoader> m_loaders;  // used again
};

}  // namespace marovell
