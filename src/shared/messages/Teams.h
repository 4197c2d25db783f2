/*
 * Declares the data for managing teams: the team and member records, events that report changes,
 * and request and response pairs for creating, editing, finding, joining and leaving teams.
 * TeamDTO is the central record; it holds its members as a list, and the responses to create,
 * edit, get and join return it. Leaving, promoting, removing and answering an applicant return a
 * member list instead, which lets the receiver refresh the roster without the other team data.
 * Fields start from defaults, and DESCRIBED in each struct pairs with a DESCRIBE table in
 * Teams.cpp that numbers the fields.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/HighscoreType.h"
#include "shared/enums/TeamMembershipLevel.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

// Used below only as the argument of RecordList, so the declaration suffices and this header need
// not pull in the highscore messages.
struct TeamHighscoreDTO;

// A badge consists of an icon and a frame, both numbered from 1.
inline constexpr std::int32_t teamBadgeIcons = 40;
// With numbering from 1, the last frame is 16 and the last icon is 40. A BadgeIcon of 0, the
// default in the structs below, therefore names no icon.
inline constexpr std::int32_t teamBadgeFrames = 16;

struct TeamMemberDTO {
    std::int64_t UserId = 0;
    Nullable<std::string> ManagerName;
    TeamMembershipLevel MemberLevel{};
    std::int32_t Joined = 0;
    std::int32_t ManagerPoints = 0;
    std::int32_t Prestige = 0;
    Nullable<std::string> GymName;
    bool IsOnline = false;
    std::int32_t OnlineSinceDate = 0;
    // Unset is distinct from an avatar whose id is 0, so check for a value before reading it.
    std::optional<std::int32_t> AvatarId;

    DESCRIBED(TeamMemberDTO)
};

struct TeamDTO {
    std::int64_t TeamId = 0;
    Nullable<std::string> Name;
    Nullable<std::string> Tag;
    std::int32_t Flag = 0;
    std::int32_t MinimumGymTier = 0;
    std::int32_t MinManagerPoints = 0;
    bool IsPrivate = false;
    RecordList<TeamMemberDTO> Members;
    std::int32_t BadgeIcon = 0;
    std::int32_t BadgeColor = 0;
    std::int32_t BadgeBackground = 0;
    Nullable<std::string> ChatChannel;
    Nullable<std::string> Description;
    std::int32_t TeamRank = 0;
    std::int32_t TeamScore = 0;
    // These maps have 64-bit values and byte-sized keys, whereas TeamRank and TeamScore are single
    // 32-bit numbers; copying from a map into those can lose high bits. A null map is also a
    // different state from an empty one.
    Nullable<OrderedMap<std::uint8_t, std::int64_t>> TeamRanks;
    Nullable<OrderedMap<std::uint8_t, std::int64_t>> TeamScores;
    std::optional<std::int32_t> LastSharedTeamLink;
    bool TvtChampion = false;

    DESCRIBED(TeamDTO)
};

struct TeamJoinEventDTO {
    std::int64_t TeamId = 0;
    Record<TeamMemberDTO> NewMember;

    DESCRIBED(TeamJoinEventDTO)
};

struct TeamLeaveEventDTO {
    std::int64_t TeamId = 0;
    std::int64_t MemberUserId = 0;

    DESCRIBED(TeamLeaveEventDTO)
};

struct TeamRemoveMemberEventDTO {
    std::int64_t TeamId = 0;
    std::int64_t MemberUserId = 0;

    DESCRIBED(TeamRemoveMemberEventDTO)
};

struct AcceptTeamMemberRequestEventDTO {
    // Acceptance delivers the whole team record, while the rejection event below carries just the
    // team's id.
    Record<TeamDTO> Team;

    DESCRIBED(AcceptTeamMemberRequestEventDTO)
};

struct RejectTeamMemberRequestEventDTO {
    std::int64_t TeamId = 0;

    DESCRIBED(RejectTeamMemberRequestEventDTO)
};

struct SendTeamMemberRequestEventDTO {
    std::int64_t TeamId = 0;
    Record<TeamMemberDTO> Applicant;

    DESCRIBED(SendTeamMemberRequestEventDTO)
};

struct PromoteTeamMemberEventDTO {
    std::int64_t TeamId = 0;
    // Holds a list of members, unlike the join event, which carries a single record for the
    // newcomer.
    RecordList<TeamMemberDTO> NewMemberList;

    DESCRIBED(PromoteTeamMemberEventDTO)
};

struct RemoveInvalidTeamApplicantsEventDTO {
    RecordList<TeamMemberDTO> RemovedApplicants;

    DESCRIBED(RemoveInvalidTeamApplicantsEventDTO)
};

struct ShareTeamLinkEventDTO {
    std::optional<std::int32_t> LastSharedTeamLink;

    DESCRIBED(ShareTeamLinkEventDTO)
};

struct CreateTeamRequest : BaseRequest {
    // Plain strings, because a new team must supply its texts; the edit request uses Nullable for
    // the same fields.
    std::string Name;
    std::string Tag;
    std::string Description;
    std::int32_t Flag = 0;
    std::int32_t BadgeIcon = 0;
    std::int32_t BadgeColor = 0;
    std::int32_t BadgeBackground = 0;
    std::int32_t MinimumGymTier = 0;
    std::int32_t MinManagerPoints = 0;
    bool IsPrivate = false;

    DESCRIBED(CreateTeamRequest)
};

struct CreateTeamResponse : BaseResponse {
    Record<TeamDTO> TeamDto;

    DESCRIBED(CreateTeamResponse)
};

struct EditTeamRequest : BaseRequest {
    std::int64_t TeamId = 0;
    // Null is a separate state from an empty string, so a text can be left out of an edit. The
    // numbers and flags below have no such state: in this struct a Flag of 0 looks the same
    // whether it was set or left at its default.
    Nullable<std::string> Name;
    Nullable<std::string> Tag;
    std::int32_t Flag = 0;
    std::int32_t BadgeIcon = 0;
    std::int32_t BadgeColor = 0;
    std::int32_t BadgeBackground = 0;
    std::int32_t MinimumGymTier = 0;
    std::int32_t MinManagerPoints = 0;
    bool IsPrivate = false;
    Nullable<std::string> Description;

    DESCRIBED(EditTeamRequest)
};

struct EditTeamResponse : BaseResponse {
    Record<TeamDTO> TeamDto;

    DESCRIBED(EditTeamResponse)
};

struct GetTeamRequest : BaseRequest {
    std::int64_t TeamId = 0;

    DESCRIBED(GetTeamRequest)
};

struct GetTeamResponse : BaseResponse {
    Record<TeamDTO> TeamDto;

    DESCRIBED(GetTeamResponse)
};

struct GetTeamsListRequest : BaseRequest {
    Nullable<std::string> Name;
    Nullable<std::string> Tag;
    std::int32_t Count = 0;
    std::int32_t Skip = 0;
    bool ShowOnlyOpenTeams = false;
    bool ShowMeetsRequirmentTeams = false;

    DESCRIBED(GetTeamsListRequest)
};

struct GetTeamsListResponse : BaseResponse {
    RecordList<TeamDTO> TeamListDto;

    DESCRIBED(GetTeamsListResponse)
};

struct GetTeamsLeaderboardRequest : BaseRequest {
    std::int32_t Count = 0;
    std::int32_t Skip = 0;
    bool IsPrestige = false;
    HighscoreType Type{};

    DESCRIBED(GetTeamsLeaderboardRequest)
};

struct GetTeamsLeaderboardResponse : BaseResponse {
    RecordList<TeamHighscoreDTO> TeamsLeaderboardDto;

    DESCRIBED(GetTeamsLeaderboardResponse)
};

struct JoinTeamRequest : BaseRequest {
    std::int64_t TeamId = 0;
    std::int64_t UserId = 0;

    DESCRIBED(JoinTeamRequest)
};

struct JoinTeamResponse : BaseResponse {
    Record<TeamDTO> TeamDto;

    DESCRIBED(JoinTeamResponse)
};

struct LeaveTeamRequest : BaseRequest {
    // The only field added here is the team; unlike JoinTeamRequest, the message has no UserId of
    // its own.
    std::int64_t TeamId = 0;

    DESCRIBED(LeaveTeamRequest)
};

struct LeaveTeamResponse : BaseResponse {
    RecordList<TeamMemberDTO> MembersListDto;

    DESCRIBED(LeaveTeamResponse)
};

struct RespondToTeamJoinRequestRequest : BaseRequest {
    std::int64_t TeamId = 0;
    std::int64_t UserId = 0;
    // One message serves both answers. The default is false, so a request on which this is never
    // set declines the applicant.
    bool accepted = false;

    DESCRIBED(RespondToTeamJoinRequestRequest)
};

struct RespondToTeamJoinRequestResponse : BaseResponse {
    RecordList<TeamMemberDTO> MembersListDto;

    DESCRIBED(RespondToTeamJoinRequestResponse)
};

struct PromoteTeamMemberRequest : BaseRequest {
    std::int64_t UserId = 0;
    // Value-initialised to the enum's zero, so set the intended rank explicitly before sending.
    TeamMembershipLevel Rank{};
    std::int64_t TeamId = 0;

    DESCRIBED(PromoteTeamMemberRequest)
};

struct PromoteTeamMemberResponse : BaseResponse {
    RecordList<TeamMemberDTO> MembersListDto;

    DESCRIBED(PromoteTeamMemberResponse)
};

struct RemoveTeamMemberRequest : BaseRequest {
    std::int64_t TeamId = 0;
    std::int64_t MemberId = 0;

    DESCRIBED(RemoveTeamMemberRequest)
};

struct RemoveTeamMemberResponse : BaseResponse {
    RecordList<TeamMemberDTO> MembersListDto;

    DESCRIBED(RemoveTeamMemberResponse)
};

struct InviteFrientToTeamRequest : BaseRequest {
    // Names the recipient only; no team id is part of the fields added here.
    std::int64_t ToUserId = 0;

    DESCRIBED(InviteFrientToTeamRequest)
};

struct InviteFrientToTeamResponse : BaseResponse {
    DESCRIBED(InviteFrientToTeamResponse)
};

struct ShareTeamLinkRequest : BaseRequest {
    std::int64_t TeamId = 0;

    DESCRIBED(ShareTeamLinkRequest)
};

struct ShareTeamLinkResponse : BaseResponse {
    // An optional number and not a bool: testing it directly asks whether a value is present, so a
    // contained 0 still counts as true.
    std::optional<std::int32_t> sent;

    DESCRIBED(ShareTeamLinkResponse)
};

}
