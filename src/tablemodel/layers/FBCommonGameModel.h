#pragma once

#include "tablemodel/layers/PokerGameModel.h"

namespace marovell::FBCommonFramework {

// The layer that knows who the players are outside the room: names, pictures and levels. It also holds the results of
// those who played a hand back until that has been shown.
class GameModel : public PokerFramework::GameModel {
public:
    static constexpr std::string_view FBCOMMONFRAMEWORK = "fbcommonframework";

    void SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) override;
    void SetGameConnector() override;
    void clear() override;
    void reset() override;

    void sendInitBettingComplete(bool ready);

    // Writes the waiting results into the players' records, and leaves them in their list.
    void ProcessGameResult();

    Property<BigInt> gs_llCurTableDeposit;

protected:
    using PokerFramework::GameModel::GameModel;

    void onPacketRoomInfoNoti(const ConnectorEvent& event) override;
    void onPacketJoinedPlayerInfoNoti(const ConnectorEvent& event) override;
    void readEndGame(const ConnectorEvent& event, PassLayers passLayers) override;

    virtual void FBCommonCallBack_NotEnoughDeposit_Noti(const BigInt& /*tabledeposit*/) {}
    virtual void FBCommonCallBack_JoinedPlayerInfo_Noti(const std::string& /*playerid*/,
                                                        const std::string& /*playername*/) {}
    virtual void FBCommonCallBack_InitBettingComplete_Ans(SInitBettingCompleteAns) {}
    virtual void FBCommonCallBack_GameResult_Noti_SubInfo(const SGameResult&) {}  // each result
    virtual void FBCommonCallBack_GameResult_Noti(std::vector<SGameResult>) {}    // those that don't wait

private:
    void onPacketNotEnoughDepositNoti(const ConnectorEvent& event);
    void onPacketInitBettingCompleteAns(const ConnectorEvent& event);
    void onPacketGameResult_Noti(const ConnectorEvent& event);
};

}  // namespace marovell::FBCommonFramework
