/*
 * Gives the team records, events, requests and responses from the header their field tables. Each
 * DESCRIBE block names a struct, plus its base for requests and responses, and each MEMBER line
 * ties a number to a field, with an Optional mark where it applies. Numbers are unique within a
 * block and start again at 1 in the next, so they mean nothing outside their own type. When adding
 * a field, give it a number the block does not use yet and leave the existing pairs alone, since
 * they define the message layout.
 */
#include "shared/messages/Teams.h"

#include "shared/messages/Highscores.h"

namespace tolvex {

// Even UserId is marked Optional here, so no field of a member record is mandatory by this table.
DESCRIBE(TeamMemberDTO) {
    MEMBER(1, UserId, Optional);
    MEMBER(2, ManagerName, Optional);
    MEMBER(3, MemberLevel, Optional);
    MEMBER(4, Joined, Optional);
    MEMBER(5, ManagerPoints, Optional);
    MEMBER(6, Prestige, Optional);
    MEMBER(7, GymName, Optional);
    MEMBER(8, IsOnline, Optional);
    MEMBER(9, OnlineSinceDate, Optional);
    MEMBER(10, AvatarId, Optional);
}

// TeamId is the one field without the Optional mark; a team can therefore be described by its id
// alone.
DESCRIBE(TeamDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, Name, Optional);
    MEMBER(3, Tag, Optional);
    MEMBER(4, Flag, Optional);
    MEMBER(5, MinimumGymTier, Optional);
    MEMBER(6, MinManagerPoints, Optional);
    MEMBER(7, IsPrivate, Optional);
    MEMBER(8, Members, Optional);
    MEMBER(9, BadgeIcon, Optional);
    MEMBER(10, BadgeColor, Optional);
    MEMBER(11, BadgeBackground, Optional);
    MEMBER(12, ChatChannel, Optional);
    MEMBER(13, Description, Optional);
    MEMBER(14, TeamRank, Optional);
    MEMBER(15, TeamScore, Optional);
    MEMBER(16, TeamRanks, Optional);
    MEMBER(17, TeamScores, Optional);
    MEMBER(18, LastSharedTeamLink, Optional);
    MEMBER(19, TvtChampion, Optional);
}

DESCRIBE(TeamJoinEventDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, NewMember, Optional);
}

DESCRIBE(TeamLeaveEventDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, MemberUserId);
}

// Same layout as TeamLeaveEventDTO, so only the type tells a removal from a voluntary departure.
DESCRIBE(TeamRemoveMemberEventDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, MemberUserId);
}

DESCRIBE(AcceptTeamMemberRequestEventDTO) {
    MEMBER(1, Team);
}

DESCRIBE(RejectTeamMemberRequestEventDTO) {
    MEMBER(1, TeamId);
}

DESCRIBE(SendTeamMemberRequestEventDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, Applicant, Optional);
}

DESCRIBE(PromoteTeamMemberEventDTO) {
    MEMBER(1, TeamId);
    MEMBER(2, NewMemberList, Optional);
}

DESCRIBE(RemoveInvalidTeamApplicantsEventDTO) {
    MEMBER(1, RemovedApplicants, Optional);
}

// The field is a std::optional in the header, yet its entry here carries no Optional mark; the two
// notions are separate.
DESCRIBE(ShareTeamLinkEventDTO) {
    MEMBER(1, LastSharedTeamLink);
}

// The name, tag, description and flag are mandatory, while badge and entry conditions may be
// omitted.
DESCRIBE(CreateTeamRequest, BaseRequest) {
    MEMBER(1, Name);
    MEMBER(2, Tag);
    MEMBER(3, Description);
    MEMBER(4, Flag);
    MEMBER(5, BadgeIcon, Optional);
    MEMBER(6, BadgeColor, Optional);
    MEMBER(7, BadgeBackground, Optional);
    MEMBER(8, MinimumGymTier, Optional);
    MEMBER(9, MinManagerPoints, Optional);
    MEMBER(10, IsPrivate, Optional);
}

DESCRIBE(CreateTeamResponse, BaseResponse) {
    MEMBER(1, TeamDto, Optional);
}

