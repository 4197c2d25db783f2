/*
 * Carries the messages that start and maintain a session: user info, the large batch of starting
 * state, clock and storage sync, client data, onboarding and the authentication reply. Requests
 * extend BaseRequest and responses extend BaseResponse, while the DTO structs have no base and
 * serve as parts of other messages. The structs are plain data, and their few helper methods only
 * read it. A field that can be absent is Nullable or std::optional; the others start at zero,
 * false or empty. DESCRIBED in a struct pairs with a DESCRIBE block in a source file, so a new
 * field has to be added in both places.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/AnalyticsEvent.h"
#include "shared/enums/BonusFighterClaimState.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/CodeRewardStatus.h"
#include "shared/enums/DevicePlatformType.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include "base/core/DateTime.h"
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A forward declaration is enough to name these types in the RecordList members below, but code
// that looks inside an element must also include the header that defines it. UserUnlocksDTO and
// UserChestDTO are defined here instead.
struct AdImpressionDTO;
struct DailyMilestonesRewardDTO;
struct DisciplineDTO;
struct FighterSimpleDTO;
struct GymItemDTO;
struct GymTrainerDTO;
struct IronSourceOfferwallCommissionDTO;
struct LoginInfoDTO;
struct PurchaseHistoryDTO;
struct RestingFighterDTO;
struct TrainingDTO;
struct UserQuestDTO;

struct UserUnlocksDTO {
    std::int32_t FeatureUnlockedKey = 0;
    bool IsUnlocked = false;
    std::int32_t UnlockedAt = 0;

    DESCRIBED(UserUnlocksDTO)
};

struct UserChestDTO {
    // The type is qualified because the member has the same name and would otherwise hide it
    // within the struct. The braces start it at the enum value 0.
    tolvex::ChestType ChestType{};
    std::int32_t NumTimesClaimed = 0;
    std::int32_t LastClaimedAt = 0;

    // Derived from the counter rather than stored, so the two cannot disagree: 0 gives false, 1 or
    // more gives true. LastClaimedAt plays no part.
    bool IsClaimed() const { return NumTimesClaimed > 0; }

    DESCRIBED(UserChestDTO)
};

struct UserAnalyticsDTO {
    std::int32_t Created = 0;
    // The braces matter: without them a default-constructed record would hold an indeterminate
    // enum value.
    AnalyticsEvent AnalyticsEventType{};
    std::string AnalyticsActionSource;
    OrderedMap<std::int16_t, std::int32_t> CurrencyChangeData; // key: item, value: amount

    DESCRIBED(UserAnalyticsDTO)
};

struct UserInfoRequest : BaseRequest {
    // As pairs the enum with std::uint8_t, so an enumerator for this field has to fit in 0 to 255.
    As<DevicePlatformType, std::uint8_t> DevicePlatform;
    Nullable<std::string> DeviceToken;
    std::string Secret;
    // Here cohorts are name and value pairs, whereas UserInfoResponse has a plain list of strings,
    // so one cannot be assigned to the other.
    Nullable<OrderedMap<std::string, std::string>> Cohorts;
    Nullable<std::string> LanguageCode;

    DESCRIBED(UserInfoRequest)
};

struct UserInfoResponse : BaseResponse {
    Nullable<std::string> FirstName;
    std::int64_t Id = 0;
    Nullable<std::string> LastName;
    RecordList<LoginInfoDTO> Logins;
    Nullable<std::string> ManagerName;
    As<UserAuthorizationLevel, std::uint8_t> AuthorizationLevel;
    // One byte, so 0 to 255. ManagerProfileInfoDTO keeps its Nationality in 16 bits, so copying
    // from there to here can lose the upper half.
    std::uint8_t NatonalityId = 0;
    std::int32_t ArenaId = 0;
    std::int32_t Created = 0;
    Nullable<std::string> GymName;
    // Unset is distinct from avatar 0, so test has_value before using the number.
    std::optional<std::int32_t> SelectedAvatarId;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time
    bool ShowVipStatus = false;
    std::int32_t DailyVipRewardCollectedDate = 0;
    Nullable<std::vector<std::int16_t>> UserTalents;
    RecordList<DisciplineDTO> UserDisciplines;
    RecordList<UserUnlocksDTO> UserUnlocks;
    Nullable<std::vector<std::int32_t>> ClaimedVipRewardsLevel;
    Nullable<std::string> WorldName;
    Nullable<std::vector<std::string>> Cohorts;
    bool FightersArePrivate = false;
    bool HasCompletedOnboardingOnAnyWorld = false;
    bool IsInactive = false;
    bool IsCodeRewardAvailable = false;
    // Qualified for the same reason as ChestType in UserChestDTO: the member takes over the type's
    // name inside the struct.
    tolvex::CodeRewardStatus CodeRewardStatus{};

    DESCRIBED(UserInfoResponse)
};

struct LoginBatchRequest : BaseRequest {
    DESCRIBED(LoginBatchRequest)
};

// Gathers the player's starting state in one reply. Lists of records, nullable lists and plain
// counters are mixed, so check a Nullable list for null before iterating, while a RecordList or
// vector can simply be empty.
struct LoginBatchResponse : BaseResponse {
    RecordList<FighterSimpleDTO> Fighters;
    RecordList<GymItemDTO> GymItems;
    RecordList<GymTrainerDTO> GymTrainers;
    RecordList<TrainingDTO> Trainings;
    RecordList<RestingFighterDTO> RestingFighters;
    RecordList<UserQuestDTO> UserQuests;
    std::vector<ParameterDictionary> FeedEvents; // different kinds; FeedEventDTO::Read creates the right class
    std::vector<std::int32_t> UnlockedAssets;
    RecordList<UserChestDTO> UserChests;
    std::int32_t CurrentStaminaPurchases = 0;
    Nullable<std::string> ServerId;
    RecordList<IronSourceOfferwallCommissionDTO> IronSourceOfferwallCommissionDTOs;
    RecordList<AdImpressionDTO> AdImpressions;
    std::optional<std::int64_t> OnboardingCompletionTimeUTCTicks; // as DateTime::Ticks
    BonusFighterClaimState OTPBonusFighterClaimed{};
    RecordList<DailyMilestonesRewardDTO> DailyMilestonesReward;
    RecordList<PurchaseHistoryDTO> PurchaseHistory;
    Nullable<std::vector<std::int32_t>> ClaimedGrowthFundRewards;
    std::int32_t PurchasedFocusPoints = 0;
    std::int32_t PurchasedWeightclassTickets = 0;
    std::optional<std::int64_t> ClubId;
    // Both key and value are single bytes, so the map can hold at most 256 entries.
    Nullable<OrderedMap<std::uint8_t, std::uint8_t>> JoinedSocials;
    std::int32_t DisciplineStoreRefreshes = 0;
    std::int32_t PurchasedRerollTokens = 0;
    Nullable<std::vector<std::int32_t>> ClaimedCareerFundRewards;
    Nullable<std::vector<std::int32_t>> ClaimedPremiumCareerFundRewards;
    std::int32_t ArenaSeasonEnd = 0;
    Nullable<std::vector<std::int32_t>> AvailablePromotions;
    std::int32_t BrightSdkJoinCount = 0;
    std::int32_t LegendaryPullsCount = 0;
    Nullable<std::string> ZenDeskAccessToken;
    Nullable<std::string> ZenDeskSupportStorage;
    Nullable<std::vector<float>> TrackedUserEcpms;
    std::int16_t FreeGymItem = 0; // the machine that a lesson gives; 0 once the player has taken it

    // Optional like the tick field it is named after, so a caller has to handle an absent
    // completion time. The method of the same name in CompleteOnboardingResponse returns a plain
    // DateTime.
    std::optional<DateTime> OnboardingCompletionTime() const;

    DESCRIBED(LoginBatchResponse)
};

struct TimeRequest : BaseRequest {
    // A 32-bit number, unlike the 64-bit tick count in the response, so the two must not be
    // subtracted directly.
    std::int32_t ClientTime = 0;

    DESCRIBED(TimeRequest)
};

struct TimeResponse : BaseResponse {
    std::int64_t ServerTime = 0; // as DateTime::Ticks; 0 if missing

    DESCRIBED(TimeResponse)
};

struct SyncStorageRequest : BaseRequest {
    std::int32_t Version = 0;

    DESCRIBED(SyncStorageRequest)
};

struct SyncStorageResponse : BaseResponse {
    Nullable<OrderedMap<std::int64_t, WireValue>> Updated; // rows by their keys in the static data
    std::int32_t Version = 0;

    DESCRIBED(SyncStorageResponse)
};

struct GetClientDataRequest : BaseRequest {
    DESCRIBED(GetClientDataRequest)
};

struct GetClientDataResponse : BaseResponse {
    // Nullable here, while SetClientDataRequest has a plain vector: a reply can say there is no
    // data, but a request can only send an empty array.
    Nullable<std::vector<std::uint8_t>> ClientData;

    DESCRIBED(GetClientDataResponse)
};

struct SetClientDataRequest : BaseRequest {
    std::vector<std::uint8_t> ClientData;
    // Nothing in the struct computes this from ClientData, so whoever fills the bytes must set it
    // too, or it stays 0.
    std::int32_t Hash = 0;

    DESCRIBED(SetClientDataRequest)
};

struct SetClientDataResponse : BaseResponse {
    DESCRIBED(SetClientDataResponse)
};

struct CompleteOnboardingRequest : BaseRequest {
    DESCRIBED(CompleteOnboardingRequest)
};

struct CompleteOnboardingResponse : BaseResponse {
    std::int64_t OnboardingCompletionTimeUTCTicks = 0; // as DateTime::Ticks

    // Wraps the ticks without a check: a field left at 0 gives a DateTime of 0 ticks, not an
    // absent value.
    DateTime OnboardingCompletionTime() const { return {OnboardingCompletionTimeUTCTicks}; }

    DESCRIBED(CompleteOnboardingResponse)
};

struct AuthenticateResponse : BaseResponse {
    std::int32_t ClientTime = 0;
    Nullable<std::string> Secret;
    std::int32_t QueuePosition = 0;

    DESCRIBED(AuthenticateResponse)
};

}
