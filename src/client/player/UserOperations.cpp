/*
 * Sends the player's account requests through Ask and applies the answers to the data that
 * UserController holds. Where the caller passes a completion delegate, the local data is updated
 * before it runs, so the caller already finds the new state. The methods are static and have no
 * object to bind handlers to, so a process-wide Receiver stands in for one. GetUserRequest and
 * AllItems send nothing: the first builds a request, the second completes and filters a received
 * item list.
 */
#include "client/player/UserOperations.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/Ask.h"
#include "client/link/LastTold.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserEconomy.h"
#include "shared/messages/Account.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"

#include <algorithm>

namespace tolvex {

namespace {

// Receives the responses as long as the game runs.
struct Receiver : Trackable {};

Receiver* GetReceiver() {
    return &Process::Get<Receiver>();
}

void LogSendingCohortsToServer(std::string_view operation, const std::vector<std::string>& cohorts) {
    if (cohorts.empty())
        Log::i(Format("No cohorts to send to server for {0}", operation));
    else
        Log::i(Format("Sending cohorts to server for {0}: {1}", operation, Text::Join(cohorts, ", ")));
}

}

void UserOperations::ClaimGrowthFundReward(std::int32_t rewardID, const Delegate<bool>& onComplete) {
    // The reward is marked as claimed only once the server has answered, so after a failure the
    // local data is unchanged.
    Ask(Operations::ClaimGrowthFundRewardOp, {.StorageId = rewardID},
        {.answered = {GetReceiver(),
                      [=](const ClaimGrowthFundRewardResponse&) {
                          UserController::UserBonuses().AddClaimedGrowthFundReward(rewardID);
                          onComplete(true);
                      }},
         .failed = {GetReceiver(), [=](std::int16_t) { onComplete(false); }}});
}

void UserOperations::JoinSocialMedia(UserAction type, const Delegate<bool>& onComplete) {
    Ask(Operations::JoinSocialOp, {.JoinType = type},
        {.answered = {GetReceiver(),
                      [=](const JoinSocialResponse&) {
                          // Recorded before onComplete, so that a screen redrawn by it already
                          // finds the network joined.
                          UserController::UserBonuses().SetJoinedSocial(type, true);
                          onComplete(true);
                      }},
         .failed = {GetReceiver(), [=](std::int16_t) { onComplete(false); }}});
}

void UserOperations::ClaimSpecialDealChest(ChestType chestType, const RowPointer<ChestGRSI>& chestData,
                                           const Delegate<>& onComplete, const FailCallback& onFail) {
    // Captured by copy, because the response arrives after this method has returned and its
    // reference parameters may be gone by then.
    const auto claimed = [=](const ExchangeSpecialDealChestResponse&) {
        if (chestData && !chestData->RewardCustomizationItems.empty())
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(chestData->RewardCustomizationItems, false);
        UserController::UserBonuses().AddOpenedChest(chestType);
        HandleSpecialDealChestClaimed(chestType);
        onComplete();
    };
    // Silent because telling the player is left to the caller, whose onFail is passed on as it
    // came.
    Ask(Operations::ExchangeSpecialDealChestOp, {.ChestType = static_cast<std::int32_t>(chestType)},
        {.answered = {GetReceiver(), claimed}, .failed = onFail, .failure = Failure::IsSilent});
}

void UserOperations::SyncCohortsToServer(const Delegate<bool>& onComplete) {
    std::vector<std::string> cohorts = UserController::UserCohort().SendingCohortsArray();
    // Logged before the request takes the vector by move; afterwards its contents can't be relied
    // on.
    LogSendingCohortsToServer("SetCohortsOp", cohorts);
    Ask(Operations::SetCohortsOp, {.Cohorts = std::move(cohorts)},
        {.answered = {GetReceiver(),
                      [=](const SetCohortsResponse& response) {
                          UserController::UserCohort().UpdateWithServerCohorts(response.Cohorts);
                          onComplete(true);
                      }},
         .failed = {GetReceiver(),
                    [=](std::int16_t code) {
                        Log::e(Format("SetCohorts operation failed with error code: {0}", code));
                        onComplete(false);
                    }},
         .failure = Failure::IsSilent});
}

void UserOperations::RefreshUserInfo() {
    // The response is only published, not stored here; the account changes through whoever handles
    // the message.
    const auto received = [](const UserInfoResponse& response) {
        MessageHub::Instance().Publish(UserInformationReceivedGM(GetReceiver(), response));
    };
    Ask(Operations::UserInfoOp, GetUserRequest(false),
        {.answered = {GetReceiver(), received},
         .failed = {GetReceiver(), [](std::int16_t) { Log::e("Updating user operation failed"); }},
         .failure = Failure::IsSilent});
}

UserInfoRequest UserOperations::GetUserRequest(bool sendCohorts) {
    UserInfoRequest request;
    request.DevicePlatform = CurrentDevicePlatform();
    request.DeviceToken = DeviceToken();
    // Both the service and its current language may be absent; LanguageCode then keeps its
    // default.
    const auto* const globalization = Service::TryGet<IGlobalizationService>();
    if (globalization && globalization->CurrentLanguage())
        request.LanguageCode = globalization->CurrentLanguage()->storageCode;
    const UserCohort& cohort = UserController::UserCohort(); // this makes the controller wait for the response
    // This return must stay below the cohort access, whose effect on the controller is needed even
    // when no cohorts are sent.
    if (!sendCohorts) return request;
    LogSendingCohortsToServer("UserInfoOp", cohort.SendingCohortsArray());
    if (cohort.HasCohortsToSendToServer()) request.Cohorts = cohort.SendingCohort();
    return request;
}

std::vector<CountableItemDTO> UserOperations::AllItems(const UserCountableItemsResponse& response) {
    std::vector<CountableItemDTO> items;
    for (const auto& item : response.CountableItems)
        items.push_back(*item);
    // Items takes one type at a time, hence the loop over all of them. If the response names only
    // item 1 and the player is known to have 1 and 2, an entry for item 2 is added with nothing
    // but its id set.
    for (const ItemType type : Enumeration::Values<ItemType>())
        for (const CountableItem& known : UserController::UserEconomy().Items(type))
            if (std::ranges::find(items, known.ItemId, &CountableItemDTO::BaseItemId) == items.end())
                items.push_back({.BaseItemId = known.ItemId});
    // Runs after the missing items are added, so that those are checked too. Otherwise an item
    // that a later message reported, but that this response doesn't name, would fall back to 0.
    // With a Moment of 0 there is nothing to compare, and all entries stay.
    if (response.Moment != 0)
        std::erase_if(items, [&](const CountableItemDTO& item) {
            return !Session::Get<LastTold>().IsNews<CountableItemDTO>(item.BaseItemId, response.Moment);
        });
    return items;
}

}
