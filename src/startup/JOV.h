#pragma once

#include <string>
#include <vector>

#include "display/Container.h"
#include "display/Texture.h"
#include "platform/Signal.h"
#include "startup/Settings.h"
#include "startup/Shell.h"

namespace marovell {

class CLoad;

// The document of the program, which lasts as long as that: put on the native stage, it shows the sign-in screen as
// soon as that is loaded, and everything else follows from there. It writes the build's settings into the global state
// before anything reads them, and hands the back key and links that open the game to whom they concern.
class JOV : public Container {
public:
    JOV(const Settings& settings, ShellFactory shellFactory);

    // Shows the sign-in screen, and takes it away when the game has something to show.
    void AddChild();
    void RemoveChild();

    const ShellFactory& gs_oShellFactory() const { return m_shellFactory; }

    // Of the sign-in screen; see CLoad.
    TexturePtr picture(const std::string& name) const;

    Signal<> returnedFromFanPage;

private:
    void deepLink();  // listens to links that open the game
    void onInvoke(const std::vector<std::string>& arguments);
    static void onDeeplinkCallback(const std::string& link);

    const ShellFactory m_shellFactory;
    std::shared_ptr<CLoad> m_oLoad;
    std::string strInvoke;  // the last link that led into the game
};

}  // namespace marovell
