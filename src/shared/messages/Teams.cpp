#include "shared/messages/Teams.h"

#include "shared/messages/Highscores.h"

namespace tolvex {

DESCRIBE(TeamMemberDTO) {
    d.Member(1, "UserId", &TeamMemberDTO::UserId, Optional)
        .Member(2, "ManagerName", &TeamMemberDTO::ManagerName, Optional)
        .Member(3, "MemberLevel", &TeamMemberDTO::MemberLevel, Optional)
        .Member(4, "Joined", &TeamMemberDTO::Joined, Optional)
        .Member(5, "ManagerPoints", &TeamMemberDTO::ManagerPoints, Optional)
        .Member(6, "Prestige", &TeamMemberDTO::Prestige, Optional)
        .Member(7, "GymName", &TeamMemberDTO::GymName, Optional)
        .Member(8, "IsOnline", &TeamMemberDTO::IsOnline, Optional)
        .Member(9, "OnlineSinceDate", &TeamMemberDTO::OnlineSinceDate, Optional)
        .Member(10, "AvatarId", &TeamMemberDTO::AvatarId, Optional);
}

DESCRIBE(TeamDTO) {
    d.Member(1, "TeamId", &TeamDTO::TeamId)
        .Member(2, "Name", &TeamDTO::Name, Optional)
        .Member(3, "Tag", &TeamDTO::Tag, Optional)
        .Member(4, "Flag", &TeamDTO::Flag, Optional)
        .Member(5, "MinimumGymTier", &TeamDTO::MinimumGymTier, Optional)
        .Member(6, "MinManagerPoints", &TeamDTO::MinManagerPoints, Optional)
        .Member(7, "IsPrivate", &TeamDTO::IsPrivate, Optional)
        .Member(8, "Members", &TeamDTO::Members, Optional)
        .Member(9, "BadgeIcon", &TeamDTO::BadgeIcon, Optional)
        .Member(10, "BadgeColor", &TeamDTO::BadgeColor, Optional)
        .Member(11, "BadgeBackground", &TeamDTO::BadgeBackground, Optional)
        .Member(12, "ChatChannel", &TeamDTO::ChatChannel, Optional)
        .Member(13, "Description", &TeamDTO::Description, Optional)
        .Member(14, "TeamRank", &TeamDTO::TeamRank, Optional)
        .Member(15, "TeamScore", &TeamDTO::TeamScore, Optional)
        .Member(16, "TeamRanks", &TeamDTO::TeamRanks, Optional)
        .Member(17, "TeamScores", &TeamDTO::TeamScores, Optional)
        .Member(18, "LastSharedTeamLink", &TeamDTO::LastSharedTeamLink, Optional)
        .Member(19, "TvtChampion", &TeamDTO::TvtChampion, Optional);
}

DESCRIBE(TeamJoinEventDTO) {
    d.Member(1, "TeamId", &TeamJoinEventDTO::TeamId).Member(2, "NewMember", &TeamJoinEventDTO::NewMember, Optional);
}

DESCRIBE(TeamLeaveEventDTO) {
    d.Member(1, "TeamId", &TeamLeaveEventDTO::TeamId).Member(2, "MemberUserId", &TeamLeaveEventDTO::MemberUserId);
}

DESCRIBE(TeamRemoveMemberEventDTO) {
    d.Member(1, "TeamId", &TeamRemoveMemberEventDTO::TeamId)
        .Member(2, "MemberUserId", &TeamRemoveMemberEventDTO::MemberUserId);
}

DESCRIBE(AcceptTeamMemberRequestEventDTO) {
    d.Member(1, "Team", &AcceptTeamMemberRequestEventDTO::Team);
}

DESCRIBE(RejectTeamMemberRequestEventDTO) {
    d.Member(1, "TeamId", &RejectTeamMemberRequestEventDTO::TeamId);
}

DESCRIBE(SendTeamMemberRequestEventDTO) {
    d.Member(1, "TeamId", &SendTeamMemberRequestEventDTO::TeamId)
        .Member(2, "Applicant", &SendTeamMemberRequestEventDTO::Applicant, Optional);
}

DESCRIBE(PromoteTeamMemberEventDTO) {
    d.Member(1, "TeamId", &PromoteTeamMemberEventDTO::TeamId)
        .Member(2, "NewMemberList", &PromoteTeamMemberEventDTO::NewMemberList, Optional);
}

DESCRIBE(RemoveInvalidTeamApplicantsEventDTO) {
    d.Member(1, "RemovedApplicants", &RemoveInvalidTeamApplicantsEventDTO::RemovedApplicants, Optional);
}

DESCRIBE(ShareTeamLinkEventDTO) {
    d.Member(1, "LastSharedTeamLink", &ShareTeamLinkEventDTO::LastSharedTeamLink);
}

DESCRIBE(CreateTeamRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Name", &CreateTeamRequest::Name)
        .Member(2, "Tag", &CreateTeamRequest::Tag)
        .Member(3, "Description", &CreateTeamRequest::Description)
        .Member(4, "Flag", &CreateTeamRequest::Flag)
        .Member(5, "BadgeIcon", &CreateTeamRequest::BadgeIcon, Optional)
        .Member(6, "BadgeColor", &CreateTeamRequest::BadgeColor, Optional)
        .Member(7, "BadgeBackground", &CreateTeamRequest::BadgeBackground, Optional)
        .Member(8, "MinimumGymTier", &CreateTeamRequest::MinimumGymTier, Optional)
        .Member(9, "MinManagerPoints", &CreateTeamRequest::MinManagerPoints, Optional)
        .Member(10, "IsPrivate", &CreateTeamRequest::IsPrivate, Optional);
}

DESCRIBE(CreateTeamResponse) {
    d.Base<BaseResponse>().Member(1, "TeamDto", &CreateTeamResponse::TeamDto, Optional);
}

DESCRIBE(EditTeamRequest) {
    d.Base<BaseRequest>()
        .Member(1, "TeamId", &EditTeamRequest::TeamId)
        .Member(2, "Name", &EditTeamRequest::Name, Optional)
        .Member(3, "Tag", &EditTeamRequest::Tag, Optional)
        .Member(4, "Flag", &EditTeamRequest::Flag, Optional)
        .Member(5, "BadgeIcon", &EditTeamRequest::BadgeIcon, Optional)
        .Member(6, "BadgeColor", &EditTeamRequest::BadgeColor, Optional)
        .Member(7, "BadgeBackground", &EditTeamRequest::BadgeBackground, Optional)
        .Member(8, "MinimumGymTier", &EditTeamRequest::MinimumGymTier, Optional)
        .Member(9, "MinManagerPoints", &EditTeamRequest::MinManagerPoints, Optional)
        .Member(10, "IsPrivate", &EditTeamRequest::IsPrivate, Optional)
        .Member(11, "Description", &EditTeamRequest::Description, Optional);
}

DESCRIBE(EditTeamResponse) {
    d.Base<BaseResponse>().Member(1, "TeamDto", &EditTeamResponse::TeamDto, Optional);
}

DESCRIBE(GetTeamRequest) {
    d.Base<BaseRequest>().Member(1, "TeamId", &GetTeamRequest::TeamId);
}

DESCRIBE(GetTeamResponse) {
    d.Base<BaseResponse>().Member(1, "TeamDto", &GetTeamResponse::TeamDto, Optional);
}

DESCRIBE(GetTeamsListRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Name", &GetTeamsListRequest::Name, Optional)
        .Member(2, "Tag", &GetTeamsListRequest::Tag, Optional)
        .Member(3, "Count", &GetTeamsListRequest::Count, Optional)
        .Member(4, "Skip", &GetTeamsListRequest::Skip, Optional)
        .Member(5, "ShowOnlyOpenTeams", &GetTeamsListRequest::ShowOnlyOpenTeams, Optional)
        .Member(6, "ShowMeetsRequirmentTeams", &GetTeamsListRequest::ShowMeetsRequirmentTeams, Optional);
}

DESCRIBE(GetTeamsListResponse) {
    d.Base<BaseResponse>().Member(1, "TeamListDto", &GetTeamsListResponse::TeamListDto, Optional);
}

DESCRIBE(GetTeamsLeaderboardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Count", &GetTeamsLeaderboardRequest::Count, Optional)
        .Member(2, "Skip", &GetTeamsLeaderboardRequest::Skip, Optional)
        .Member(3, "IsPrestige", &GetTeamsLeaderboardRequest::IsPrestige, Optional)
        .Member(4, "Type", &GetTeamsLeaderboardRequest::Type, Optional);
}

DESCRIBE(GetTeamsLeaderboardResponse) {
    d.Base<BaseResponse>().Member(1, "TeamsLeaderboardDto", &GetTeamsLeaderboardResponse::TeamsLeaderboardDto,
                                  Optional);
}

DESCRIBE(JoinTeamRequest) {
    d.Base<BaseRequest>().Member(1, "TeamId", &JoinTeamRequest::TeamId).Member(2, "UserId", &JoinTeamRequest::UserId);
}

DESCRIBE(JoinTeamResponse) {
    d.Base<BaseResponse>().Member(1, "TeamDto", &JoinTeamResponse::TeamDto, Optional);
}

DESCRIBE(LeaveTeamRequest) {
    d.Base<BaseRequest>().Member(1, "TeamId", &LeaveTeamRequest::TeamId);
}

DESCRIBE(LeaveTeamResponse) {
    d.Base<BaseResponse>().Member(1, "MembersListDto", &LeaveTeamResponse::MembersListDto, Optional);
}

DESCRIBE(RespondToTeamJoinRequestRequest) {
    d.Base<BaseRequest>()
        .Member(1, "TeamId", &RespondToTeamJoinRequestRequest::TeamId)
        .Member(2, "UserId", &RespondToTeamJoinRequestRequest::UserId)
        .Member(3, "accepted", &RespondToTeamJoinRequestRequest::accepted);
}

DESCRIBE(RespondToTeamJoinRequestResponse) {
    d.Base<BaseResponse>().Member(1, "MembersListDto", &RespondToTeamJoinRequestResponse::MembersListDto, Optional);
}

DESCRIBE(PromoteTeamMemberRequest) {
    d.Base<BaseRequest>()
        .Member(1, "UserId", &PromoteTeamMemberRequest::UserId)
        .Member(2, "Rank", &PromoteTeamMemberRequest::Rank)
        .Member(3, "TeamId", &PromoteTeamMemberRequest::TeamId);
}

DESCRIBE(PromoteTeamMemberResponse) {
    d.Base<BaseResponse>().Member(1, "MembersListDto", &PromoteTeamMemberResponse::MembersListDto, Optional);
}

DESCRIBE(RemoveTeamMemberRequest) {
    d.Base<BaseRequest>()
        .Member(1, "TeamId", &RemoveTeamMemberRequest::TeamId)
        .Member(2, "MemberId", &RemoveTeamMemberRequest::MemberId);
}

DESCRIBE(RemoveTeamMemberResponse) {
    d.Base<BaseResponse>().Member(1, "MembersListDto", &RemoveTeamMemberResponse::MembersListDto, Optional);
}

DESCRIBE(InviteFrientToTeamRequest) {
    d.Base<BaseRequest>().Member(1, "ToUserId", &InviteFrientToTeamRequest::ToUserId);
}

DESCRIBE(InviteFrientToTeamResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ShareTeamLinkRequest) {
    d.Base<BaseRequest>().Member(1, "TeamId", &ShareTeamLinkRequest::TeamId);
}

DESCRIBE(ShareTeamLinkResponse) {
    d.Base<BaseResponse>().Member(1, "sent", &ShareTeamLinkResponse::sent, Optional);
}

}
