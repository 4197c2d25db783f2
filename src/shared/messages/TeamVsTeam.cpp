/*
 * Registers the members of the team-versus-team messages under fixed numbers. Request and response
 * pairs fetch rosters, brackets, division standings and history, and two short notices report
 * changes to a bracket or a roster. Nearly all members are Optional, so a reader must be ready for
 * missing values; the exceptions are the ids in the two notices and the TeamId of the history
 * request.
 */
#include "shared/messages/TeamVsTeam.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Teams.h"

namespace tolvex {

// Each side has its hit points before and after the fight, so the loss is their difference: 80
// before and 35 after make 45.
DESCRIBE(TeamVsTeamFightDTO) {
    MEMBER(1, Slot, Optional);
    MEMBER(2, Fight, Optional);
    MEMBER(3, RedFighterId, Optional);
    MEMBER(4, BlueFighterId, Optional);
    MEMBER(5, RedPreFightHp, Optional);
    MEMBER(6, BluePreFightHp, Optional);
    MEMBER(7, RedPostFightHp, Optional);
    MEMBER(8, BluePostFightHp, Optional);
}

// Holds teams, scores and times, but no fighters or fights. Those come beside it in
// GetTeamVsTeamBracketResponse.
DESCRIBE(TeamVsTeamBracketDTO) {
    MEMBER(1, Id, Optional);
    MEMBER(2, RedTeam, Optional);
    MEMBER(3, BlueTeam, Optional);
    MEMBER(4, FightDate, Optional);
    MEMBER(5, Seed, Optional);
    MEMBER(6, BracketDuration, Optional);
    MEMBER(7, RedScore, Optional);
    MEMBER(8, BlueScore, Optional);
    MEMBER(9, WinnerId, Optional);
    MEMBER(10, IsWaiting, Optional);
}

DESCRIBE(TeamVsTeamFighterDTO) {
    MEMBER(1, Fighter, Optional);
    MEMBER(2, Slot, Optional);
    MEMBER(3, Status, Optional);
    MEMBER(4, Hp, Optional);
    MEMBER(5, Cooldown, Optional);
    MEMBER(6, ManagerName, Optional);
    MEMBER(7, LastSignificantUpdate, Optional);
}

DESCRIBE(TeamVsTeamHistoryItemDTO) {
    MEMBER(1, StartDate, Optional);
    MEMBER(2, EndDate, Optional);
    MEMBER(3, Position, Optional);
    MEMBER(4, Division, Optional);
    MEMBER(5, Season, Optional);
    MEMBER(6, InstanceId, Optional);
}

// Tells only which bracket has changed. The new contents have to be fetched with a
// GetTeamVsTeamBracketRequest for this id.
DESCRIBE(TeamVsTeamBrackedUpdatedDTO) {
    MEMBER(1, Id);
}

// FighterId is not Optional but TvtFighter is, so the notice can name a fighter without sending a
// record. Take the id from FighterId, not from the record.
DESCRIBE(TeamVsTeamRosterChangedDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, TvtFighter, Optional);
}

DESCRIBE(GetTeamVsTeamRosterRequest, BaseRequest) {}

DESCRIBE(GetTeamVsTeamRosterResponse, BaseResponse) {
    MEMBER(1, Fighters, Optional);
}

DESCRIBE(ChangeTeamVsTeamFighterStatusRequest, BaseRequest) {
    MEMBER(1, FighterId, Optional);
    MEMBER(2, Status, Optional);
}

// Returns no roster, so a caller does not learn the new state from this answer.
DESCRIBE(ChangeTeamVsTeamFighterStatusResponse, BaseResponse) {}

DESCRIBE(GetCurrentTeamVsTeamBracketsRequest, BaseRequest) {}

// Either bracket can be missing, so handle each on its own.
DESCRIBE(GetCurrentTeamVsTeamBracketsResponse, BaseResponse) {
    MEMBER(1, PreviousBracket, Optional);
    MEMBER(2, NextBracket, Optional);
}

// InstanceId is number 2 here but number 1 in GetTeamVsTeamDivisionStatusRequest.
// TeamVsTeamHistoryItemDTO has an InstanceId too, as number 6.
DESCRIBE(GetTeamVsTeamBracketsRequest, BaseRequest) {
    MEMBER(1, Stage, Optional);
    MEMBER(2, InstanceId, Optional);
}

DESCRIBE(GetTeamVsTeamBracketsResponse, BaseResponse) {
    MEMBER(1, Brackets, Optional);
}

DESCRIBE(GetTeamVsTeamBracketRequest, BaseRequest) {
    MEMBER(1, BracketId, Optional);
}

// The fighters come in one list for each side. The entries of Fights refer to them by RedFighterId
// and BlueFighterId, so the lists are needed to show a fight.
DESCRIBE(GetTeamVsTeamBracketResponse, BaseResponse) {
    MEMBER(1, Bracket, Optional);
    MEMBER(2, RedFighters, Optional);
    MEMBER(3, BlueFighters, Optional);
    MEMBER(4, Fights, Optional);
    MEMBER(5, ExcludedSlot, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionStatusRequest, BaseRequest) {
    MEMBER(1, InstanceId, Optional);
    MEMBER(2, TeamId, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionStatusResponse, BaseResponse) {
    MEMBER(1, Score, Optional);
    MEMBER(2, TotalTeams, Optional);
    MEMBER(3, DivisionTeamCounts, Optional);
    MEMBER(4, Position, Optional);
}

// Count comes before Skip; swapping the two numbers would turn the size of a page into its offset.
DESCRIBE(GetTeamVsTeamDivisionLeaderBoardRequest, BaseRequest) {
    MEMBER(1, Count, Optional);
    MEMBER(2, Skip, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionLeaderBoardResponse, BaseResponse) {
    MEMBER(1, TeamsLeaderBoardDto, Optional);
    MEMBER(2, Division, Optional);
    MEMBER(3, DivisionRank, Optional);
}

DESCRIBE(GetTeamVsTeamHistoryRequest, BaseRequest) {
    MEMBER(1, TeamId);
}

DESCRIBE(GetTeamVsTeamHistoryResponse, BaseResponse) {
    MEMBER(1, History, Optional);
    MEMBER(2, RecordSeason, Optional);
}

}
