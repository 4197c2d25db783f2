#include "shared/messages/TeamVsTeam.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Teams.h"

namespace tolvex {

DESCRIBE(TeamVsTeamFightDTO) {
    d.Member(1, "Slot", &TeamVsTeamFightDTO::Slot, Optional)
        .Member(2, "Fight", &TeamVsTeamFightDTO::Fight, Optional)
        .Member(3, "RedFighterId", &TeamVsTeamFightDTO::RedFighterId, Optional)
        .Member(4, "BlueFighterId", &TeamVsTeamFightDTO::BlueFighterId, Optional)
        .Member(5, "RedPreFightHp", &TeamVsTeamFightDTO::RedPreFightHp, Optional)
        .Member(6, "BluePreFightHp", &TeamVsTeamFightDTO::BluePreFightHp, Optional)
        .Member(7, "RedPostFightHp", &TeamVsTeamFightDTO::RedPostFightHp, Optional)
        .Member(8, "BluePostFightHp", &TeamVsTeamFightDTO::BluePostFightHp, Optional);
}

DESCRIBE(TeamVsTeamBracketDTO) {
    d.Member(1, "Id", &TeamVsTeamBracketDTO::Id, Optional)
        .Member(2, "RedTeam", &TeamVsTeamBracketDTO::RedTeam, Optional)
        .Member(3, "BlueTeam", &TeamVsTeamBracketDTO::BlueTeam, Optional)
        .Member(4, "FightDate", &TeamVsTeamBracketDTO::FightDate, Optional)
        .Member(5, "Seed", &TeamVsTeamBracketDTO::Seed, Optional)
        .Member(6, "BracketDuration", &TeamVsTeamBracketDTO::BracketDuration, Optional)
        .Member(7, "RedScore", &TeamVsTeamBracketDTO::RedScore, Optional)
        .Member(8, "BlueScore", &TeamVsTeamBracketDTO::BlueScore, Optional)
        .Member(9, "WinnerId", &TeamVsTeamBracketDTO::WinnerId, Optional)
        .Member(10, "IsWaiting", &TeamVsTeamBracketDTO::IsWaiting, Optional);
}

DESCRIBE(TeamVsTeamFighterDTO) {
    d.Member(1, "Fighter", &TeamVsTeamFighterDTO::Fighter, Optional)
        .Member(2, "Slot", &TeamVsTeamFighterDTO::Slot, Optional)
        .Member(3, "Status", &TeamVsTeamFighterDTO::Status, Optional)
        .Member(4, "Hp", &TeamVsTeamFighterDTO::Hp, Optional)
        .Member(5, "Cooldown", &TeamVsTeamFighterDTO::Cooldown, Optional)
        .Member(6, "ManagerName", &TeamVsTeamFighterDTO::ManagerName, Optional)
        .Member(7, "LastSignificantUpdate", &TeamVsTeamFighterDTO::LastSignificantUpdate, Optional);
}

DESCRIBE(TeamVsTeamHistoryItemDTO) {
    d.Member(1, "StartDate", &TeamVsTeamHistoryItemDTO::StartDate, Optional)
        .Member(2, "EndDate", &TeamVsTeamHistoryItemDTO::EndDate, Optional)
        .Member(3, "Position", &TeamVsTeamHistoryItemDTO::Position, Optional)
        .Member(4, "Division", &TeamVsTeamHistoryItemDTO::Division, Optional)
        .Member(5, "Season", &TeamVsTeamHistoryItemDTO::Season, Optional)
        .Member(6, "InstanceId", &TeamVsTeamHistoryItemDTO::InstanceId, Optional);
}

DESCRIBE(TeamVsTeamBrackedUpdatedDTO) {
    d.Member(1, "Id", &TeamVsTeamBrackedUpdatedDTO::Id);
}

DESCRIBE(TeamVsTeamRosterChangedDTO) {
    d.Member(1, "FighterId", &TeamVsTeamRosterChangedDTO::FighterId)
        .Member(2, "TvtFighter", &TeamVsTeamRosterChangedDTO::TvtFighter, Optional);
}

DESCRIBE(GetTeamVsTeamRosterRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetTeamVsTeamRosterResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &GetTeamVsTeamRosterResponse::Fighters, Optional);
}

