/*
 * Drives the alert window through requests of different types and checks its visible words and the
 * order of closing and answering. The fixture loads texts and pictures before it builds the
 * dialog, then reads the window's visible children or presses a button by name. Closing and
 * answers append to a shared log, so a comparison of that string proves their order.
 */
#include <gtest/gtest.h>

#include "core/SFacadeMessage.h"
#include "dialogs/CAlertDialog.h"
#include "resources/Pack.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

class AlertDialog : public testing::Test {
protected:
    AlertDialog() {
        LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
        loader->StartLoad({});
        // Loading finishes while the loop runs, so the time has to pass before the dialog is
        // built.
        world.loop.advance(1s);
        dialog = std::make_shared<CAlertDialog>(Task(*listener, [this] { log += "closed "; }));
        layer->add(dialog);
    }

    SAlertInfo request(std::string_view type, const std::string& message = "words", const std::string& title = {}) {
        return {.strType = type,
                .strTitle = title,
                .strMessage = message,
                .oOkCallBackFunc = {*listener, [this] { log += "ok "; }},
                .oCancelCallBackFunc = {*listener, [this] { log += "cancel "; }}};
    }

    // The texts and buttons that are seen, from the top of the window to its end.
    std::string shown() const {
        // The first child is the window, whose parts are listed in child order. Hidden parts are
        // skipped because the window keeps them as children.
        std::string all;
        for (const auto& part : static_cast<const Container&>(*dialog->children()[0]).children()) {
            if (!part->visible()) continue;
            if (const auto* text = dynamic_cast<const TextField*>(part.get())) all += text->text() + "|";
            if (auto* button = dynamic_cast<Button*>(part.get())) all += button->label().text() + "|";
        }
        return all;
    }

    void press(const std::string& button) {
        auto* const found = static_cast<Container&>(*dialog->children()[0]).find("alert-" + button);
        // A hidden button counts as missing. The assertion leaves this method alone, so the
        // calling test goes on after a failure.
        ASSERT_TRUE(found && found->visible()) << button;
        static_cast<Button*>(found)->triggered()(static_cast<Button&>(*found));
    }

    PackWorld world;
    std::shared_ptr<CGameDataLoading> loader = std::make_shared<CGameDataLoading>();
    std::shared_ptr<Owner> listener = std::make_shared<Owner>();
    std::shared_ptr<Container> layer = std::make_shared<Container>();
    std::shared_ptr<CAlertDialog> dialog;
    std::string log;
};

TEST_F(AlertDialog, ShowsWhatTheTypeAsksFor) {
    struct Case {
        std::string_view type;
        std::string title, shown;
    };
    // The order matters for the last row: an unknown type keeps the layout of the alert before it,
    // here the single OK. Both notice and close put their fixed heading in place of the given
    // title, and an empty title leaves no part behind.
    const Case cases[] = {
        {SAlertInfo::ALERT_TYPE_TITLE_ONEBTN, "Title", "Title|words|OK|"},
        {SAlertInfo::ALERT_TYPE_TITLE_ONEBTN, "", "words|OK|"},
        {SAlertInfo::ALERT_TYPE_ONEBTN, "Title", "words|OK|"},
        {SAlertInfo::ALERT_TYPE_TWOBTN, "Title", "words|NO|YES|"},
        {SAlertInfo::ALERT_TYPE_NOTIEC, "Title", "NOTICE|words|OK|"},
        {SAlertInfo::ALERT_TYPE_CONFIRM, "Title", "words|CANCEL|CONFIRM|"},
        {SAlertInfo::ALERT_TYPE_CLOSE, "Title", "NOTICE|words|CLOSE|"},
        {SAlertInfo::ALERT_TYPE_NORMAL, "Title", "words|OK|"},
        {"another", "Title", "words|OK|"},  // as before
    };
    for (const Case& test : cases) {
        const SAlertInfo alert = request(test.type, "words", test.title);
        dialog->setAlert(&alert);
        EXPECT_EQ(shown(), test.shown) << test.type;
    }
}

TEST_F(AlertDialog, TellsASecondSignInInThePlayersWordsWhereItStandsAlone) {
    const std::string message(SFacadeMessage::MAIN_ERROR_MESSAGE_DUPLICATE_CONNECT);
    SAlertInfo alert = request(SAlertInfo::ALERT_TYPE_ONEBTN, message);
    dialog->setAlert(&alert);
    // With one button the server's message is replaced by the translated text 150, while with two
    // buttons the same message is shown unchanged.
    EXPECT_EQ(shown(), LocalizedText::GetInstance().Get("150") + "|OK|");
    alert.strType = SAlertInfo::ALERT_TYPE_TWOBTN;
    dialog->setAlert(&alert);
    EXPECT_EQ(shown(), message + "|NO|YES|");
}

