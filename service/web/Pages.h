#pragma once

#include <map>
#include <nlohmann/json.hpp>
#include <string>

#include "platform/Http.h"
#include "service/Accounts.h"
#include "service/Refusal.h"

namespace marovell {

class PracticeService;

// A page of the game's web server: reads the fields of a request and replies once, at once or later.
using Page = void (*)(PracticeService&, const HttpRequest&, const HttpReply&);

void checkVersion(PracticeService& service, const HttpRequest& request, const HttpReply& reply);
void joinMobile(PracticeService& service, const HttpRequest& request, const HttpReply& reply);
void authMobile(PracticeService& service, const HttpRequest& request, const HttpReply& reply);
void PlayStore_PurchaseItem_ULK(PracticeService& service, const HttpRequest& request, const HttpReply& reply);
void IOS_PurchaseItem(PracticeService& service, const HttpRequest& request, const HttpReply& reply);
void addTempLog(PracticeService& service, const HttpRequest& request, const HttpReply& reply);

// All pages by their paths.
const std::map<std::string, Page, std::less<>>& pages();

// The answer of most pages. Text of a client that is not UTF-8 is mended.
HttpAnswer answerWith(const nlohmann::json& json);

// An answer that refuses what was asked for.
HttpAnswer answerWith(Refusal refusal);

// A picture that is delivered with the service: its file in practice/, without the extension.
HttpAnswer answerWithPicture(const std::string& name);

std::int64_t dateInSeconds();  // since 1970

// The account that a request tells by a uid and a token.
Account accountIn(const HttpRequest& request, std::string_view uidField, std::string_view tokenField);

}  // namespace marovell
