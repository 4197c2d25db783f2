#include "client/player/UserOperations.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/PopupHooks.h"
#include "shared/messages/Account.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"

namespace tolvex {

namespace {

constexpr float AtOnce = -0.001F;

// Whom the answers find for as long as the game runs.
struct Receiver : Trackable {};

Receiver* GetReceiver() {
    return &Process::Get<Receiver>();
}

INetworkService& Network() {
    return Service::Get<INetworkService>();
}

void LogCohorts(std::string_view operation, const std::vector<std::string>& cohorts) {
    if (cohorts.empty())
        Log::i(Format("No cohorts to send to server for {0}", operation));
    else
        Log::i(Format("Sending cohorts to server for {0}: {1}", operation, Text::Join(cohorts, ", ")));
}

}

void UserOperations::ClaimGrowthFundReward(std::int32_t rewardID, const Delegate<bool>& onComplete) {
    ClaimGrowthFundRewardRequest request;
    request.StorageId = rewardID;
    Network().SendOperationRequest(Operations::ClaimGrowthFundRewardOp, request,
                                   {GetReceiver(),
                                    [=](const ClaimGrowthFundRewardResponse&) {
                                        UserController::UserBonuses().AddClaimedGrowthFundReward(rewardID);
                                        onComplete(true);
                                    }},
                                   {GetReceiver(), [=](std::int16_t code) {
                                        OperationErrorHandler::SimpleMessageShowPopup(code);
                                        onComplete(false);
                                    }});
}

void UserOperations::JoinSocialMedia(UserAction type, const Delegate<bool>& onComplete) {
    JoinSocialRequest request;
    request.JoinType = type;
    ShowLoadingAnimation();
    Network().SendOperationRequest(Operations::JoinSocialOp, request,
                                   {GetReceiver(),
                                    [=](const JoinSocialResponse&) {
                                        UserController::UserBonuses().SetJoinedSocial(type, true);
                                        onComplete(true);
                                        HideLoadingAnimation(AtOnce);
                                    }},
                                   {GetReceiver(), [=](std::int16_t code) {
                                        onComplete(false);
                                        OperationErrorHandler::SimpleMessageShowPopup(code, {}, AtOnce);
                                    }});
}

void UserOperations::ClaimSpecialDealChest(ChestType chestType, const RowPointer<ChestGRSI>& chestData,
                                           const Delegate<>& onComplete, const Delegate<std::int16_t>& onFail) {
    ExchangeSpecialDealChestRequest request;
    request.ChestType = static_cast<std::int32_t>(chestType);
    Network().SendOperationRequest(Operations::ExchangeSpecialDealChestOp, request,
                                   {GetReceiver(),
                                    [=](const ExchangeSpecialDealChestResponse&) {
                                        if (chestData && !chestData->RewardCustomizationItems.empty())
                                            UserController::UserCustomizationAssets().UpdateUnlockedAssets(
                                                chestData->RewardCustomizationItems, false);
                                        UserController::UserBonuses().AddOpenedChest(chestType);
                                        HandleSpecialDealChestClaimed(chestType);
                                        onComplete();
                                    }},
                                   onFail);
}

void UserOperations::SyncCohortsToServer(const Delegate<bool>& onComplete) {
    SetCohortsRequest request;
    request.Cohorts = UserController::UserCohort().SendingCohortsArray();
    if (request.Cohorts.empty()) return;
    LogCohorts("SetCohortsOp", request.Cohorts);
    Network().SendOperationRequest(Operations::SetCohortsOp, request,
                                   {GetReceiver(),
                                    [=](const SetCohortsResponse& response) {
                                        UserController::UserCohort().UpdateWithServerCohorts(response.Cohorts);
                                        onComplete(true);
                                    }},
                                   {GetReceiver(), [=](std::int16_t code) {
                                        Log::e(Format("SetCohorts operation failed with error code: {0}", code));
                                        onComplete(false);
                                    }});
}

void UserOperations::RefreshUserInfo(bool sendCohorts) {
    Network().SendOperationRequest(Operations::UserInfoOp, GetUserRequest(sendCohorts),
                                   {GetReceiver(),
                                    [](const UserInfoResponse& response) {
                                        MessageHub::Instance().Publish(
                                            UserInformationReceivedGM(GetReceiver(), response));
                                    }},
                                   {GetReceiver(), [](std::int16_t) { Log::e("Updating user operation failed"); }});
}

UserInfoRequest UserOperations::GetUserRequest(bool sendCohorts) {
    UserInfoRequest request;
    request.DevicePlatform = CurrentDevicePlatform();
    request.DeviceToken = DeviceToken();
    const auto* const globalization = Service::TryGet<IGlobalizationService>();
    if (globalization && globalization->CurrentLanguage())
        request.LanguageCode = globalization->CurrentLanguage()->storageCode;
    const UserCohort& cohort = UserController::UserCohort(); // with it the controller begins to wait for the answer
    if (!sendCohorts) return request;
    LogCohorts("UserInfoOp", cohort.SendingCohortsArray());
    if (cohort.HasCohortsToSendToServer()) request.Cohorts = cohort.SendingCohort();
    return request;
}

}
