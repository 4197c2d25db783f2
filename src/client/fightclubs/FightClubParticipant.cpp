#include "client/fightclubs/FightClubParticipant.h"

#include "client/fightclubs/FightClub.h"
#include "client/player/UserController.h"
#include "client/tournaments/TournamentRecords.h"

namespace tolvex {

using TournamentController::FightClub;

FightClubParticipant::FightClubParticipant(FighterPointer fighter, const TournamentTeamDTO* entry)
    : FighterData(std::move(fighter)) {
    if (entry) UpdateData(*entry);
}

void FightClubParticipant::UpdateData(const TournamentTeamDTO& entry) {
    if (!entry.Tournament) return;
    HasWonLatestFightClub = entry.TournamentPlacement == 1;
    LatestStage = entry.TournamentPlacementStage;
    if (TournamentTeamDTOExt::IsParticipating(entry))
        ParticipationState = entry.Tournament->State == TournamentState::Recruitment ? ParticipantStatus::WaitingToStart
                                                                                     : ParticipantStatus::Participating;
    else
        ParticipationState = entry.RewardsAvailable ? ParticipantStatus::WaitingForClaim : ParticipantStatus::Idle;
    FightClubID = entry.Tournament->Id;
    LatestFightClubWasEvent = entry.IsGameEvent;
}

// What his run has brought comes with his entry.
void FightClubParticipant::UpdateData(const TournamentBracketDTO& bracket) {
    const std::int64_t own = FighterData->ID();
    if (bracket.TournamentStage < LatestStage || (bracket.FirstFighterId != own && bracket.SecondFighterId != own))
        return;
    LatestStage = bracket.TournamentStage;
    LatestFightClubWasEvent = bracket.IsGameEvent;
    if (ParticipationState == ParticipantStatus::WaitingForClaim || bracket.WinnerFighterId) return;
    ParticipationState =
        bracket.NextRound || LatestStage > 1 ? ParticipantStatus::Participating : ParticipantStatus::WaitingToStart;
}

void FightClubParticipant::UpdateParticipantState(const TournamentDTO& club) {
    if (club.State == TournamentState::Recruitment) ParticipationState = ParticipantStatus::WaitingToStart;
    if (club.State == TournamentState::Ongoing) ParticipationState = ParticipantStatus::Participating;
}

bool FightClubParticipant::IsHighEnoughLevelToJoin() const {
    return FighterData->Level() >= FightClub::GetRequiredLevelToJoinFightClub();
}

ServerDateTime FightClubParticipant::GetLastFightClubDate() const {
    return ServerDateTime(FighterData->fighterSimpleDTO()->LastFightclubDate);
}

ServerDateTime FightClubParticipant::CooldownFinishedTime() const {
    return ServerDateTime(FighterData->fighterSimpleDTO()->LastFightclubDate + FightClub::NewJoinCooldown());
}

}
