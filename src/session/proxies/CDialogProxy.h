#pragma once

#include <string>
#include <string_view>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "mvc/Proxy.h"

namespace marovell {

// Once it is begun, hands the platform server's profiles and private rooms on by DIALOG_SHOW_DIALOG. The game's own
// dialogs get theirs from CJovModel, so the shell doesn't begin it.
class CDialogProxy : public Proxy {
public:
    static constexpr const char* NAME = "CDialogProxy";
    static constexpr std::string_view DIALOG_INIT = "DIALOG_INIT", DIALOG_SHOW_PROFILE = "DIALOG_SHOW_PROFILE",
                                      DIALOG_TYPE_FAVORITEROOM = "DIALOG_SHOW_FAVORITEROOM";

    CDialogProxy() : Proxy(NAME) {}

    void Init();
    void onGetInboxList_Req();

private:
    template <class Answer>
    void showProfile(const Answer& answer);
    void onGetGameUserInfoExRes(const VOZ::GDS::Tessaro::GetGameUserInfoEx_Res& answer);
    void onGetUserProfileInfoRes(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& answer);
    void onGetPrivateRoomInfoListRes(const VOZ::GDS::Tessaro::GetPrivateRoomInfoList_Res& answer);
    void reportError(std::string message);
};

}  // namespace marovell