DESCRIBE(ChangeTeamVsTeamFighterStatusRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &ChangeTeamVsTeamFighterStatusRequest::FighterId, Optional)
        .Member(2, "Status", &ChangeTeamVsTeamFighterStatusRequest::Status, Optional);
}

DESCRIBE(ChangeTeamVsTeamFighterStatusResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetCurrentTeamVsTeamBracketsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetCurrentTeamVsTeamBracketsResponse) {
    d.Base<BaseResponse>()
        .Member(1, "PreviousBracket", &GetCurrentTeamVsTeamBracketsResponse::PreviousBracket, Optional)
        .Member(2, "NextBracket", &GetCurrentTeamVsTeamBracketsResponse::NextBracket, Optional);
}

DESCRIBE(GetTeamVsTeamBracketsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Stage", &GetTeamVsTeamBracketsRequest::Stage, Optional)
        .Member(2, "InstanceId", &GetTeamVsTeamBracketsRequest::InstanceId, Optional);
}

DESCRIBE(GetTeamVsTeamBracketsResponse) {
    d.Base<BaseResponse>().Member(1, "Brackets", &GetTeamVsTeamBracketsResponse::Brackets, Optional);
}

DESCRIBE(GetTeamVsTeamBracketRequest) {
    d.Base<BaseRequest>().Member(1, "BracketId", &GetTeamVsTeamBracketRequest::BracketId, Optional);
}

DESCRIBE(GetTeamVsTeamBracketResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Bracket", &GetTeamVsTeamBracketResponse::Bracket, Optional)
        .Member(2, "RedFighters", &GetTeamVsTeamBracketResponse::RedFighters, Optional)
        .Member(3, "BlueFighters", &GetTeamVsTeamBracketResponse::BlueFighters, Optional)
        .Member(4, "Fights", &GetTeamVsTeamBracketResponse::Fights, Optional)
        .Member(5, "ExcludedSlot", &GetTeamVsTeamBracketResponse::ExcludedSlot, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionStatusRequest) {
    d.Base<BaseRequest>()
        .Member(1, "InstanceId", &GetTeamVsTeamDivisionStatusRequest::InstanceId, Optional)
        .Member(2, "TeamId", &GetTeamVsTeamDivisionStatusRequest::TeamId, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionStatusResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Score", &GetTeamVsTeamDivisionStatusResponse::Score, Optional)
        .Member(2, "TotalTeams", &GetTeamVsTeamDivisionStatusResponse::TotalTeams, Optional)
        .Member(3, "DivisionTeamCounts", &GetTeamVsTeamDivisionStatusResponse::DivisionTeamCounts, Optional)
        .Member(4, "Position", &GetTeamVsTeamDivisionStatusResponse::Position, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionLeaderBoardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Count", &GetTeamVsTeamDivisionLeaderBoardRequest::Count, Optional)
        .Member(2, "Skip", &GetTeamVsTeamDivisionLeaderBoardRequest::Skip, Optional);
}

DESCRIBE(GetTeamVsTeamDivisionLeaderBoardResponse) {
    d.Base<BaseResponse>()
        .Member(1, "TeamsLeaderBoardDto", &GetTeamVsTeamDivisionLeaderBoardResponse::TeamsLeaderBoardDto, Optional)
        .Member(2, "Division", &GetTeamVsTeamDivisionLeaderBoardResponse::Division, Optional)
        .Member(3, "DivisionRank", &GetTeamVsTeamDivisionLeaderBoardResponse::DivisionRank, Optional);
}

DESCRIBE(GetTeamVsTeamHistoryRequest) {
    d.Base<BaseRequest>().Member(1, "TeamId", &GetTeamVsTeamHistoryRequest::TeamId);
}

DESCRIBE(GetTeamVsTeamHistoryResponse) {
    d.Base<BaseResponse>()
        .Member(1, "History", &GetTeamVsTeamHistoryResponse::History, Optional)
        .Member(2, "RecordSeason", &GetTeamVsTeamHistoryResponse::RecordSeason, Optional);
}

}