TEST_F(AlertDialog, TranslatesTheSystemsOwnWords) {
    // The language changes after the dialog was built, so the words must be looked up when an
    // alert is set and not be kept from construction.
    LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "de");
    world.loop.advance(1s);
    // Numbers inside a message are carried into the translation: "(7)" stays as " (7)" and
    // "errorCode:8" becomes "Fehler 8". A message without a translation, like the last one, passes
    // through.
    for (const auto& [message, words] :
         {std::pair("Disconnected VOZ Server", "Verbindung unterbrochen: VOZ Server"),
          {"Network connection was lost.", "Die Verbindung zum Netz\nist abgebrochen."},
          {"Please try again.(7)", "Bitte versuch es noch einmal. (7)"},
          {"Oops! Unable to start.\nTry again?(300)", "Der Start hat nicht geklappt.\nNoch einmal versuchen? (300)"},
          {"Uh-oh! Unable to get in.\nTry again?(302)",
           "Der Eintritt hat nicht geklappt.\nNoch einmal versuchen? (302)"},
          {"JoinChannel_Ans errorCode:8", "Der Eintritt hat nicht geklappt.\nFehler 8"},
          {"Danke.", "Danke."}}) {
        const SAlertInfo alert = request(SAlertInfo::ALERT_TYPE_ONEBTN, message);
        dialog->setAlert(&alert);
        EXPECT_EQ(shown(), std::string(words) + "|OK|");
    }
}

TEST_F(AlertDialog, IsGoneWhenItsAnswerIsHeard) {
    for (const auto& [type, button, answer] :
         {std::tuple(SAlertInfo::ALERT_TYPE_TWOBTN, "no", "cancel "),
          {SAlertInfo::ALERT_TYPE_TWOBTN, "yes", "ok "},
          {SAlertInfo::ALERT_TYPE_CONFIRM, "BlackJack_Popup_Btn_Calcel", "cancel "},
          {SAlertInfo::ALERT_TYPE_CONFIRM, "confirm", "ok "},
          {SAlertInfo::ALERT_TYPE_CLOSE, "close", "ok "}}) {
        const SAlertInfo alert = request(type);
        dialog->setAlert(&alert);
        // The press of the round before took the dialog off its layer, so it has to be added
        // again.
        layer->add(dialog);
        log.clear();
        press(button);
        // Closing comes before the answer, and the dialog has no parent once the press is over.
        EXPECT_EQ(log, std::string("closed ") + answer) << type;
        EXPECT_FALSE(dialog->parent());
    }
}

TEST_F(AlertDialog, AnAnswerMayShowTheNextAlertOrEndTheWindow) {
    const SAlertInfo second = request(SAlertInfo::ALERT_TYPE_ONEBTN, "second");
    SAlertInfo first = request(SAlertInfo::ALERT_TYPE_ONEBTN);
    // The answer shows the dialog again from inside the press. This works because the window has
    // closed by then; closing after the callback would take away the second alert.
    first.oOkCallBackFunc = {*listener, [&] {
                                 dialog->setAlert(&second);
                                 layer->add(dialog);
                             }};
    dialog->setAlert(&first);
    press("ok");
    EXPECT_EQ(shown(), "second|OK|");
    EXPECT_TRUE(dialog->parent());

    // The fixture's pointer is emptied before the dialog is disposed of, in the middle of its own
    // button press. The press must still be able to finish.
    first.oOkCallBackFunc = {*listener, [&] { std::exchange(dialog, nullptr)->dispose(); }};
    dialog->setAlert(&first);
    press("ok");
    // There is no assertion here: the extra second lets leftover work run, which must not touch
    // the disposed dialog.
    world.loop.advance(1s);
}

TEST_F(AlertDialog, WithoutARequestItsButtonsOnlyCloseIt) {
    const SAlertInfo alert = request(SAlertInfo::ALERT_TYPE_TWOBTN);
    dialog->setAlert(&alert);
    // A null request drops the callbacks but leaves the words and buttons of the alert before it,
    // so the press logs nothing beyond the closing.
    dialog->setAlert(nullptr);
    EXPECT_EQ(shown(), "words|NO|YES|");
    press("yes");
    EXPECT_EQ(log, "closed ");
}

}  // namespace
}  // namespace marovell
