/*
 * Defines the data exchanged for team-versus-team play: brackets that pair a red and a blue team,
 * the fights and fighters inside them, rosters, division standings and past seasons. Requests
 * derive from BaseRequest and carry the question; responses derive from BaseResponse and hold the
 * shared records through Record or RecordList. The bracket ids in
 * GetCurrentTeamVsTeamBracketsResponse have the type that GetTeamVsTeamBracketRequest takes, and
 * its answer combines one bracket with both line-ups and the fights. The structs are plain data
 * with defaults and have no logic of their own.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/TeamVsTeamFighterStatus.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

/* Forward declarations are enough because these types appear below only as arguments of Record and
   RecordList; a member holding one directly by value would need its full definition. */
struct FightDTO;
struct FighterSimpleDTO;
struct TeamDTO;
struct TeamHighscoreDTO;

struct TeamVsTeamFightDTO {
    std::int32_t Slot = 0;
    Record<FightDTO> Fight;
    /* Optional, so a side without a fighter is unset instead of carrying a fake id of 0. */
    std::optional<std::int64_t> RedFighterId;
    std::optional<std::int64_t> BlueFighterId;
    std::int32_t RedPreFightHp = 0;
    std::int32_t BluePreFightHp = 0;
    std::int32_t RedPostFightHp = 0;
    std::int32_t BluePostFightHp = 0;

    DESCRIBED(TeamVsTeamFightDTO)
};

struct TeamVsTeamBracketDTO {
    std::int64_t Id = 0;
    Record<TeamDTO> RedTeam;
    Record<TeamDTO> BlueTeam;
    std::int32_t FightDate = 0;
    std::int32_t Seed = 0;
    double BracketDuration = 0;
    std::int32_t RedScore = 0;
    std::int32_t BlueScore = 0;
    /* Test for a value before comparing with a team id; a bracket without a reported winner leaves
       it unset. */
    std::optional<std::int64_t> WinnerId;
    bool IsWaiting = false;

    DESCRIBED(TeamVsTeamBracketDTO)
};

struct TeamVsTeamFighterDTO {
    Record<FighterSimpleDTO> Fighter;
    std::int32_t Slot = 0;
    /* The empty braces give the enum its zero value, so a fresh record never holds an
       indeterminate status. */
    TeamVsTeamFighterStatus Status{};
    std::int32_t Hp = 0;
    std::int32_t Cooldown = 0;
    Nullable<std::string> ManagerName;
    std::int32_t LastSignificantUpdate = 0;

    DESCRIBED(TeamVsTeamFighterDTO)
};

struct TeamVsTeamHistoryItemDTO {
    std::int32_t StartDate = 0;
    std::int32_t EndDate = 0;
    std::int32_t Position = 0;
    std::int32_t Division = 0;
    std::int32_t Season = 0;
    std::int64_t InstanceId = 0;

    DESCRIBED(TeamVsTeamHistoryItemDTO)
};

struct TeamVsTeamBrackedUpdatedDTO {
    /* Carries an id and none of the changed contents; the full bracket record travels in
       GetTeamVsTeamBracketResponse. */
    std::int64_t Id = 0;

    DESCRIBED(TeamVsTeamBrackedUpdatedDTO)
};

struct TeamVsTeamRosterChangedDTO {
    /* Stands beside the record so that the fighter can be identified without opening TvtFighter. */
    std::int64_t FighterId = 0;
    Record<TeamVsTeamFighterDTO> TvtFighter;

    DESCRIBED(TeamVsTeamRosterChangedDTO)
};

struct GetTeamVsTeamRosterRequest : BaseRequest {
    DESCRIBED(GetTeamVsTeamRosterRequest)
};

struct GetTeamVsTeamRosterResponse : BaseResponse {
    RecordList<TeamVsTeamFighterDTO> Fighters;

    DESCRIBED(GetTeamVsTeamRosterResponse)
};

