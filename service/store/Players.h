#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "service/rules/Money.h"
#include "service/store/Level.h"
#include "service/store/Store.h"

namespace marovell {

struct Player {
    std::int64_t uid = 0;
    std::string socialId;  // empty for a guest
    Money money = 0;
    Money mostMoney = 0;  // that he ever had
    std::int64_t experience = 0;
    std::string avatar;    // the product that is shown in place of his own picture
    std::string language;  // of his client, in two letters

    std::string name() const;  // as the social network knows him
    Level level() const { return Level::at(experience); }
    int avatarNumber() const;  // 0 for his own picture
};

// The persons who have come into the game. Their chips move through Wallets alone.
class Players {
public:
    explicit Players(Store& store);

    // Makes the player of an account, without any chips. Tells whether he is new.
    bool add(std::int64_t uid);

    std::optional<Player> find(std::int64_t uid) const;
    std::optional<Player> findSocial(const std::string& socialId) const;
    Player get(std::int64_t uid) const;  // refuses the request when there is none

    void setExperience(std::int64_t uid, std::int64_t experience);
    void setLevel(std::int64_t uid, int level) { setExperience(uid, Level::numbered(level).begin); }
    void chooseAvatar(std::int64_t uid, const std::string& avatar);
    void setLanguage(std::int64_t uid, const std::string& language);

private:
    Store& m_store;
};

}  // namespace marovell
