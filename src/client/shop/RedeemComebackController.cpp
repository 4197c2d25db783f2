/*
 * Registers a reward code with the server and then decides how the player gets the reward.
 * ActivateRedeemDeepLink sends the code and hands it to Offer, which claims at once for inactive
 * payers; for players without a purchase it saves the code under PendingKey and opens the shop
 * with a popup. A later purchase reaches HandlePurchased, which claims the saved code. The code
 * stays saved after a failed claim, so opening the same link again can repeat the claim.
 */
#include "client/shop/RedeemComebackController.h"

#include "base/core/Process.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameMoments.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserOperations.h"
#include "client/player/UserPurchases.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/IAPPurchaseNotifications.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/tables/PromoCodeGSI.h"
#include "shared/tables/PromoCodeRewardGSI.h"
#include "texts/Popups.h"

#include <optional>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* PendingKey = Constant::PlayerPref::PendingFirstPurchaseRedeemCode;

// One flag for each kind of request, kept in the session. The answer delegates are bound to this
// object as well.
struct Requests : Trackable {
    bool isRegistering = false;
    bool isClaiming = false;

    ~Requests() { EndLife(); }
};

bool IsPayingUser() {
    return UserController::UserPurchases().HasAnyPurchase();
}

// Null when the code has no row, or no reward for the player's highest gym tier. Without gym data,
// tier 0 is used.
std::optional<ItemIdCounts> RewardsOf(const std::string& code) {
    const UserGymData* const gym = UserController::UserGymData();
    const auto row = Storage::GetGrid<PromoCodeGSI>()->First(&PromoCodeGRSI::Code, code);
    if (!row) return std::nullopt;
    const auto reward = Storage::GetGrid<PromoCodeRewardGSI>()->GetByGymTier(static_cast<std::int32_t>(row->InnerKey()),
                                                                             gym ? gym->HighestGymTier() : 0);
    return reward ? std::optional(reward->GetScaledRewards(UserController::UserCohort().OfServer())) : std::nullopt;
}

// `failure`: whether the player sees an error.
void ClaimCodeReward(const std::string& code, const ItemIdCounts& rewards, const std::string& message,
                     Failure failure = Failure::IsTold) {
    auto& requests = Session::Get<Requests>();
    // The exchange sets the flag and returns its old value, so a second call leaves here while a
    // claim is running. Both answers clear the flag.
    if (std::exchange(requests.isClaiming, true)) return;
    const auto claimed = [=, &requests](const ClaimCodeRewardResponse&) {
        requests.isClaiming = false;
        // Deleted only once the server has confirmed the claim; after an error the code must
        // remain for another try.
        UserPlayerPrefs::DeleteKey(PendingKey);
        UserController::User()->CodeRewardStatus = CodeRewardStatus::Claimed;
        VekAnalytics::SendRedeemCodeUsed(code);
        const auto show = [=] {
            PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{rewards, message});
        };
        IAPPurchaseNotifications::WhenSeen({&requests, show});
    };
    const auto failed = [&requests](std::int16_t) {
        requests.isClaiming = false;
        UserOperations::RefreshUserInfo(); // the player may have it already; otherwise a letter brings it
    };
    Ask(Operations::ClaimCodeRewardOp, {},
        {.answered = {&requests, claimed}, .failed = {&requests, failed}, .failure = failure});
}

bool IsStillPromised() {
    const CodeRewardStatus status = UserController::User()->CodeRewardStatus;
    return status != CodeRewardStatus::Claimed && status != CodeRewardStatus::NotAvailable;
}

// Claims the reward for the first purchase. Errors stay silent: "Try again" would sound as if the purchase had failed.
void ClaimPromised(const std::string& code) {
    const auto rewards = RewardsOf(code);
    // With nothing left to claim the code is dropped, or each later cash purchase would try it
    // again.
    if (!rewards || !IsStillPromised()) return UserPlayerPrefs::DeleteKey(PendingKey);
    ClaimCodeReward(code, *rewards, Screens_Popup_RedeemComeback::FirstPurchaseClaimedBody, Failure::IsSilent);
}

void Offer(const std::string& code) {
    const UserInfo* const user = UserController::User();
    const bool isOffered = user && (user->CodeRewardStatus == CodeRewardStatus::Registered ||
                                    user->CodeRewardStatus == CodeRewardStatus::RewardAvailable);
    const auto rewards = isOffered ? RewardsOf(code) : std::nullopt;
    if (!rewards) return;
    if (IsPayingUser()) {
        // Active payers get the reward only if this same code was saved before they paid. With a
        // different code, the saved one is deleted and nothing else happens.
        const bool isPromised = UserPlayerPrefs::GetString(PendingKey) == code;
        // The server keeps only one code, so this one has replaced the promised one.
        if (!isPromised) UserPlayerPrefs::DeleteKey(PendingKey);
        if (user->IsInactive)
            ClaimCodeReward(code, *rewards, Screens_Popup_RedeemComeback::InactivePayingBody);
        else if (isPromised)
            ClaimPromised(code); // the reward didn't arrive after the purchase
        return;
    }
    // Saved before the shop opens, so that a purchase made there finds the code in
    // HandlePurchased.
    UserPlayerPrefs::SetString(PendingKey, code);
    ShopBundlesHelper::OpenShopBundleScreens();
    PopupSystem::Instance().ShowReedemCodeRewardPopup(Screens_Popup_RedeemComeback::FirstPurchaseBody, *rewards);
}

void HandlePurchased(const IAPPointer& iap) {
    const std::string code = UserPlayerPrefs::GetString(PendingKey);
    // A product that can be had without cash doesn't redeem the promise; the code stays saved for
    // a later purchase.
    if (!code.empty() && !iap->CanGetWithNoCash()) ClaimPromised(code);
}

}

TAKE_PART(GameStarts, FeatureStage::Shop, [] { IAPController::Get().OnPurchased += &HandlePurchased; });

bool RedeemComebackController::HasPendingFirstPurchaseOffer() {
    return !UserPlayerPrefs::GetString(PendingKey).empty() && IsStillPromised() && !IsPayingUser();
}

void RedeemComebackController::ActivateRedeemDeepLink(const std::string& redeemCode, const Delegate<>& onComplete) {
    auto& requests = Session::Get<Requests>();
    // The empty code must be tested first: after the exchange, an early return would leave the
    // flag set and block later codes. The caller hears onComplete even when nothing is sent.
    if (redeemCode.empty() || std::exchange(requests.isRegistering, true)) return onComplete();
    VekAnalytics::SendRedeemCodeGet(redeemCode);
    const auto registered = [=, &requests](const RegisterCodeRewardResponse& response) {
        requests.isRegistering = false;
        // Offer reads this status, so it has to be stored first. onComplete runs before Offer
        // opens any screen or popup.
        UserController::User()->CodeRewardStatus = response.Status;
        onComplete();
        Offer(redeemCode);
    };
    const auto refused = [=, &requests](std::int16_t) {
        requests.isRegistering = false;
        onComplete();
    };
    Ask(Operations::RegisterCodeRewardOp, {.Code = redeemCode},
        {.answered = {&requests, registered}, .failed = {&requests, refused}});
}

}
