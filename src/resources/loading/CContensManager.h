#pragma once

#include <map>
#include <string>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

// Values of the game that are data, such as the chips of a table: GetContens("betchips.5000").
class CContensManager {
public:
    static CContensManager& getInstance() { return World::current().single<CContensManager>(); }

    // A key that is known already keeps its value.
    void AddXML(const pugi::xml_document* document, const std::string& fileName);

    // The value of an entry, named by its group, a point and its id; empty when there is none.
    std::string GetContens(std::string_view key) const;

private:
    friend class World;
    CContensManager() = default;

    std::map<std::string, std::string, std::less<>> m_values;
};

}  // namespace marovell
