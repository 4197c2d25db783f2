/*
 * Describes the messages about game events by member number: the state of an event instance, the
 * short notices about it, and the requests for toplists, contributions, rewards and tickets. It
 * holds no logic. A field without the Optional mark is a required part of its message.
 */
#include "shared/messages/GameEvents.h"

#include "shared/messages/Highscores.h"
#include "shared/messages/Items.h"

namespace tolvex {

// Numbers 1 to 6, the ids, dates and score, are required, and from 7 on each field is Optional.
// Readers have to cope with the defaults of the header for those.
DESCRIBE(GameEventInstanceDTO) {
    MEMBER(1, Id);
    MEMBER(2, GameEventId);
    MEMBER(3, Instance);
    MEMBER(4, StartDate);
    MEMBER(5, EndDate);
    MEMBER(6, Score);
    MEMBER(7, ClaimedMilestones, Optional);
    MEMBER(8, EventPartition, Optional);
    MEMBER(9, ParticipantPartition, Optional);
    MEMBER(10, TeamChanged, Optional);
    MEMBER(11, ClaimedPremiumMilestones, Optional);
    MEMBER(12, TaskCounts, Optional);
    MEMBER(13, TaskResetTimes, Optional);
    MEMBER(14, StageRewards, Optional);
    MEMBER(15, Stage, Optional);
    MEMBER(16, Season, Optional);
    MEMBER(17, StartHandled, Optional);
}

DESCRIBE(GameEventStartDTO) {
    MEMBER(1, GameEventId);
    MEMBER(2, InstanceId);
}

DESCRIBE(GameEventEndDTO) {
    MEMBER(1, GameEventId);
    MEMBER(2, InstanceId);
}

DESCRIBE(GameEventUpdatedDTO) {
    MEMBER(1, InstanceId);
}

// The numbering is its own: StageRewards is 4 here but 14 in GameEventInstanceDTO, so the two
// descriptions can't stand in for each other.
DESCRIBE(GameEventRewardsUpdatedDTO) {
    MEMBER(1, Id);
    MEMBER(2, GameEventId);
    MEMBER(3, Instance);
    MEMBER(4, StageRewards, Optional);
}

DESCRIBE(TeamMemberEventContributionDTO) {
    MEMBER(1, UserId, Optional);
    MEMBER(2, ManagerName, Optional);
    MEMBER(3, MemberLevel, Optional);
    MEMBER(4, Points, Optional);
    MEMBER(5, GymName, Optional);
    MEMBER(6, AvatarId, Optional);
    MEMBER(7, WorldName, Optional);
}

DESCRIBE(GetGameEventStatusRequest, BaseRequest) {
    MEMBER(1, IncludeInstances, Optional);
}

DESCRIBE(GetGameEventStatusResponse, BaseResponse) {
    MEMBER(1, Instances);
}

DESCRIBE(GetGameEventToplistRequest, BaseRequest) {
    MEMBER(1, GameEventInstanceId, Optional);
}

// Either list can be absent, so test both before use.
DESCRIBE(GetGameEventToplistResponse, BaseResponse) {
    MEMBER(1, List, Optional);
    MEMBER(2, TeamsList, Optional);
}

DESCRIBE(GetGameEventTeamContributionsRequest, BaseRequest) {
    MEMBER(1, InstanceId);
}

DESCRIBE(GetGameEventTeamContributionsResponse, BaseResponse) {
    MEMBER(1, Contributions);
}

// Nothing here is required. What the caller leaves unset keeps its default: 0 for the instance and
// the milestone, and false for IsPremium.
DESCRIBE(ClaimGameEventMilestoneRequest, BaseRequest) {
    MEMBER(1, EventInstanceId, Optional);
    MEMBER(2, Milestone, Optional);
    MEMBER(3, IsPremium, Optional);
}

DESCRIBE(ClaimGameEventMilestoneResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
    MEMBER(2, AssetContents, Optional);
}

DESCRIBE(ClaimGameEventStageRewardRequest, BaseRequest) {
    MEMBER(1, InstanceId, Optional);
    MEMBER(2, Stage, Optional);
}

// Adds no fields, whereas the answer to a milestone claim lists items and assets.
DESCRIBE(ClaimGameEventStageRewardResponse, BaseResponse) {}

DESCRIBE(BuyFightClubEventWeightclassTicketRequest, BaseRequest) {
    MEMBER(1, WeightClass, Optional);
    MEMBER(2, EventStartDate, Optional);
}

DESCRIBE(BuyFightClubEventWeightclassTicketResponse, BaseResponse) {
    MEMBER(1, FightClubEventTicketPurchases);
}

DESCRIBE(VisitTrialEventRequest, BaseRequest) {}

DESCRIBE(VisitTrialEventResponse, BaseResponse) {}

}