// Only TeamId is mandatory. The numbers do not match CreateTeamRequest: Description is 11 here but
// 3 there, and Name is 2 instead of 1, so the tables can't be swapped or shared.
DESCRIBE(EditTeamRequest, BaseRequest) {
    MEMBER(1, TeamId);
    MEMBER(2, Name, Optional);
    MEMBER(3, Tag, Optional);
    MEMBER(4, Flag, Optional);
    MEMBER(5, BadgeIcon, Optional);
    MEMBER(6, BadgeColor, Optional);
    MEMBER(7, BadgeBackground, Optional);
    MEMBER(8, MinimumGymTier, Optional);
    MEMBER(9, MinManagerPoints, Optional);
    MEMBER(10, IsPrivate, Optional);
    MEMBER(11, Description, Optional);
}

DESCRIBE(EditTeamResponse, BaseResponse) {
    MEMBER(1, TeamDto, Optional);
}

DESCRIBE(GetTeamRequest, BaseRequest) {
    MEMBER(1, TeamId);
}

DESCRIBE(GetTeamResponse, BaseResponse) {
    MEMBER(1, TeamDto, Optional);
}

DESCRIBE(GetTeamsListRequest, BaseRequest) {
    MEMBER(1, Name, Optional);
    MEMBER(2, Tag, Optional);
    MEMBER(3, Count, Optional);
    MEMBER(4, Skip, Optional);
    MEMBER(5, ShowOnlyOpenTeams, Optional);
    MEMBER(6, ShowMeetsRequirmentTeams, Optional);
}

DESCRIBE(GetTeamsListResponse, BaseResponse) {
    MEMBER(1, TeamListDto, Optional);
}

DESCRIBE(GetTeamsLeaderboardRequest, BaseRequest) {
    MEMBER(1, Count, Optional);
    MEMBER(2, Skip, Optional);
    MEMBER(3, IsPrestige, Optional);
    MEMBER(4, Type, Optional);
}

DESCRIBE(GetTeamsLeaderboardResponse, BaseResponse) {
    MEMBER(1, TeamsLeaderboardDto, Optional);
}

DESCRIBE(JoinTeamRequest, BaseRequest) {
    MEMBER(1, TeamId);
    MEMBER(2, UserId);
}

DESCRIBE(JoinTeamResponse, BaseResponse) {
    MEMBER(1, TeamDto, Optional);
}

DESCRIBE(LeaveTeamRequest, BaseRequest) {
    MEMBER(1, TeamId);
}

DESCRIBE(LeaveTeamResponse, BaseResponse) {
    MEMBER(1, MembersListDto, Optional);
}

DESCRIBE(RespondToTeamJoinRequestRequest, BaseRequest) {
    MEMBER(1, TeamId);
    MEMBER(2, UserId);
    MEMBER(3, accepted);
}

DESCRIBE(RespondToTeamJoinRequestResponse, BaseResponse) {
    MEMBER(1, MembersListDto, Optional);
}

// The user comes first and the team last, unlike the join and remove requests, where TeamId is
// number 1.
DESCRIBE(PromoteTeamMemberRequest, BaseRequest) {
    MEMBER(1, UserId);
    MEMBER(2, Rank);
    MEMBER(3, TeamId);
}

DESCRIBE(PromoteTeamMemberResponse, BaseResponse) {
    MEMBER(1, MembersListDto, Optional);
}

DESCRIBE(RemoveTeamMemberRequest, BaseRequest) {
    MEMBER(1, TeamId);
    MEMBER(2, MemberId);
}

DESCRIBE(RemoveTeamMemberResponse, BaseResponse) {
    MEMBER(1, MembersListDto, Optional);
}

DESCRIBE(InviteFrientToTeamRequest, BaseRequest) {
    MEMBER(1, ToUserId);
}

// The empty body adds no fields to those of BaseResponse, but the type still has its own
// description to match DESCRIBED in the header.
DESCRIBE(InviteFrientToTeamResponse, BaseResponse) {}

DESCRIBE(ShareTeamLinkRequest, BaseRequest) {
    MEMBER(1, TeamId);
}

DESCRIBE(ShareTeamLinkResponse, BaseResponse) {
    MEMBER(1, sent, Optional);
}

}
