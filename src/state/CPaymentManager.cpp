/*
 * Fetches the chips, tickets and special offers that can be bought, and buys avatars. Each request
 * goes through ask, which borrows a loader and passes on the parsed answer, or a failure when the
 * status is bad or the body isn't JSON. Chips and tickets share askForProducts and one count of
 * refusals in a row; the offers have a count of their own. A refusal leaves the old list in place
 * and is reported only when it is the fifth in a row, while a failure is reported at once.
 */
#include "state/CPaymentManager.h"

#include <algorithm>

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/WebAnswer.h"
#include "resources/loading/CLoaderPool.h"
#include "startup/WebPages.h"
#include "state/CInventoryManager.h"
#include "state/CPromotionManager.h"
#include "state/PlayerFacts.h"

namespace marovell {
namespace {

constexpr std::string_view cataloguePage = "payment/getShopInfo.php", purchasePage = "api/purchaseProduct.php";
constexpr std::string_view chipsCategory = "1", ticketsCategory = "2";
constexpr int chipsBand = 50, firstOfferBand = 900;
constexpr int MAXLOADCNT = 3;  // the fifth refusal in a row is reported
constexpr int avatarCount = 20;
constexpr double avatarPrice = 1'000'000;

struct TicketCity {
    std::string_view picture;
    // Cities with two products leave the third place empty, which is why cityOfTicket turns an
    // empty name away: it would otherwise match Rio.
    std::string_view products[3];
    int nameText = 0;  // of its ticket, where the city is open
};
constexpr TicketCity ticketCities[] = {
    {"Rio", {"p_ticket_mega_rio_10", "p_ticket_mega_rio_50"}},
    {"CapeTown", {"p_ticket_mega_cap_10", "p_ticket_mega_cap_50"}},
    {"Atlantic", {"p_ticket_round_atl", "p_ticket_round_atl_e"}},
    {"Tokyo", {"p_ticket_round_tok", "p_ticket_round_tok_e"}},
    {"LasVegas", {"p_ticket_round_las", "p_ticket_round_las_e"}, 1391},
    {"Sydney", {"p_ticket_round_syd", "p_ticket_round_syd_e"}, 1425},
    {"Macau", {"p_ticket_round_mac", "p_ticket_round_mac_t", "p_ticket_round_mac_e"}, 1426},
    {"Dubai", {"p_ticket_round_dub", "p_ticket_round_dub_e"}},
    {"MonteCarlo", {"p_ticket_round_mon", "p_ticket_round_mon_e"}},
};

const TicketCity* cityOfTicket(std::string_view product) {
    const auto sells = [=](const TicketCity& city) { return std::ranges::count(city.products, product) > 0; };
    const auto found = std::ranges::find_if(ticketCities, sells);
    return product.empty() || found == std::end(ticketCities) ? nullptr : found;
}

// Keeps the token itself out of the log and shows only whether there was one.
std::string_view masked(std::string_view accessToken) {
    return accessToken.empty() ? "" : "***";
}

// Prices go by tens of levels.
int getMarketLevel() {
    const int level = playerLevel();
    // Rounds up to the ten: levels 1 and 10 give 10, and 11 gives (11 + 9) / 10 * 10 = 20. Below 1
    // and above 100 it is 0.
    return level < 1 || level > 100 ? 0 : (level + 9) / 10 * 10;
}

Fields catalogueQuery(int band) {
    const int store = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_iStoreType;
    return {{"markeyType", std::to_string(store)}, {"type", std::to_string(band)}};
}

CPaymentManager::Products productsOf(const WebAnswer& answer) {
    CPaymentManager::Products products;
    for (const WebAnswer& entry : answer.list("product_list")) {
        if (entry.isNull()) continue;
        SPaymentInfo& product = products.emplace_back();
        product.strProductName = entry.text("id");
        product.gs_strPaymentType = entry.text("type");
        product.gs_nRealMoney = entry.number("money");
        product.gs_nBaseRealMoney = entry.number("base_money");
        product.gs_nGameMoney = entry.number("coin");
        product.gs_nBaseGameMoney = entry.number("base_coin");
        product.nBonusRate = entry.number("bonus_rate");
    }
    return products;
}

// The catalogue names an error code only when it refuses, whatever the code.
bool isRefusal(const WebAnswer& answer) {
    return answer.has("errorCode");
}

}  // namespace

void CPaymentManager::sendNormalShop(std::string_view accessToken, Awaited<void()> callback) {
    debug("LOG1", "sendNormalShop - accessToken :", masked(accessToken));
    Fields query = catalogueQuery(chipsBand);
    query.emplace_back("category", m_category = chipsCategory);
    if (CPromotionManager::GetInstance().IsActivatedSalePromotion()) query.emplace_back("promotion", "1");
    askForProducts(std::move(query), &CPaymentManager::keepCoins, std::move(callback));
}

void CPaymentManager::keepCoins(Products products) {
    std::erase_if(products, [](const SPaymentInfo& product) { return product.gs_strPaymentType != "money"; });
    // Most chips first; products with equally many keep the order of the answer.
    std::ranges::stable_sort(products, std::greater(), &SPaymentInfo::gs_nGameMoney);
    m_vCoinList = std::move(products);
}

void CPaymentManager::sendTicketShop(std::string_view accessToken, bool isRefresh, Awaited<void()> callback) {
    // With tickets at hand and no refresh asked for, nothing is sent and the callback isn't
    // called.
    if (!isRefresh && !m_vTicketList.empty()) return;
    debug("LOG1", "sendTicketShop - accessToken :", masked(accessToken));
    Fields query = catalogueQuery(getMarketLevel());
    query.emplace_back("category", m_category = ticketsCategory);
    askForProducts(std::move(query), &CPaymentManager::keepTickets, std::move(callback));
}

void CPaymentManager::keepTickets(Products products) {
    std::erase_if(products, [](const SPaymentInfo& product) { return product.gs_strPaymentType != "Ticket"; });
    for (SPaymentInfo& ticket : products) {
        const TicketCity* const city = cityOfTicket(ticket.strProductName);
        ticket.gs_bRoundTicektType = true;
        // A product that no city sells gets 0, the same as one of a city without a text, such as
        // Rio.
        ticket.iNameText = city ? city->nameText : 0;
    }
    std::ranges::stable_sort(products, {}, &SPaymentInfo::gs_nRealMoney);
    m_vTicketList = std::move(products);
}

const SPaymentInfo* CPaymentManager::GetTicketInfo(std::string_view productName) const {
    for (const SPaymentInfo& ticket : m_vTicketList) {
        // Part of the name is enough: "p_ticket_round_las" also fits "p_ticket_round_las_e". The
        // list goes by price, so the cheapest that fits is returned.
        if (ticket.strProductName.find(productName) != std::string::npos) return &ticket;
    }
    return nullptr;
}

// Needs the whole product name, unlike GetTicketInfo: "p_ticket_round_tok_e" gives
// "JOV_Popup_Ticket_City_Tokyo".
std::optional<std::string> CPaymentManager::getTicketImgName(std::string_view productName) {
    const TicketCity* const city = cityOfTicket(productName);
    if (!city) return {};
    return "JOV_Popup_Ticket_City_" + std::string(city->picture);
}

// The function passed as keep filters, sorts and stores the products, and runs only when the
// catalogue didn't refuse. The callback is called once for each answer, also after a refusal or a
// failure, so a caller can't take the call for success and has to look at the list.
void CPaymentManager::askForProducts(Fields query, void (CPaymentManager::*keep)(Products), Awaited<void()> callback) {
    const auto onFailure = [this, callback](const Failure& failure) { fail(failure, callback); };
    const auto onAnswer = [this, keep, callback, onFailure](const WebAnswer& answer) {
        if (answer.isNull()) return onFailure({false, cataloguePage, "null"});
        if (!isRefusal(answer)) {
            m_iRefusals = 0;
            (this->*keep)(productsOf(answer));
        } else if (isOneTooMany(m_iRefusals)) {
            debug("LOG6", "oResult.NormalShop data = ", answer.text("errorCode"));
        }
        callback();
    };
    ask(cataloguePage, std::move(query), onAnswer, onFailure);
}

void CPaymentManager::sendSpacialShop(std::string_view /*accessToken*/, Callback<void(bool)> callback) {
    const auto onAnswer = [this, callback](const WebAnswer& answer) {
        if (isRefusal(answer)) {
            if (isOneTooMany(m_iOfferRefusals)) debug("LOG6", "spacialinfo error = ", answer.json());
        } else if (!answer.isNull()) {
            m_iOfferRefusals = 0;
            // Stored before the message goes out, so that a listener already finds the offers.
            m_oInternetPaySpacial = productsOf(answer);
            sendNotification(SFacadeMessage::DIALOG_LOADINGDATA_MORECOIN_COMPLETE, std::string("spacial"));
        }
        // True means only that the server gave a readable answer: a refusal and a null answer get
        // it too.
        callback(true);
    };
    const auto onFailure = [this, callback](const Failure& failure) {
        m_iOfferRefusals = 0;
        reportFailure();
        debug("ERROR", "sendSpacialPay:OnIOError : ", failure.description());
        callback(false);
    };
    // A player at level 23 has market level 30 and asks for band 900 + 30 = 930; where the market
    // level is 0 it is 900.
    ask(cataloguePage, catalogueQuery(firstOfferBand + getMarketLevel()), onAnswer, onFailure);
}

void CPaymentManager::setAvatar() {
    // The first entry has no product name and fills place 0, so that avatar 7,
    // "p_avatar_default_7", is at index 7.
    m_vAvatarList = {{.strPricepointId = "0", .strProductName = {}}};
    for (int number = 1; number <= avatarCount; ++number) {
        m_vAvatarList.push_back({{}, avatarPrice, "p_avatar_default_" + std::to_string(number)});
    }
}

void CPaymentManager::sendAvartaShop(const std::string& strProducid, const std::string& accessToken,
                                     Awaited<void(int)> callback) {
    const auto onFailure = [this, callback](const Failure& failure) { fail(failure, [&] { callback(NO_ANSWER); }); };
    const auto onAnswer = [strProducid, callback, onFailure](const WebAnswer& answer) {
        if (answer.isNull()) return onFailure({false, purchasePage, "null"});
        if (!answer.succeeded()) {
            const int errorCode = answer.integer("errorCode");
            // 0 tells the caller that the purchase worked, so a refusal without a code is passed
            // on as NO_ANSWER.
            callback(errorCode ? errorCode : NO_ANSWER);
            return;
        }
        SInventoryInfo avatar;
        avatar.strItemid = strProducid;
        avatar.iItemType = 1;
        // The avatar is added before the callback runs, so the caller already finds it in the
        // inventory.
        CInventoryManager::getInstance().addAvatar(std::move(avatar));
        callback(0);
    };
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    Fields query = {{"uid", global.gs_oMobileAppInfo().gs_strUID()},
                    {"hurnAccessToken", accessToken},
                    {"productId", strProducid},
                    {"gameId", global.gs_oMyInfo().gs_strGameId}};
    ask(purchasePage, std::move(query), onAnswer, onFailure);
}

void CPaymentManager::ask(std::string_view page, Fields query, std::function<void(const WebAnswer&)> onAnswer,
                          std::function<void(const Failure&)> onFailure) {
    const auto loader =
        m_borrowed.insert(m_borrowed.end(), CLoaderPool::getInstance().GetObject(CLoaderPool::URLLOADER));
    // The iterator and the view of the page are kept until the answer comes: m_borrowed has to
    // keep its iterators valid while other loaders come and go, and page has to outlast the
    // request, as the constants above do.
    const auto done = [this, loader, page, onAnswer, onFailure](const HttpAnswer& http) {
        // The loader goes back before the entry that holds it is erased, and both come before the
        // handlers, which may ask again.
        CLoaderPool::getInstance().ReturnObject(*loader, CLoaderPool::URLLOADER);
        m_borrowed.erase(loader);
        if (!http.ok()) return onFailure({true, page, "status " + std::to_string(http.status)});
        const WebAnswer answer(http.body);
        answer.isJson() ? onAnswer(answer) : onFailure({false, page, "not readable"});
    };
    (*loader)->load({.url = WebPages::address(page), .form = std::move(query)}, {*this, done});
}

bool CPaymentManager::isOneTooMany(int& refusals) {
    // The count before the increase is compared: 0, 1, 2 and 3 pass, then the fifth refusal finds
    // 4 and is reported, and the count starts anew.
    if (refusals++ <= MAXLOADCNT) return false;
    refusals = 0;
    reportFailure();
    return true;
}

std::string CPaymentManager::Failure::description() const {
    return std::string(page) + " Type :" + (isIOError ? "ioError" : "verifyError") + ", Text : " + text;
}

void CPaymentManager::fail(const Failure& failure, const std::function<void()>& tellCaller) {
    // A failure breaks the run of refusals, so the next one counts as the first again. The caller
    // is told before the dialog's message goes out.
    m_iRefusals = 0;
    tellCaller();
    reportFailure();
    debug("ERROR", "sendNormalPay:", failure.isIOError ? "OnIOError" : "OnVerifyError", " : ", failure.description(),
          ", Category : ", m_category);
}

void CPaymentManager::reportFailure() {
    sendNotification(SFacadeMessage::DIALOG_LOADINGDATA_SHOP_IOERROR, std::string());
}

}  // namespace marovell
