#pragma once

#include <map>
#include <nlohmann/json.hpp>
#include <string>

#include "platform/network/Http.h"
#include "service/store/Accounts.h"
#include "service/store/Refusal.h"

namespace marovell {

class PracticeService;

// A page of the game's web server: reads the fields of a request and makes the answer, in one transaction. When it
// throws, nothing is booked and the answer tells why.
using Page = HttpAnswer(PracticeService&, const HttpRequest&);

Page checkVersion, joinMobile, authMobile;
Page PlayStore_PurchaseItem_ULK, IOS_PurchaseItem, getShopInfo, purchaseProduct;
Page sendSupport, addTempLog;

// All of these by their paths.
const std::map<std::string, Page*, std::less<>>& pages();

// What a browser shows to people. It changes nothing; the status is 404 when there is no such page.
Page pageForPeople;

// The answer of most pages. Text of a client that is not UTF-8 is mended.
HttpAnswer answerWith(const nlohmann::json& json);

// An answer that refuses what was asked for.
HttpAnswer answerWithRefusal(const Refused& refused);

// A picture that is delivered with the service: its file in practice/, without the extension.
HttpAnswer answerWithPicture(const std::string& name);

// The account that a request tells by a uid and a token.
Account accountIn(const HttpRequest& request, std::string_view uidField, std::string_view tokenField);

// The uid of a request whose token is that player's for the platform server or a game server. Refuses all others.
std::int64_t playerWhoAsks(PracticeService& service, const HttpRequest& request);

}  // namespace marovell
