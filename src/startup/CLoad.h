#pragma once

#include <memory>

#include "display/Display.h"
#include "platform/Owner.h"

namespace marovell {

class CLogIn;
class JOV;

// Brings what must be there before anybody signs in, all of it at once: the fonts, the texts, what earlier runs have
// kept, and the pictures of the sign-in screen and its notices. Then it makes that screen, once.
class CLoad : public Owner {
public:
    explicit CLoad(JOV& parent);

    // Nothing until it is made.
    const std::shared_ptr<CLogIn>& gs_oLogIn() const { return m_oLogIn; }

    TexturePtr picture(const std::string& name) const { return Display::current().builtIn().find(name); }

    // Of the sign-in screen, and of its notices.
    TexturePtr gs_oLoginBackImage() const { return picture("CLoginBackImage"); }
    TexturePtr gs_oFacebookBtnImage() const { return picture("CFacebookbtn1"); }
    TexturePtr gs_oFacebookBtn2Image() const { return picture("CFacebookbtn2"); }  // pressed
    TexturePtr gs_oGuestBtnImage() const { return picture("CGuestBtn1"); }
    TexturePtr gs_oFreeLoadingImage() const { return picture("CFreeLoading"); }  // the frames of the spinner in a row
    TexturePtr gs_oMaintenanceDlgImage() const { return picture("CMaintenanceDlg"); }
    TexturePtr gs_oNoticeImage() const { return picture("CNoticeImage"); }
    TexturePtr gs_oMaintenanceDlgRetryBtn1Image() const { return picture("CMaintenanceDlgRetryBtn1"); }
    TexturePtr gs_oMaintenanceDlgOKBtnImage() const { return picture("CPopupBtnOk"); }
    TexturePtr gs_oNewVersionBtn1() const { return picture("CVersionBtn"); }

private:
    struct BuiltIn;

    void InitLoad();
    void loadLocalizedText();
    void loadBuiltIn();
    void take(BuiltIn& builtIn);
    void arrived();
    void CreateLogin();

    JOV& m_oParent;
    std::shared_ptr<CLogIn> m_oLogIn;
    int m_waitingFor = 3;
};

}  // namespace marovell
