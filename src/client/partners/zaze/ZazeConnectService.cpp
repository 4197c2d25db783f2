/*
 * Fetches and checks the codes that link the player's account with the web platform, through
 * requests to the game server. Final results are kept by code, so a repeated check is answered
 * from memory. A successful check also collects the reward items, which wait until TryGiveReward
 * can show them, and the platform is told how a check by the server ended.
 */
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/partners/zaze/IZazeConnectService.h"
#include "client/partners/zaze/IZazePlatform.h"
#include "client/partners/zaze/views/LinkWindows.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Account.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"

#include <map>

namespace tolvex {

namespace {

class ZazeConnectService : public IZazeConnectService, public IServiceBase, public Trackable {
public:
    void Initialise() override {}
    bool HasVerified() const override { return !results.empty(); }

    void GetZazeLinkCodeFromLinkCodeId(const std::string& linkCodeId, const Delegate<const std::string&>& onSuccess,
                                       const Delegate<CustomErrorCode>& onError) override {
        GetZazeLinkCodeRequest request;
        // An empty id leaves the field unset; GetZazeLinkCode uses this to ask without one.
        if (!linkCodeId.empty()) request.LinkCodeId = linkCodeId;
        Ask(Operations::GetZazeLinkCodeOp, request,
            {.answered = {this, [onSuccess](const GetZazeLinkCodeResponse& response) { onSuccess(response.Code); }},
             .failed = {this, [onError](std::int16_t code) { onError(static_cast<CustomErrorCode>(code)); }},
             .failure = Failure::IsSilent});
    }
    void GetZazeLinkCode(const Delegate<const std::string&>& onSuccess,
                         const Delegate<CustomErrorCode>& onError) override {
        GetZazeLinkCodeFromLinkCodeId("", onSuccess, onError);
    }

    void VerifyZazeLinkCode(const std::string& linkCode, const Delegate<>& onSuccess,
                            const Delegate<CustomErrorCode>& onError) override {
        // A known code costs no new request, adds no second reward and isn't reported to the
        // platform again.
        if (const auto known = results.find(linkCode); known != results.end())
            return known->second == CustomErrorCode::Ok ? onSuccess() : onError(known->second);
        // Both handlers copy the code and the callbacks, because the references may no longer be
        // valid when the response arrives.
        const auto verified = [=, this](const VerifyZazeLinkCodeResponse& response) {
            for (const auto& item : response.Reward)
                reward.push_back({item->BaseItemId, item->Count});
            // Reward and result are stored before onSuccess, so a caller that then uses
            // HasVerified or TryGiveReward finds them.
            results[linkCode] = CustomErrorCode::Ok;
            onSuccess();
            TellPlatform(ZazeAccountLinkResult::Ok);
        };
        const auto refused = [=, this](std::int16_t code) {
            const auto error = static_cast<CustomErrorCode>(code);
            // Only the server's own response is final: a lost connection says nothing about the code.
            if (error == CustomErrorCode::VerifyZazeLinkCodeFailed) results[linkCode] = error;
            onError(error);
            TellPlatform(ZazeAccountLinkResult::Failed);
        };
        Ask(Operations::VerifyZazeLinkCodeOp, {.Code = linkCode},
            {.answered = {this, verified}, .failed = {this, refused}, .failure = Failure::IsSilent});
    }

    bool TryGiveReward() override {
        // The items are cleared only after ShowLinkReward returns true. Otherwise they stay for a
        // later call, together with those of codes verified in between.
        if (reward.empty() || !ShowLinkReward(reward)) return false;
        reward.clear();
        return true;
    }

private:
    static void TellPlatform(ZazeAccountLinkResult result) {
        if (IZazePlatform* const platform = ZazePlatform()) platform->SetAccountLinkResult(result);
    }

    std::map<std::string, CustomErrorCode> results; // by code
    ItemIdCounts reward;                            // not seen by the player yet
};

}

OFFER_SERVICE(IZazeConnectService, ZazeConnectService);

}
