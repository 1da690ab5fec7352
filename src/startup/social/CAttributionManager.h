#pragma once

#include <string>

#include "platform/World.h"

namespace marovell {

// Tells the attribution service what the players do whom it brought to the game. It works on phones alone; elsewhere
// every call does nothing. Nobody waits for an answer.
//
//     auto& attribution = CAttributionManager::GetInstance();
//     attribution.SendEvent("Rating", attribution.MakeEventRating("7"));
class CAttributionManager : public Owner {
public:
    static CAttributionManager& GetInstance() { return World::current().single<CAttributionManager>(); }

    static constexpr const char* CURRENCY = "USD";
    static constexpr const char* MAX_LEVEL = "100";
    static const std::string& APPID_IOS();  // the game's ids there, which are settings
    static const std::string& APPID_ANDROID();

    void Create();  // once in a run, before all others
    bool isSupported() const;

    // The player of an account is this one in the social network, or "guest".
    void LinkIdentity(const std::string& uid, const std::string& fbid);

    // What an event tells, in JSON.
    static std::string MakeEventPurchase(const std::string& customerId, const std::string& currency,
                                         const std::string& sum, const std::string& itemsInBasket,
                                         const std::string& checkoutAsGuest);
    static std::string MakeEventCheckoutStart(const std::string& customerId, const std::string& currency,
                                              const std::string& itemsInBasket, const std::string& checkoutAsGuest);
    static std::string MakeEventAchievement(const std::string& playerId, const std::string& name,
                                            const std::string& reward);
    static std::string MakeEventRating(const std::string& value);

    void SendEvent(const std::string& eventId, const std::string& value);

private:
    friend class World;
    CAttributionManager() = default;

    void onReport(const std::string& report);
};

}  // namespace marovell
