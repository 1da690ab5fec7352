#pragma once

#include <gmock/gmock.h>

#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Res.h"
#include "service/MessageClient.h"
#include "service/economy/Economy.h"
#include "service/store/People.h"
#include "support/PackedWorld.h"

namespace marovell {

// A practice service, and two clients who talk with it in messages.
class Served : public testing::Test {
protected:
    economy::Economy& economy() { return m_service->economy(); }
    Account open(const std::string& socialId = {}) { return m_service->accounts().open(socialId); }
    std::string tokenFor(const Account& account) {
        return m_service->platformSessions().give(std::to_string(account.uid));
    }
    std::optional<int> signIn(MessageClient& client, const Account& account) {
        return client.signIn(*m_service, account.uid, tokenFor(account));
    }
    Money money(MessageClient& client, std::uint32_t seqKey = 0) {
        VOZ::GDS::Tessaro::GetGameUserAssetInfo_Req request;
        request.seqKey = seqKey;
        const auto answer = client.ask<VOZ::GDS::Tessaro::GetGameUserAssetInfo_Res>(request);
        return answer ? answer->gameUserAssetInfo.totalMoney.bits() : -1;
    }
    std::shared_ptr<PracticeService> start() {
        return std::make_shared<PracticeService>(
            PracticeService::Settings{.log = [this](const std::string& line) { m_log += line + "\n"; }});
    }

    std::string m_log;
    PackedWorld m_world;
    std::shared_ptr<PracticeService> m_service = start();
    MessageClient m_ann{m_world};
    MessageClient m_bob{m_world};
};

}  // namespace marovell
