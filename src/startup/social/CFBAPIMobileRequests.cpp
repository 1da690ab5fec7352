/*
 * Posts to feeds, sends and reads app requests, and writes purchases to the log. The feed and the
 * list of requests go through send and so end with the session; invitations, deletions and dialogs
 * go straight to the network service. sendFeedMessageUI, sendBuyCoin and sendBuyCoin2 send
 * nothing: they build the JSON with the helpers at the top and log it.
 */
#include <nlohmann/json.hpp>

#include "base/CDebug.h"
#include "core/SDefine.h"
#include "core/WebAnswer.h"
#include "resources/text/LocalizedText.h"
#include "startup/Settings.h"
#include "startup/Shortcuts.h"
#include "startup/WebPages.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {
namespace {

using Json = nlohmann::ordered_json;

bool isGiven(const Fields::value_type& part) {
    return !part.second.empty();
}

// Broken UTF-8 in a story or product name is replaced, so that writing to the log can't throw.
std::string textOf(const Json& parameters) {
    return parameters.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// Product "p1" gives {"action":"purchaseitem","product":"p1","quantity":1}; the quantity is a
// number, not a text.
Json purchaseOf(const std::string& product) {
    return {{"action", "purchaseitem"}, {"product", product}, {"quantity", 1}};
}

void logResult(std::string_view example, const SocialAnswer& answer) {
    debug("LOG1", "[", example, "] ", answer.ok ? "result: " + answer.json : "request cancled");
}

// A phone that can't share by itself is told the sender in a field of its own.
std::string senderOf(const WebAnswer& request) {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const std::string from = request.at("from").text("id"), sender = request.text("sender_uid");
    // The conditions joined by || are decided before the question mark. With "from" 12 and
    // "sender_uid" 34 the result is 34 only if neither gs_bIsGoViral nor gs_bWeb holds; otherwise
    // it is 12. An empty "from" gives an empty result even when "sender_uid" is filled.
    return global.gs_bIsGoViral() || global.gs_bWeb() || from.empty() || sender.empty() ? from : sender;
}

}  // namespace

void CFBAPIMobile::sendFeedMessage(const std::string& facebookId, const std::string& message, const Fields& story) {
    Fields parameters = {{"message", message}};
    // Only the story's empty fields are left out. The message is always sent, even when it is
    // empty.
    std::ranges::copy_if(story, std::back_inserter(parameters), isGiven);
    const bool isTestServer = CGlobalInfo::getInstance().gs_bCheatkey();
    // With gs_bCheatkey on, the post can be seen by its author alone, so trial posts don't reach
    // friends.
    if (isTestServer) parameters.emplace_back("privacy[value]", "SELF");
    // The brackets are needed because + binds more tightly than the question mark. An empty id
    // posts to "me/feed", the id 123 to "123/feed". The answer only goes to the log.
    send("POST", (facebookId.empty() ? "me" : facebookId) + "/feed", parameters, [](const SocialAnswer& answer) {
        if (!CGlobalInfo::getInstance().gs_bMobileDevice()) {
            return debug("LOG1", answer.ok ? "feed success" : "feed fail!");
        }
        debug("LOG1", "CFBAPI::onFeedMessageCallback_Ane type: ", answer.ok ? "response" : "error");
    });
}

void CFBAPIMobile::sendAppRequestMultiUser(const std::string& title, const std::string& message,
                                           const std::vector<std::string>& friends,
                                           Callback<void(const std::string&)> done, const std::string& data) {
    // The callback is handed over as it came and isn't tied to the session.
    socialNetwork().invite({title, message, friends, data}, std::move(done));
}

void CFBAPIMobile::getMyAppRequestList(AppRequestsCallback done) {
    send("GET", "me/apprequests", {}, [done](const SocialAnswer& answer) {
        // No list at all means that the request failed; an empty list means that nobody has sent
        // anything.
        if (!answer.ok) return done(std::nullopt);
        std::vector<SAppRequest> requests;
        for (const WebAnswer& entry : WebAnswer(answer.json).list("data")) {
            // The named fields must stay in the order in which SAppRequest declares them, or this
            // doesn't compile.
            requests.push_back({.id = entry.text("id"),
                                .strFromId = senderOf(entry),
                                .strMessage = entry.text("message"),
                                .strData = entry.text("data"),
                                .strCreatedTime = entry.text("created_time")});
        }
        done(requests);
    });
}

void CFBAPIMobile::deleteAppRequest(const std::string& requestId) {
    debug("LOG1", "[deleteAppRequest] ", requestId);
    // The id itself is the path of the request. With no callback, a failed deletion goes unnoticed
    // here.
    socialNetwork().send({"DELETE", requestId, {}}, nullptr);
}

void CFBAPIMobile::sendAppRequest(const std::string& title, const std::string& message, const std::string& facebookId,
                                  Callback<void(const SocialAnswer&)> done) {
    socialNetwork().dialog("/apprequests",
                           {{"title", title},
                            {"message", message},
                            {"max_recipients", "1"},
                            {"to", facebookId},
                            {"method", "apprequests"}},
                           std::move(done));
}

void CFBAPIMobile::sendDialog() {
    constexpr int chipsWord = 71;
    const std::string currency = localized(chipsWord);
    socialNetwork().dialog("/apprequests",
                           {{"title", "Send Gift"},
                            {"message", "I sent a gift of " + currency + " 100,000 to you! Good luck!"},
                            {"type", "2"},
                            {"max_recipients", "2"},
                            {"to", Settings::read()["testRecipient"]},
                            {"method", "apprequests"}},
                           {*this, [](const SocialAnswer& answer) { SDefine::s_trace(answer.json); }});
}

void CFBAPIMobile::sendAppRequestCallbackExample(const SocialAnswer& answer) {
    logResult("sendAppRequestCallbackExample", answer);
}

void CFBAPIMobile::getMyAppRequestListCallbackExample(const SocialAnswer& answer) {
    // The empty text is tested first, so a successful answer without content is also logged as
    // null.
    const char* const outcome = answer.json.empty() ? "result is null" : answer.ok ? "result: " : "fail: ";
    debug("LOG1", "[getMyAppRequestListCallbackExample] ", outcome, answer.json);
}

void CFBAPIMobile::deleteAppRequestCallbackExample(const SocialAnswer& answer) {
    logResult("deleteAppRequestCallbackExample", answer);
}

void CFBAPIMobile::sendFeedMessageUI(const Fields& story, const std::string& actionName,
                                     const std::string& actionLink) {
    // Starting from an object makes a story without fields print as {} and not as null.
    Json parameters = Json::object();
    for (const auto& part : story) {
        // A name that occurs twice in the story keeps its last value that isn't empty.
        if (isGiven(part)) parameters[part.first] = part.second;
    }
    if (!actionName.empty() && !actionLink.empty()) {
        // The braces make a list with one object in it, [{"name":...,"link":...}]. A name without
        // a link, or a link without a name, adds no "actions".
        parameters["actions"] = Json::array({{{"name", actionName}, {"link", actionLink}}});
    }
    debug("SECURE3", "sendFeedUIMessageUI params : ", textOf(parameters));
}

void CFBAPIMobile::sendBuyCoin2(bool mobile, const std::string& requestId, const std::string& pricePointId,
                                const std::string& product) {
    Json purchase = purchaseOf(product);
    purchase["request_id"] = requestId;
    // The price point is added for mobile purchases only, even if its id is empty.
    if (mobile) purchase["pricepoint_id"] = pricePointId;
    debug("LOG3", "sendBuyCoin params : ", textOf(purchase));
}

void CFBAPIMobile::sendBuyCoin(const std::string& product) {
    // The product is logged as a page's address here: "p1" turns into the address of
    // "payment/p1.php".
    debug("LOG3", "sendBuyCoin params : ", textOf(purchaseOf(WebPages::address("payment/" + product + ".php"))));
}

}  // namespace marovell
