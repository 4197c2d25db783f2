#include "shared/messages/GameEvents.h"

#include "shared/messages/Highscores.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(GameEventInstanceDTO) {
    d.Member(1, "Id", &GameEventInstanceDTO::Id)
        .Member(2, "GameEventId", &GameEventInstanceDTO::GameEventId)
        .Member(3, "Instance", &GameEventInstanceDTO::Instance)
        .Member(4, "StartDate", &GameEventInstanceDTO::StartDate)
        .Member(5, "EndDate", &GameEventInstanceDTO::EndDate)
        .Member(6, "Score", &GameEventInstanceDTO::Score)
        .Member(7, "ClaimedMilestones", &GameEventInstanceDTO::ClaimedMilestones, Optional)
        .Member(8, "EventPartition", &GameEventInstanceDTO::EventPartition, Optional)
        .Member(9, "ParticipantPartition", &GameEventInstanceDTO::ParticipantPartition, Optional)
        .Member(10, "TeamChanged", &GameEventInstanceDTO::TeamChanged, Optional)
        .Member(11, "ClaimedPremiumMilestones", &GameEventInstanceDTO::ClaimedPremiumMilestones, Optional)
        .Member(12, "TaskCounts", &GameEventInstanceDTO::TaskCounts, Optional)
        .Member(13, "TaskResetTimes", &GameEventInstanceDTO::TaskResetTimes, Optional)
        .Member(14, "StageRewards", &GameEventInstanceDTO::StageRewards, Optional)
        .Member(15, "Stage", &GameEventInstanceDTO::Stage, Optional)
        .Member(16, "Season", &GameEventInstanceDTO::Season, Optional)
        .Member(17, "StartHandled", &GameEventInstanceDTO::StartHandled, Optional);
}

DESCRIBE(GameEventStartDTO) {
    d.Member(1, "GameEventId", &GameEventStartDTO::GameEventId).Member(2, "InstanceId", &GameEventStartDTO::InstanceId);
}

DESCRIBE(GameEventEndDTO) {
    d.Member(1, "GameEventId", &GameEventEndDTO::GameEventId).Member(2, "InstanceId", &GameEventEndDTO::InstanceId);
}

DESCRIBE(GameEventUpdatedDTO) {
    d.Member(1, "InstanceId", &GameEventUpdatedDTO::InstanceId);
}

DESCRIBE(GameEventRewardsUpdatedDTO) {
    d.Member(1, "Id", &GameEventRewardsUpdatedDTO::Id)
        .Member(2, "GameEventId", &GameEventRewardsUpdatedDTO::GameEventId)
        .Member(3, "Instance", &GameEventRewardsUpdatedDTO::Instance)
        .Member(4, "StageRewards", &GameEventRewardsUpdatedDTO::StageRewards, Optional);
}

DESCRIBE(TeamMemberEventContributionDTO) {
    d.Member(1, "UserId", &TeamMemberEventContributionDTO::UserId, Optional)
        .Member(2, "ManagerName", &TeamMemberEventContributionDTO::ManagerName, Optional)
        .Member(3, "MemberLevel", &TeamMemberEventContributionDTO::MemberLevel, Optional)
        .Member(4, "Points", &TeamMemberEventContributionDTO::Points, Optional)
        .Member(5, "GymName", &TeamMemberEventContributionDTO::GymName, Optional)
        .Member(6, "AvatarId", &TeamMemberEventContributionDTO::AvatarId, Optional)
        .Member(7, "WorldName", &TeamMemberEventContributionDTO::WorldName, Optional);
}

DESCRIBE(GetGameEventStatusRequest) {
    d.Base<BaseRequest>().Member(1, "IncludeInstances", &GetGameEventStatusRequest::IncludeInstances, Optional);
}

DESCRIBE(GetGameEventStatusResponse) {
    d.Base<BaseResponse>().Member(1, "Instances", &GetGameEventStatusResponse::Instances);
}

DESCRIBE(GetGameEventToplistRequest) {
    d.Base<BaseRequest>().Member(1, "GameEventInstanceId", &GetGameEventToplistRequest::GameEventInstanceId, Optional);
}

DESCRIBE(GetGameEventToplistResponse) {
    d.Base<BaseResponse>()
        .Member(1, "List", &GetGameEventToplistResponse::List, Optional)
        .Member(2, "TeamsList", &GetGameEventToplistResponse::TeamsList, Optional);
}

DESCRIBE(GetGameEventTeamContributionsRequest) {
    d.Base<BaseRequest>().Member(1, "InstanceId", &GetGameEventTeamContributionsRequest::InstanceId);
}

DESCRIBE(GetGameEventTeamContributionsResponse) {
    d.Base<BaseResponse>().Member(1, "Contributions", &GetGameEventTeamContributionsResponse::Contributions);
}

DESCRIBE(ClaimGameEventMilestoneRequest) {
    d.Base<BaseRequest>()
        .Member(1, "EventInstanceId", &ClaimGameEventMilestoneRequest::EventInstanceId, Optional)
        .Member(2, "Milestone", &ClaimGameEventMilestoneRequest::Milestone, Optional)
        .Member(3, "IsPremium", &ClaimGameEventMilestoneRequest::IsPremium, Optional);
}

DESCRIBE(ClaimGameEventMilestoneResponse) {
    d.Base<BaseResponse>()
        .Member(1, "CountableItems", &ClaimGameEventMilestoneResponse::CountableItems, Optional)
        .Member(2, "AssetContents", &ClaimGameEventMilestoneResponse::AssetContents, Optional);
}

DESCRIBE(ClaimGameEventStageRewardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "InstanceId", &ClaimGameEventStageRewardRequest::InstanceId, Optional)
        .Member(2, "Stage", &ClaimGameEventStageRewardRequest::Stage, Optional);
}

DESCRIBE(ClaimGameEventStageRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(BuyFightClubEventWeightclassTicketRequest) {
    d.Base<BaseRequest>()
        .Member(1, "WeightClass", &BuyFightClubEventWeightclassTicketRequest::WeightClass, Optional)
        .Member(2, "EventStartDate", &BuyFightClubEventWeightclassTicketRequest::EventStartDate, Optional);
}

DESCRIBE(BuyFightClubEventWeightclassTicketResponse) {
    d.Base<BaseResponse>().Member(1, "FightClubEventTicketPurchases",
                                  &BuyFightClubEventWeightclassTicketResponse::FightClubEventTicketPurchases);
}

DESCRIBE(VisitTrialEventRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(VisitTrialEventResponse) {
    d.Base<BaseResponse>();
}

}
