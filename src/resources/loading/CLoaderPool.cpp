/*
 * Puts a type name in front of a single pool of HttpLoaders. Calls that take a type check it
 * before they touch the pool, so a wrong one throws and leaves the pool as it was.
 */
#include "resources/loading/CLoaderPool.h"

#include <stdexcept>

namespace marovell {

namespace {

void check(std::string_view type) {
    if (type.empty()) throw std::invalid_argument("인자값이 없으면 안됩니다.");
    if (type != CLoaderPool::URLLOADER) throw std::invalid_argument("데이타의 type값이 잘못된 값입니다.");
}

PoolRules<HttpLoader> rules() {
    PoolRules<HttpLoader> rules;
    rules.initialSize = 1;
    // Ends what the loader still has under way, so that an old request doesn't live on with the
    // next borrower.
    rules.reset = [](HttpLoader& loader) { loader.cancel(); };
    return rules;
}

}  // namespace

CLoaderPool::CLoaderPool() : m_loaders(rules()) {}

std::shared_ptr<HttpLoader> CLoaderPool::GetObject(std::string_view type) {
    check(type);
    return m_loaders.borrowObject();
}

void CLoaderPool::ReturnObject(std::shared_ptr<HttpLoader> object, std::string_view type) {
    if (!object) throw std::invalid_argument("인자값은 null이면 안됩니다.");
    check(type);
    m_loaders.returnObject(std::move(object));
}

void CLoaderPool::UnUsedClear(std::string_view type) {
    check(type);
    m_loaders.clean();
}

}  // namespace marovell
