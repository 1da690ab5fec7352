#include "startup/social/WebSocialNetwork.h"

#include "base/TextParts.h"
#include "core/CGlobalInfo.h"
#include "core/Credentials.h"
#include "core/WebAnswer.h"
#include "display/Button.h"
#include "display/NativeDialog.h"
#include "display/Plate.h"
#include "platform/network/HttpLoaders.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPIMobile.h"

namespace marovell {
namespace {

constexpr const char* session = "socialnetwork";  // the name under which its token is kept
constexpr int unknownToken = 401;

constexpr double portrait = 84, rim = 5, side = portrait + 2 * rim, gap = 10, nameHeight = 30;

std::string address(const std::string& path) {
    return "https://" + CGlobalInfo::getInstance().gs_strFacebookGraphHost() + "/v2.8/" + path;
}

std::string withCommas(const std::vector<std::string>& texts) {
    std::string all;
    for (const std::string& text : texts) all += (all.empty() ? "" : ",") + text;
    return all;
}

TexturePtr frame(Ink top, Ink bottom) {
    return drawPlates(side, side,
                      {{{0, 0, side, side}, 12, Ink(0x1D0B33)}, {{1, 1, side - 2, side - 2}, 11, top, bottom}}, 2);
}

// Somebody's picture in a frame, with the name below.
std::shared_ptr<Button> portraitOf(const WebAnswer& person) {
    const Ink light = Ink(0xFFDE7A), dark = Ink(0xB4640F);
    const auto button = std::make_shared<Button>(frame(light, dark), frame(dark, light));
    button->name(person.text("id"));
    const auto picture =
        CFBAPIMobile::getInstance().getFaceBookPicSquare(nullptr, person.text("id"), portrait, portrait);
    picture->x(rim);
    picture->y(rim);
    button->add(picture);

    TextField& name = button->label();
    name.text(person.text("name"));
    name.font("nanumgothicbold");
    name.size(16);
    name.color(0xFFF4D6);
    name.y(side);
    name.height(nameHeight);
    return button;
}

constexpr int textNetworkCancel = 1562, textPracticeNetwork = 1564, textWhoAreYou = 1565, textMayPost = 1566,
              textNotNow = 1567, textAllow = 1568, textToFriends = 1569, textSendRequest = 1570;

// Friends get the game's own words as they are, whatever their language. The player reads them in his.
std::string inPlayersLanguage(const std::string& words) {
    constexpr std::pair<std::string_view, int> ownWords[] = {
        {"Invite", 1597}, {"Send Gift", 1598}, {"Join me in a fun tournament!", 1644}};
    for (const auto& [own, text] : ownWords) {
        if (words == own) return localized(text);
    }
    return words;
}

NativeDialog::Choice cancelChoice() {
    return {"Cancel", localized(textNetworkCancel), NativeDialog::Answer::no};
}

}  // namespace

void WebSocialNetwork::start(const std::string&) {
    m_token = Credentials::getInstance().read(session);
}

void WebSocialNetwork::keep(const std::string& token) {
    m_token = token;
    m_mayPost = true;
    Credentials::getInstance().write(session, token);
}

void WebSocialNetwork::reportSoon(SocialReport report) {
    World::current().loop().post({*this, [this, report] { reported(report); }});
}

void WebSocialNetwork::logIn(const std::string&) {
    const auto askPlayer = [this](const HttpAnswer& answer) {
        const auto people = WebAnswer(answer.body).list("data");
        if (people.empty()) return reported(SocialReport::loginFailed);
        askWhoItIs(people);
    };
    HttpLoaders::getInstance().load({.url = address("people")}, {*this, askPlayer});
}

void WebSocialNetwork::askWhoItIs(const std::vector<WebAnswer>& people) {
    const auto row = std::make_shared<Container>();
    for (const WebAnswer& person : people) {
        const auto button = portraitOf(person);
        button->x(double(row->children().size()) * (side + gap));
        const auto choose = [this, id = person.text("id")](Button&) {
            if (const auto dialog = m_dialog.lock()) dialog->dispose();
            logInAs(id);
        };
        button->triggered().add({*this, choose});
        row->add(button);
    }
    m_dialog = NativeDialog::show(localized(textPracticeNetwork), localized(textWhoAreYou), {cancelChoice()},
                                  {*this, [this](int) { reported(SocialReport::loginCancelled); }}, row);
}

void WebSocialNetwork::logInAs(const std::string& id) {
    const auto enter = [this](const HttpAnswer& answer) {
        keep(WebAnswer(answer.body).text("access_token"));
        reported(loggedIn() ? SocialReport::loggedIn : SocialReport::loginFailed);
    };
    HttpLoaders::getInstance().load({.method = "POST", .url = address("login"), .form = {{"id", id}}}, {*this, enter});
}

void WebSocialNetwork::logOut() {
    keep("");
    reportSoon(SocialReport::loggedOut);
}

void WebSocialNetwork::requestReadPermissions(const std::string&) {
    reportSoon(SocialReport::readPermissionsUpdated);
}

void WebSocialNetwork::requestPublishPermissions(const std::string& permissions) {
    if (!m_mayPost) return reportSoon(SocialReport::publishPermissionsFailed);
    const auto report = [this](const SocialAnswer& answer) {
        reported(answer.ok ? SocialReport::publishPermissionsUpdated : SocialReport::publishPermissionsFailed);
    };
    const auto grant = [this, permissions, report](int button) {
        m_mayPost = button != 0;
        if (!m_mayPost) return report({});
        send({"POST", "me/permissions", {{"permission", permissions}}}, {*this, report});
    };
    NativeDialog::show(localized(textPracticeNetwork), localized(textMayPost),
                       {{"Not now", localized(textNotNow), NativeDialog::Answer::no}, {"Allow", localized(textAllow)}},
                       {*this, grant});
}

void WebSocialNetwork::send(const SocialRequest& request, Callback<void(const SocialAnswer&)> done) {
    const auto tell = [this, done, token = m_token](const HttpAnswer& answer) {
        const bool isOver = answer.status == unknownToken && token == m_token;
        if (isOver) keep("");  // the player has to sign in anew
        done({answer.ok(), answer.body});
    };
    HttpLoaders::getInstance().load({.method = request.method,
                                     .url = address(request.path),
                                     .form = request.parameters,
                                     .headers = {{"Authorization", "Bearer " + m_token}}},
                                    {*this, tell});
}

void WebSocialNetwork::invite(const SocialInvitation& invitation, Callback<void(const std::string&)> done) {
    dialog("/apprequests",
           {{"title", invitation.title},
            {"message", invitation.message},
            {"to", withCommas(invitation.recipients)},
            {"max_recipients", "100"},
            {"data", invitation.data}},
           {*this, [done](const SocialAnswer& answer) { done(WebAnswer(answer.json).text("request")); }});
}

void WebSocialNetwork::dialog(const std::string& page, const Fields& parameters,
                              Callback<void(const SocialAnswer&)> done) {
    if (m_agreed == valueOf(parameters, "message")) return sendAgreed(page, parameters, done);
    const auto sendOff = [this, page, parameters, done](int button) {
        if (button == 0) return done({false, R"({"error_code":"cancelled"})"});
        sendAgreed(page, parameters, done);
    };
    const std::string words = inPlayersLanguage(valueOf(parameters, "message"));
    NativeDialog::show(inPlayersLanguage(valueOf(parameters, "title")),
                       withFirstReplaced(localized(textToFriends), "{}", words),
                       {cancelChoice(), {"Send", localized(textSendRequest)}}, {*this, sendOff});
}

void WebSocialNetwork::sendAgreed(const std::string& page, const Fields& parameters,
                                  Callback<void(const SocialAnswer&)> done) {
    const auto tell = [this, done, message = valueOf(parameters, "message")](const SocialAnswer& answer) {
        m_agreed = message;
        done(answer);
        m_agreed.reset();
    };
    send({"POST", "me" + page, parameters}, {*this, tell});
}

}  // namespace marovell
