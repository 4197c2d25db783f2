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
    d.Member(1, "FeatureUnlockedKey", &UserUnlocksDTO::FeatureUnlockedKey)
        .Member(2, "IsUnlocked", &UserUnlocksDTO::IsUnlocked)
        .Member(3, "UnlockedAt", &UserUnlocksDTO::UnlockedAt);
}

DESCRIBE(UserChestDTO) {
    d.Member(1, "ChestType", &UserChestDTO::ChestType)
        .Member(2, "NumTimesClaimed", &UserChestDTO::NumTimesClaimed)
        .Member(3, "LastClaimedAt", &UserChestDTO::LastClaimedAt);
}

DESCRIBE(UserAnalyticsDTO) {
    d.Member(1, "Created", &UserAnalyticsDTO::Created)
        .Member(2, "AnalyticsEventType", &UserAnalyticsDTO::AnalyticsEventType)
        .Member(3, "AnalyticsActionSource", &UserAnalyticsDTO::AnalyticsActionSource)
        .Member(4, "CurrencyChangeData", &UserAnalyticsDTO::CurrencyChangeData);
}

DESCRIBE(UserInfoRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DevicePlatform", &UserInfoRequest::DevicePlatform, Optional)
        .Member(2, "DeviceToken", &UserInfoRequest::DeviceToken, Optional)
        .Member(4, "Secret", &UserInfoRequest::Secret)
        .Member(5, "Cohorts", &UserInfoRequest::Cohorts, Optional)
        .Member(6, "LanguageCode", &UserInfoRequest::LanguageCode, Optional);
}

DESCRIBE(UserInfoResponse) {
    d.Base<BaseResponse>()
        .Member(1, "FirstName", &UserInfoResponse::FirstName, Optional)
        .Member(2, "Id", &UserInfoResponse::Id)
        .Member(3, "LastName", &UserInfoResponse::LastName, Optional)
        .Member(4, "Logins", &UserInfoResponse::Logins)
        .Member(5, "ManagerName", &UserInfoResponse::ManagerName, Optional)
        .Member(6, "AuthorizationLevel", &UserInfoResponse::AuthorizationLevel)
        .Member(8, "NatonalityId", &UserInfoResponse::NatonalityId)
        .Member(9, "ArenaId", &UserInfoResponse::ArenaId)
        .Member(10, "Created", &UserInfoResponse::Created)
        .Member(11, "GymName", &UserInfoResponse::GymName, Optional)
        .Member(12, "SelectedAvatarId", &UserInfoResponse::SelectedAvatarId, Optional)
        .Member(13, "TempDeals", &UserInfoResponse::TempDeals, Optional)
        .Member(14, "ShowVipStatus", &UserInfoResponse::ShowVipStatus, Optional)
        .Member(15, "DailyVipRewardCollectedDate", &UserInfoResponse::DailyVipRewardCollectedDate, Optional)
        .Member(16, "UserTalents", &UserInfoResponse::UserTalents, Optional)
        .Member(17, "UserDisciplines", &UserInfoResponse::UserDisciplines, Optional)
        .Member(19, "UserUnlocks", &UserInfoResponse::UserUnlocks, Optional)
        .Member(20, "ClaimedVipRewardsLevel", &UserInfoResponse::ClaimedVipRewardsLevel, Optional)
        .Member(23, "WorldName", &UserInfoResponse::WorldName, Optional)
        .Member(24, "Cohorts", &UserInfoResponse::Cohorts, Optional)
        .Member(25, "FightersArePrivate", &UserInfoResponse::FightersArePrivate, Optional)
        .Member(26, "HasCompletedOnboardingOnAnyWorld", &UserInfoResponse::HasCompletedOnboardingOnAnyWorld, Optional)
        .Member(27, "IsInactive", &UserInfoResponse::IsInactive, Optional)
        .Member(28, "IsCodeRewardAvailable", &UserInfoResponse::IsCodeRewardAvailable, Optional)
        .Member(29, "CodeRewardStatus", &UserInfoResponse::CodeRewardStatus, Optional);
}

