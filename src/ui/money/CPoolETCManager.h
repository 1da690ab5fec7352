#pragma once

#include <map>
#include <string>

#include "core/pools/CLoanShark.h"
#include "display/Node.h"
#include "platform/World.h"

namespace marovell {

// Lends what tells how somebody's money has changed: the signs of a gain and of a loss, which are text fields, and the
// clip with which a gain ends. One of each is made at first, so the group "commoneffect" has to be loaded by then. A
// name that is none of the three is an error.
class CPoolETCManager {
public:
    static constexpr std::string_view MONEY_PLUS = "money_plus", MONEY_MINUS = "money_minus",
                                      MONEY_PLUS_EFFECT = "money_plus_effect";

    static CPoolETCManager& getInstance() { return World::current().single<CPoolETCManager>(); }

    std::shared_ptr<Node> GetObject(std::string_view type);  // seen, opaque, and at 0, 0
    void ReturnObject(std::string_view type, std::shared_ptr<Node> object);
    void UnUsedClear(std::string_view type) { pool(type).clean(); }
    void UnUsedAllClear();

    // Nobody here calls this.
    void removeAllChildren() const;  // only leaves a trace

private:
    friend class World;
    CPoolETCManager();
    CLoanShark<Node>& pool(std::string_view type);

    Owner m_life;
    std::map<std::string_view, CLoanShark<Node>> m_pools;
};

}  // namespace marovell
