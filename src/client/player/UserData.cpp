/*
 * Spreads the server's responses over the parts of the player's data. UpdateUser takes the user
 * information, UpdateLoginBatch takes the login batch that a registered handler passes on, and
 * UpdateBonuses takes partial changes and also serves the batch for its counters.
 */
#include "client/player/UserData.h"

#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "shared/messages/Login.h"
#include "shared/messages/UserBonuses.h"

namespace tolvex {

void UserData::UpdateUser(const UserInfoResponse& response) {
    UserId = response.Id;
    UserTalents = response.UserTalents;
    // This raises OnDisciplinesUpdated at once, when UserId and UserTalents are already new but
    // User, UserBonuses and UserUnlocks still hold the previous state.
    UserDisciplines.ReplaceDisciplines(response.UserDisciplines);
    User.UpdateInfo(response);
    UserBonuses.Update(response);
    UserUnlocks.ReplaceUnlocks(response.UserUnlocks);
}

void UserData::UpdateLoginBatch(const LoginBatchResponse& response) {
    User.OnboardCompletionTime = response.OnboardingCompletionTime();
    UserCustomizationAssets.UpdateUnlockedAssets(response.UnlockedAssets, true);
    UpdateArenaSeasonEndDate(response.ArenaSeasonEnd);
    UserPurchases.UpdatePurchaseHistory(response.PurchaseHistory);
    UserTeam.SetTeamID(response.ClubId);
    UserBonuses.LoadClaimedGrowthFundRewards(response.ClaimedGrowthFundRewards);
    UserBonuses.ReplaceOpenedChests(response.UserChests);
    UserBonuses.UpdateDailyMilestoneChest(response.DailyMilestonesReward, true);
    UserBonuses.AddJoinedSocials(response.JoinedSocials);
    UserBonuses.SetBonusFighterClaimState(response.OTPBonusFighterClaimed);
    UpdateBonuses({.CurrentStaminaPurchases = response.CurrentStaminaPurchases,
                   .PurchasedFocusPoints = response.PurchasedFocusPoints,
                   .PurchasedWeightclassTickets = response.PurchasedWeightclassTickets,
                   .DisciplineStoreRefreshes = response.DisciplineStoreRefreshes,
                   .PurchasedRerollTokens = response.PurchasedRerollTokens,
                   .LegendaryPullsCount = response.LegendaryPullsCount});

    UserAdsEcpm.UpdateFromServer(response.TrackedUserEcpms);
    CohortsABTestingController::ApplyEcpmCohorts(true);
    UserAdsEcpm.TryStartInitialEcpmCollection();
}

void UserData::UpdateBonuses(const UserBonusesDTO& changed) {
    UserBonuses.Update(changed);
    // A missing member means unchanged, whereas one that is present but empty still replaces the
    // old data.
    if (!changed.PurchaseHistory.IsMissing()) UserPurchases.UpdatePurchaseHistory(changed.PurchaseHistory);
    if (!changed.UserTalents.IsMissing()) UserTalents = changed.UserTalents;
}

// CurrentUserData() throws before the login, so the user information has to be processed before
// this batch arrives.
TAKE_PART(LoginBatchReceived, FeatureStage::Player,
          [](const LoginBatchResponse& response) { UserController::CurrentUserData().UpdateLoginBatch(response); });

void UserData::Clear() {
    UserEconomy.Clear();
}

void UserData::UpdateArenaSeasonEndDate(std::int32_t arenaSeasonEnd) {
    // A season ending at 12:00:00 is stored as 12:00:03. The date is set before the event, so
    // listeners already read the new one.
    arenaSeasonEndDate = CustomDate::ToDateTime(arenaSeasonEnd) + TimeSpan::FromSeconds(3);
    OnArenaSeasonEndDateUpdated();
}

}
