#pragma once

#include <optional>
#include <string>

#include "service/economy/Statistics.h"
#include "service/store/Players.h"

namespace marovell::economy {

// A person or a bot, as others see him.
struct Profile {
    static Profile of(const Player& player);

    std::int64_t uid;
    std::string name;
    std::string socialId;  // by which a client finds his picture; empty for a guest
    Money money;
    Money mostMoney;
    std::int64_t experience;
};

// Who is who. People of the social network who play but have no account yet are shown as bots under their own names.
class Profiles : Area {
public:
    static constexpr std::string_view botsSocialId = "bot-";  // and the uid

    using Area::Area;

    std::optional<Profile> find(std::int64_t uid) const;
    std::optional<Profile> findSocial(const std::string& socialId) const;
    Profile get(std::int64_t uid) const;  // refuses the request when there is none
    Career career(std::int64_t uid) const;
};

}  // namespace marovell::economy
