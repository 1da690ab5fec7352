#pragma once

#include <memory>

#include "core/IMain.h"
#include "startup/Shell.h"

namespace marovell {

class ILogin;
class JOV;

// The running game of one sign-in: it starts the engine with the game's root view and shell, and ends both when it is
// disposed. All ways back to the sign-in screen lead through it.
class CMain : public Owner, public IMain {
public:
    CMain(JOV& document, ILogin& login) : m_document(document), m_login(login) {}

    static void DebugLogInit();

    void OnInit();
    void FacebookLogOut(bool logOutButton) override;

    JOV& gs_oDocument() const { return m_document; }

private:
    void onDispose() override;

    JOV& m_document;
    ILogin& m_login;
    std::shared_ptr<Shell> m_shell;
};

}  // namespace marovell
