/*
 * Describes the messages around the start of a session: authentication, the user's profile, the
 * large batch of game state, the clock, stored data and the onboarding. The numbers have gaps in
 * several places, and new members should take fresh numbers instead of filling or closing them.
 * Optional members may be missing, so readers of the two large replies must be ready for defaults
 * or empty values.
 */
#include "shared/messages/Login.h"

#include "shared/messages/Account.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/messages/Training.h"

namespace tolvex {

DESCRIBE(UserUnlocksDTO) {
    MEMBER(1, FeatureUnlockedKey);
    MEMBER(2, IsUnlocked);
    MEMBER(3, UnlockedAt);
}

DESCRIBE(UserChestDTO) {
    MEMBER(1, ChestType);
    MEMBER(2, NumTimesClaimed);
    MEMBER(3, LastClaimedAt);
}

DESCRIBE(UserAnalyticsDTO) {
    MEMBER(1, Created);
    MEMBER(2, AnalyticsEventType);
    MEMBER(3, AnalyticsActionSource);
    MEMBER(4, CurrencyChangeData);
}

// Number 3 is not used. Secret is the one member that is required here; the device data, Cohorts
// and LanguageCode may be left out.
DESCRIBE(UserInfoRequest, BaseRequest) {
    MEMBER(1, DevicePlatform, Optional);
    MEMBER(2, DeviceToken, Optional);
    MEMBER(4, Secret);
    MEMBER(5, Cohorts, Optional);
    MEMBER(6, LanguageCode, Optional);
}

// Numbers 7, 18, 21 and 22 are not used. Even the names may be missing, while Id, Logins,
// AuthorizationLevel, NatonalityId, ArenaId and Created are required.
DESCRIBE(UserInfoResponse, BaseResponse) {
    MEMBER(1, FirstName, Optional);
    MEMBER(2, Id);
    MEMBER(3, LastName, Optional);
    MEMBER(4, Logins);
    MEMBER(5, ManagerName, Optional);
    MEMBER(6, AuthorizationLevel);
    MEMBER(8, NatonalityId);
    MEMBER(9, ArenaId);
    MEMBER(10, Created);
    MEMBER(11, GymName, Optional);
    MEMBER(12, SelectedAvatarId, Optional);
    MEMBER(13, TempDeals, Optional);
    MEMBER(14, ShowVipStatus, Optional);
    MEMBER(15, DailyVipRewardCollectedDate, Optional);
    MEMBER(16, UserTalents, Optional);
    MEMBER(17, UserDisciplines, Optional);
    MEMBER(19, UserUnlocks, Optional);
    MEMBER(20, ClaimedVipRewardsLevel, Optional);
    MEMBER(23, WorldName, Optional);
    MEMBER(24, Cohorts, Optional);
    MEMBER(25, FightersArePrivate, Optional);
    MEMBER(26, HasCompletedOnboardingOnAnyWorld, Optional);
    MEMBER(27, IsInactive, Optional);
    MEMBER(28, IsCodeRewardAvailable, Optional);
    MEMBER(29, CodeRewardStatus, Optional);
}

DESCRIBE(LoginBatchRequest, BaseRequest) {}

// The first five members have the same names as in GymInfoResponse but different numbers: Fighters
// is 1 here and 2 there. The two descriptions therefore can't be exchanged or merged. The lists of
// fighters, items, quests, events, assets and chests are required, while most later additions are
// Optional.
DESCRIBE(LoginBatchResponse, BaseResponse) {
    MEMBER(1, Fighters);
    MEMBER(2, GymItems);
    MEMBER(3, GymTrainers);
    MEMBER(4, Trainings);
    MEMBER(5, RestingFighters);
    MEMBER(6, UserQuests);
    MEMBER(8, FeedEvents);
    MEMBER(9, UnlockedAssets);
    MEMBER(11, UserChests);
    MEMBER(12, CurrentStaminaPurchases, Optional);
    MEMBER(13, ServerId, Optional);
    MEMBER(14, IronSourceOfferwallCommissionDTOs, Optional);
    MEMBER(15, AdImpressions, Optional);
    MEMBER(16, OnboardingCompletionTimeUTCTicks, Optional);
    MEMBER(17, OTPBonusFighterClaimed, Optional);
    MEMBER(18, DailyMilestonesReward);
    MEMBER(23, PurchaseHistory, Optional);
    MEMBER(24, ClaimedGrowthFundRewards, Optional);
    MEMBER(26, PurchasedFocusPoints, Optional);
    MEMBER(27, PurchasedWeightclassTickets, Optional);
    MEMBER(28, ClubId, Optional);
    MEMBER(29, JoinedSocials, Optional);
    MEMBER(32, DisciplineStoreRefreshes, Optional);
    MEMBER(33, PurchasedRerollTokens, Optional);
    MEMBER(34, ClaimedCareerFundRewards, Optional);
    MEMBER(35, ClaimedPremiumCareerFundRewards, Optional);
    MEMBER(36, ArenaSeasonEnd, Optional);
    MEMBER(37, AvailablePromotions, Optional);
    MEMBER(38, BrightSdkJoinCount, Optional);
    MEMBER(39, LegendaryPullsCount, Optional);
    MEMBER(40, ZenDeskAccessToken, Optional);
    MEMBER(41, ZenDeskSupportStorage, Optional);
    MEMBER(42, TrackedUserEcpms, Optional);
    MEMBER(43, FreeGymItem, Optional);
}

std::optional<DateTime> LoginBatchResponse::OnboardingCompletionTime() const {
    // Tests whether a value is present, not whether it is zero: ticks of 0 still give a DateTime,
    // and just a missing value gives nullopt. The test must come before the dereference below.
    if (!OnboardingCompletionTimeUTCTicks) return std::nullopt;
    return DateTime{*OnboardingCompletionTimeUTCTicks};
}

DESCRIBE(TimeRequest, BaseRequest) {
    MEMBER(1, ClientTime);
}

// ServerTime has number 2 and may be missing, so check it before adjusting a clock by it.
DESCRIBE(TimeResponse, BaseResponse) {
    MEMBER(2, ServerTime, Optional);
}

DESCRIBE(SyncStorageRequest, BaseRequest) {
    MEMBER(1, Version);
}

// Version is required but Updated isn't, so a reply can state a version without bringing any data.
DESCRIBE(SyncStorageResponse, BaseResponse) {
    MEMBER(2, Updated, Optional);
    MEMBER(3, Version);
}

DESCRIBE(GetClientDataRequest, BaseRequest) {}

DESCRIBE(GetClientDataResponse, BaseResponse) {
    MEMBER(1, ClientData, Optional);
}

DESCRIBE(SetClientDataRequest, BaseRequest) {
    MEMBER(1, ClientData);
    // Goes along with ClientData in this direction only; GetClientDataResponse returns the data
    // without a hash.
    MEMBER(2, Hash);
}

DESCRIBE(SetClientDataResponse, BaseResponse) {}

DESCRIBE(CompleteOnboardingRequest, BaseRequest) {}

DESCRIBE(CompleteOnboardingResponse, BaseResponse) {
    MEMBER(1, OnboardingCompletionTimeUTCTicks);
}

// QueuePosition is required while Secret may be missing, so a reply can report a place in the
// queue without a Secret. Callers have to check for Secret before they use it.
DESCRIBE(AuthenticateResponse, BaseResponse) {
    MEMBER(197, ClientTime, Optional);
    MEMBER(221, Secret, Optional);
    MEMBER(223, QueuePosition);
}

}