struct ChangeTeamVsTeamFighterStatusRequest : BaseRequest {
    std::int64_t FighterId = 0;
    TeamVsTeamFighterStatus Status{};

    DESCRIBED(ChangeTeamVsTeamFighterStatusRequest)
};

struct ChangeTeamVsTeamFighterStatusResponse : BaseResponse {
    DESCRIBED(ChangeTeamVsTeamFighterStatusResponse)
};

struct GetCurrentTeamVsTeamBracketsRequest : BaseRequest {
    DESCRIBED(GetCurrentTeamVsTeamBracketsRequest)
};

struct GetCurrentTeamVsTeamBracketsResponse : BaseResponse {
    /* Each neighbour is independently optional, so either can be missing while the other is set. */
    std::optional<std::int64_t> PreviousBracket;
    std::optional<std::int64_t> NextBracket;

    DESCRIBED(GetCurrentTeamVsTeamBracketsResponse)
};

struct GetTeamVsTeamBracketsRequest : BaseRequest {
    std::int64_t Stage = 0;
    std::int64_t InstanceId = 0;

    DESCRIBED(GetTeamVsTeamBracketsRequest)
};

struct GetTeamVsTeamBracketsResponse : BaseResponse {
    RecordList<TeamVsTeamBracketDTO> Brackets;

    DESCRIBED(GetTeamVsTeamBracketsResponse)
};

struct GetTeamVsTeamBracketRequest : BaseRequest {
    std::int64_t BracketId = 0;

    DESCRIBED(GetTeamVsTeamBracketRequest)
};

struct GetTeamVsTeamBracketResponse : BaseResponse {
    Record<TeamVsTeamBracketDTO> Bracket;
    RecordList<TeamVsTeamFighterDTO> RedFighters;
    RecordList<TeamVsTeamFighterDTO> BlueFighters;
    RecordList<TeamVsTeamFightDTO> Fights;
    /* Holds 0 to 255, narrower than the 32-bit Slot of the fighter and fight records; widen it
       before doing arithmetic with those. */
    std::uint8_t ExcludedSlot = 0;

    DESCRIBED(GetTeamVsTeamBracketResponse)
};

struct GetTeamVsTeamDivisionStatusRequest : BaseRequest {
    std::int64_t InstanceId = 0;
    std::int64_t TeamId = 0;

    DESCRIBED(GetTeamVsTeamDivisionStatusRequest)
};

struct GetTeamVsTeamDivisionStatusResponse : BaseResponse {
    double Score = 0;
    std::int32_t TotalTeams = 0;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> DivisionTeamCounts;
    std::int32_t Position = 0;

    DESCRIBED(GetTeamVsTeamDivisionStatusResponse)
};

struct GetTeamVsTeamDivisionLeaderBoardRequest : BaseRequest {
    /* The request names no division; the response reports which one the list belongs to in its
       Division field. */
    std::int32_t Count = 0;
    std::int32_t Skip = 0;

    DESCRIBED(GetTeamVsTeamDivisionLeaderBoardRequest)
};

struct GetTeamVsTeamDivisionLeaderBoardResponse : BaseResponse {
    RecordList<TeamHighscoreDTO> TeamsLeaderBoardDto;
    std::int32_t Division = 0;
    std::int32_t DivisionRank = 0;

    DESCRIBED(GetTeamVsTeamDivisionLeaderBoardResponse)
};

struct GetTeamVsTeamHistoryRequest : BaseRequest {
    std::int64_t TeamId = 0;

    DESCRIBED(GetTeamVsTeamHistoryRequest)
};

struct GetTeamVsTeamHistoryResponse : BaseResponse {
    RecordList<TeamVsTeamHistoryItemDTO> History;
    Record<TeamVsTeamHistoryItemDTO> RecordSeason;

    DESCRIBED(GetTeamVsTeamHistoryResponse)
};

}