DESCRIBE(LoginBatchRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(LoginBatchResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fighters", &LoginBatchResponse::Fighters)
        .Member(2, "GymItems", &LoginBatchResponse::GymItems)
        .Member(3, "GymTrainers", &LoginBatchResponse::GymTrainers)
        .Member(4, "Trainings", &LoginBatchResponse::Trainings)
        .Member(5, "RestingFighters", &LoginBatchResponse::RestingFighters)
        .Member(6, "UserQuests", &LoginBatchResponse::UserQuests)
        .Member(8, "FeedEvents", &LoginBatchResponse::FeedEvents)
        .Member(9, "UnlockedAssets", &LoginBatchResponse::UnlockedAssets)
        .Member(11, "UserChests", &LoginBatchResponse::UserChests)
        .Member(12, "CurrentStaminaPurchases", &LoginBatchResponse::CurrentStaminaPurchases, Optional)
        .Member(13, "ServerId", &LoginBatchResponse::ServerId, Optional)
        .Member(14, "IronSourceOfferwallCommissionDTOs", &LoginBatchResponse::IronSourceOfferwallCommissionDTOs,
                Optional)
        .Member(15, "AdImpressions", &LoginBatchResponse::AdImpressions, Optional)
        .Member(16, "OnboardingCompletionTimeUTCTicks", &LoginBatchResponse::OnboardingCompletionTimeUTCTicks, Optional)
        .Member(17, "OTPBonusFighterClaimed", &LoginBatchResponse::OTPBonusFighterClaimed, Optional)
        .Member(18, "DailyMilestonesReward", &LoginBatchResponse::DailyMilestonesReward)
        .Member(23, "PurchaseHistory", &LoginBatchResponse::PurchaseHistory, Optional)
        .Member(24, "ClaimedGrowthFundRewards", &LoginBatchResponse::ClaimedGrowthFundRewards, Optional)
        .Member(26, "PurchasedFocusPoints", &LoginBatchResponse::PurchasedFocusPoints, Optional)
        .Member(27, "PurchasedWeightclassTickets", &LoginBatchResponse::PurchasedWeightclassTickets, Optional)
        .Member(28, "ClubId", &LoginBatchResponse::ClubId, Optional)
        .Member(29, "JoinedSocials", &LoginBatchResponse::JoinedSocials, Optional)
        .Member(32, "DisciplineStoreRefreshes", &LoginBatchResponse::DisciplineStoreRefreshes, Optional)
        .Member(33, "PurchasedRerollTokens", &LoginBatchResponse::PurchasedRerollTokens, Optional)
        .Member(34, "ClaimedCareerFundRewards", &LoginBatchResponse::ClaimedCareerFundRewards, Optional)
        .Member(35, "ClaimedPremiumCareerFundRewards", &LoginBatchResponse::ClaimedPremiumCareerFundRewards, Optional)
        .Member(36, "ArenaSeasonEnd", &LoginBatchResponse::ArenaSeasonEnd, Optional)
        .Member(37, "AvailablePromotions", &LoginBatchResponse::AvailablePromotions, Optional)
        .Member(38, "BrightSdkJoinCount", &LoginBatchResponse::BrightSdkJoinCount, Optional)
        .Member(39, "LegendaryPullsCount", &LoginBatchResponse::LegendaryPullsCount, Optional)
        .Member(40, "ZenDeskAccessToken", &LoginBatchResponse::ZenDeskAccessToken, Optional)
        .Member(41, "ZenDeskSupportStorage", &LoginBatchResponse::ZenDeskSupportStorage, Optional)
        .Member(42, "TrackedUserEcpms", &LoginBatchResponse::TrackedUserEcpms, Optional);
}

std::optional<DateTime> LoginBatchResponse::OnboardingCompletionTime() const {
    if (!OnboardingCompletionTimeUTCTicks) return std::nullopt;
    return DateTime{*OnboardingCompletionTimeUTCTicks};
}

DESCRIBE(TimeRequest) {
    d.Base<BaseRequest>().Member(1, "ClientTime", &TimeRequest::ClientTime);
}

DESCRIBE(TimeResponse) {
    d.Base<BaseResponse>().Member(2, "ServerTime", &TimeResponse::ServerTime, Optional);
}

DESCRIBE(SyncStorageRequest) {
    d.Base<BaseRequest>().Member(1, "Version", &SyncStorageRequest::Version);
}

DESCRIBE(SyncStorageResponse) {
    d.Base<BaseResponse>()
        .Member(2, "Updated", &SyncStorageResponse::Updated, Optional)
        .Member(3, "Version", &SyncStorageResponse::Version);
}

DESCRIBE(GetClientDataRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetClientDataResponse) {
    d.Base<BaseResponse>().Member(1, "ClientData", &GetClientDataResponse::ClientData, Optional);
}

DESCRIBE(SetClientDataRequest) {
    d.Base<BaseRequest>()
        .Member(1, "ClientData", &SetClientDataRequest::ClientData)
        .Member(2, "Hash", &SetClientDataRequest::Hash);
}

DESCRIBE(SetClientDataResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(CompleteOnboardingRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(CompleteOnboardingResponse) {
    d.Base<BaseResponse>().Member(1, "OnboardingCompletionTimeUTCTicks",
                                  &CompleteOnboardingResponse::OnboardingCompletionTimeUTCTicks);
}

DESCRIBE(AuthenticateResponse) {
    d.Base<BaseResponse>()
        .Member(197, "ClientTime", &AuthenticateResponse::ClientTime, Optional)
        .Member(221, "Secret", &AuthenticateResponse::Secret, Optional)
        .Member(223, "QueuePosition", &AuthenticateResponse::QueuePosition);
}

}
