#pragma once

#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Awaited.h"
#include "core/records/SAvataInfo.h"
#include "core/records/SPaymentInfo.h"
#include "mvc/Notifier.h"
#include "platform/World.h"
#include "platform/network/Http.h"

namespace marovell {

class HttpLoader;
class WebAnswer;

// What the shop sells, as the web server tells it for the player's level, and the purchase of avatars for chips. Each
// request calls back once, however it ends; after a failure the lists are as they were. A catalogue needs no access
// token: only the log tells whether there was one.
class CPaymentManager : public Owner, Notifier {
public:
    using Products = std::vector<SPaymentInfo>;

    static constexpr int NO_ANSWER = -1;  // the error code of a purchase whose outcome the server didn't tell

    static CPaymentManager& getInstance() { return World::current().single<CPaymentManager>(); }

    void sendNormalShop(std::string_view accessToken = {}, Awaited<void()> callback = {});
    const Products& gs_vCoinList() const { return m_vCoinList; }  // the most chips first

    // Without a refresh nothing is asked for, and nobody is called, when tickets are known already.
    void sendTicketShop(std::string_view accessToken = {}, bool isRefresh = true, Awaited<void()> callback = {});
    const Products& gs_vTicketList() const { return m_vTicketList; }        // the cheapest first
    const SPaymentInfo* GetTicketInfo(std::string_view productName) const;  // the cheapest whose name contains this
    static std::optional<std::string> getTicketImgName(std::string_view productName);  // the picture of its city

    void sendSpacialShop(std::string_view accessToken = {}, Callback<void(bool answered)> callback = {});
    const Products& gs_oInternetPaySpacial() const { return m_oInternetPaySpacial; }

    // The avatars by their numbers; number 0 is the player's own picture, and free.
    void setAvatar();
    const std::vector<SAvataInfo>& gs_vAvatarList() const { return m_vAvatarList; }
    void sendAvartaShop(const std::string& strProducid, const std::string& accessToken,
                        Awaited<void(int errorCode)> callback = {});

private:
    friend class World;
    CPaymentManager() = default;

    // A page that brought no answer, or one that can't be read.
    struct Failure {
        bool isIOError;
        std::string_view page;
        std::string text;

        std::string description() const;  // for the log, so without the request's fields
    };

    void ask(std::string_view page, Fields query, std::function<void(const WebAnswer&)> onAnswer,
             std::function<void(const Failure&)> onFailure);
    void askForProducts(Fields query, void (CPaymentManager::*keep)(Products), Awaited<void()> callback);
    void keepCoins(Products products);
    void keepTickets(Products products);
    bool isOneTooMany(int& refusals);  // counts one more, and reports it then
    void fail(const Failure& failure, const std::function<void()>& tellCaller);
    void reportFailure();

    Products m_vCoinList, m_vTicketList, m_oInternetPaySpacial;
    std::vector<SAvataInfo> m_vAvatarList;
    std::list<std::shared_ptr<HttpLoader>> m_borrowed;  // for the requests under way
    int m_iRefusals = 0, m_iOfferRefusals = 0;          // in a row
    std::string m_category = "0";                       // that was asked for last
};

}  // namespace marovell
