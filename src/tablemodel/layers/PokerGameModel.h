#pragma once

#include "tablemodel/layers/ServiceGameModel.h"
#include "tablemodel/records/SJackpot.h"

namespace marovell::PokerFramework {

// The layer of a card game with betting rounds. The game server builds blackjack on it, where only its part of the
// snapshot and the shuffle matter.
class GameModel : public ServiceFramework::GameModel {
public:
    static constexpr std::string_view POKERFRAMEWORK = "pokerframework";

    void SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) override;
    void SetGameConnector() override;
    void clear() override;
    void reset() override;

    const SBettingInfo& gs_oBettingInfo() const { return m_oBettingInfo; }
    const SJackpot& gs_oJackpot() const { return m_oJackpot; }
    Property<std::vector<SBettingResult>> gs_vBettingResult;
    int m_nFirstDealer = 0;  // the position that gets the first card

    // Nobody here calls this.
    void sendBettingInfo(int button, const BigInt& money = {});  // once for each turn

protected:
    using ServiceFramework::GameModel::GameModel;

    void onPacketRoomInfoNoti(const ConnectorEvent& event) override;
    void readEndGame(const ConnectorEvent& event, PassLayers passLayers) override;

    // Another game replaces these.
    virtual void onPacketBettingInfoNoti(const ConnectorEvent& event);
    virtual void onPacketBettingInfoAns(const ConnectorEvent& event);
    virtual void onPacketDealCardNoti(const ConnectorEvent& event);

    virtual void PokerCallBack_BettingInfo_Ans(const SBettingResult&) {}
    virtual void PokerCallBack_DealCard_Noti(const std::vector<std::uint32_t>& /*cards*/) {}
    virtual void PokerCallBack_StartGameInfoNoti() {}
    virtual void PokerCallBack_ShuffleCardsStateNoti() {}

private:
    void onPacketStartGameInfoNoti(const ConnectorEvent& event);
    void onPacketSelectOpenCardAns(const ConnectorEvent& event);
    void onPacketShowCardsAns(const ConnectorEvent& event);
    void onPacketShuffleCardsStateNoti(const ConnectorEvent& event);

    SBettingInfo m_oBettingInfo;
    SJackpot m_oJackpot;
};

}  // namespace marovell::PokerFramework
