/*
 * Declares the messages for game events: their state, notices of changes, rankings, rewards and
 * tickets. GetGameEventStatusResponse delivers the full GameEventInstanceDTO records, while the
 * notices carry little more than ids. Claims for milestones and for stage rewards are separate
 * requests, and each names the event instance and the milestone or stage. Absence is expressed in
 * several ways, as a Nullable, a std::optional or a plain default, so look at the type of a field
 * before testing it.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/TeamMembershipLevel.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct CountableItemDTO;
struct HighscoreDTO;
struct TeamHighscoreDTO;

// Id, GameEventId and Instance are three separate numbers with different widths. Don't use one in
// place of another.
struct GameEventInstanceDTO {
    std::int64_t Id = 0;
    std::int32_t GameEventId = 0;
    std::int64_t Instance = 0;
    std::int64_t StartDate = 0; // a 64-bit custom date
    std::int64_t EndDate = 0;   // a 64-bit custom date
    double Score = 0;
    // Kept apart from ClaimedPremiumMilestones, just as ClaimGameEventMilestoneRequest has a flag
    // for premium. Look in the list that fits the kind of claim.
    Nullable<std::vector<std::int32_t>> ClaimedMilestones;
    Nullable<std::string> EventPartition;
    std::int32_t ParticipantPartition = 0;
    bool TeamChanged = false;
    Nullable<std::vector<std::int32_t>> ClaimedPremiumMilestones;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TaskCounts;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TaskResetTimes;
    // The map can be null, a stage can be missing from it, and its list can be empty, so check in
    // that order.
    Nullable<OrderedMap<std::int32_t, std::vector<Record<CountableItemDTO>>>> StageRewards; // by stage
    std::int32_t Stage = 0;
    std::int32_t Season = 0;
    bool StartHandled = false;

    DESCRIBED(GameEventInstanceDTO)
};

struct GameEventStartDTO {
    std::int32_t GameEventId = 0;
    std::int64_t InstanceId = 0;

    DESCRIBED(GameEventStartDTO)
};

struct GameEventEndDTO {
    std::int32_t GameEventId = 0;
    std::int64_t InstanceId = 0;

    DESCRIBED(GameEventEndDTO)
};

// Tells only which instance is concerned and carries none of the new values.
// GetGameEventStatusRequest is the message whose answer holds them.
struct GameEventUpdatedDTO {
    std::int64_t InstanceId = 0;

    DESCRIBED(GameEventUpdatedDTO)
};

// Has the same three ids as GameEventInstanceDTO, so the rewards can be matched with an instance.
struct GameEventRewardsUpdatedDTO {
    std::int64_t Id = 0;
    std::int32_t GameEventId = 0;
    std::int64_t Instance = 0;
    Nullable<OrderedMap<std::int32_t, std::vector<Record<CountableItemDTO>>>> StageRewards; // by stage

    DESCRIBED(GameEventRewardsUpdatedDTO)
};

struct TeamMemberEventContributionDTO {
    std::int64_t UserId = 0;
    Nullable<std::string> ManagerName;
    TeamMembershipLevel MemberLevel{};
    double Points = 0;
    Nullable<std::string> GymName;
    std::optional<std::int32_t> AvatarId;
    Nullable<std::string> WorldName;

    DESCRIBED(TeamMemberEventContributionDTO)
};

struct GetGameEventStatusRequest : BaseRequest {
    // Null and an empty list are different states, so set it on purpose.
    Nullable<std::vector<std::int64_t>> IncludeInstances;

    DESCRIBED(GetGameEventStatusRequest)
};

struct GetGameEventStatusResponse : BaseResponse {
    RecordList<GameEventInstanceDTO> Instances;

    DESCRIBED(GetGameEventStatusResponse)
};

struct GetGameEventToplistRequest : BaseRequest {
    std::int64_t GameEventInstanceId = 0;

    DESCRIBED(GetGameEventToplistRequest)
};

// Single entries and teams use different record types, hence two lists instead of one.
struct GetGameEventToplistResponse : BaseResponse {
    RecordList<HighscoreDTO> List;
    RecordList<TeamHighscoreDTO> TeamsList;

    DESCRIBED(GetGameEventToplistResponse)
};

struct GetGameEventTeamContributionsRequest : BaseRequest {
    std::int64_t InstanceId = 0;

    DESCRIBED(GetGameEventTeamContributionsRequest)
};

struct GetGameEventTeamContributionsResponse : BaseResponse {
    RecordList<TeamMemberEventContributionDTO> Contributions;

    DESCRIBED(GetGameEventTeamContributionsResponse)
};

struct ClaimGameEventMilestoneRequest : BaseRequest {
    std::int64_t EventInstanceId = 0;
    std::int32_t Milestone = 0;
    bool IsPremium = false;

    DESCRIBED(ClaimGameEventMilestoneRequest)
};

struct ClaimGameEventMilestoneResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;
    Nullable<std::vector<std::int32_t>> AssetContents;

    DESCRIBED(ClaimGameEventMilestoneResponse)
};

struct ClaimGameEventStageRewardRequest : BaseRequest {
    std::int64_t InstanceId = 0;
    std::int32_t Stage = 0;

    DESCRIBED(ClaimGameEventStageRewardRequest)
};

struct ClaimGameEventStageRewardResponse : BaseResponse {
    DESCRIBED(ClaimGameEventStageRewardResponse)
};

struct BuyFightClubEventWeightclassTicketRequest : BaseRequest {
    // Wider than the byte in SwitchWeightClassRequest, so a value taken from there always fits.
    std::int16_t WeightClass = 0;
    // Cut the 64-bit tick count the same way before comparing: 4294967301 gives 5, and a lower
    // half of 2^31 or more turns negative. Since the value repeats after 2^32 ticks, the full date
    // can't be restored from it alone.
    std::int32_t EventStartDate = 0; // the lower 32 bits of DateTime::Ticks

    DESCRIBED(BuyFightClubEventWeightclassTicketRequest)
};

struct BuyFightClubEventWeightclassTicketResponse : BaseResponse {
    std::int32_t FightClubEventTicketPurchases = 0;

    DESCRIBED(BuyFightClubEventWeightclassTicketResponse)
};

struct VisitTrialEventRequest : BaseRequest {
    DESCRIBED(VisitTrialEventRequest)
};

struct VisitTrialEventResponse : BaseResponse {
    DESCRIBED(VisitTrialEventResponse)
};

}
