#pragma once

#include <memory>
#include <string_view>

#include "core/pools/CLoanShark.h"
#include "platform/World.h"
#include "platform/network/HttpLoader.h"

namespace marovell {

// Lends loaders for requests to the web. Whoever borrows one gives it back when the request has ended. A wrong type or
// a missing object is an error.
class CLoaderPool {
public:
    static constexpr std::string_view URLLOADER = "urlloader";

    static CLoaderPool& getInstance() { return World::current().single<CLoaderPool>(); }

    std::shared_ptr<HttpLoader> GetObject(std::string_view type);
    void ReturnObject(std::shared_ptr<HttpLoader> object, std::string_view type);

    // Let go of the loaders that nobody has borrowed.
    void UnUsedClear(std::string_view type);
    void UnUsedAllClear() { m_loaders.clean(); }

private:
    friend class World;
    CLoaderPool();

    CLoanShark<HttpLoader> m_loaders;
};

}  // namespace marovell
