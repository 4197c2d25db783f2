#include "client/player/UserData.h"

#include "client/gym/Gym.h"
#include "client/player/CohortsABTestingController.h"
#include "client/training/Trainings.h"
#include "shared/messages/Login.h"

namespace tolvex {

void UserData::UpdateUser(const UserInfoResponse& response) {
    UserId = response.Id;
    UserTalents = response.UserTalents;
    UserDisciplines.RemoveAllNonPurchasedStoreCards();
    UserDisciplines.UpdateDisciplines(response.UserDisciplines);
    User.UpdateInfo(response);
    UserBonuses.Update(response);
    UserUnlocks.UpdateUnlocks(response.UserUnlocks, false);
}

void UserData::UpdateLoginBatch(const LoginBatchResponse& response) {
    Gym::Load(response);
    Trainings::Load(response);
    User.OnboardCompletionTime = response.OnboardingCompletionTime();
    UserCustomizationAssets.UpdateUnlockedAssets(response.UnlockedAssets, true);
    UpdateArenaSeasonEndDate(response.ArenaSeasonEnd);
    UserPurchases.UpdatePurchaseHistory(response.PurchaseHistory);
    UserTeam.SetTeamID(response.ClubId);

    UserQuests.ClearAllQuests();
    for (const auto& quest : response.UserQuests)
        UserQuests.AddNewQuest(std::make_shared<UserQuest>(*quest));

    UserBonuses.LoadClaimedGrowthFundRewards(response.ClaimedGrowthFundRewards);
    UserBonuses.AddReachedIntroEventMilestones(response.UserChests);
    UserBonuses.UpdateDailyMilestoneChest(response.DailyMilestonesReward, false);
    UserBonuses.AddJoinedSocials(response.JoinedSocials);
    UserBonuses.SetBonusFighterClaimState(response.OTPBonusFighterClaimed);
    UserBonuses.DailyStaminaPurchases = response.CurrentStaminaPurchases;
    UserBonuses.LastfocusPointPurchase = response.PurchasedFocusPoints;
    UserBonuses.FightClubEventTicketPurchases = response.PurchasedWeightclassTickets;
    UserBonuses.DisciplineStoreRefreshes = response.DisciplineStoreRefreshes;
    UserBonuses.PurchasedRerollTokens = response.PurchasedRerollTokens;
    UserBonuses.LegendaryPullsCount = response.LegendaryPullsCount;

    UserAdsEcpm.UpdateFromServer(response.TrackedUserEcpms);
    CohortsABTestingController::ApplyEcpmCohorts(true);
    UserAdsEcpm.TryStartInitialEcpmCollection();
}

void UserData::Clear() {
    UserEconomy.Clear();
}

void UserData::UpdateArenaSeasonEndDate(std::int32_t arenaSeasonEnd) {
    arenaSeasonEndDate = CustomDate::ToDateTime(arenaSeasonEnd) + TimeSpan::FromSeconds(3);
    OnArenaSeasonEndDateUpdated();
}

}
