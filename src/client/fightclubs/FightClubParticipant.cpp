/*
 * Tracks how far one of the player's fighters has come in the latest club and turns this into
 * texts for the player. Team entries set the complete status, while bracket updates only move the
 * stage and state forward between them. The texts depend on both the participant's state and the
 * club, which may be unknown.
 */
#include "client/fightclubs/FightClubParticipant.h"

#include "client/fightclubs/FightClub.h"
#include "client/player/DisplayTexts.h"
#include "client/tournaments/TournamentRecords.h"
#include "shared/enums/FightClubStageName.h"
#include "texts/Common.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::FightClub;

FightClubParticipant::FightClubParticipant(FighterPointer fighter, const TournamentTeamDTO* entry)
    : FighterData(std::move(fighter)) {
    if (entry) UpdateData(*entry);
}

void FightClubParticipant::UpdateData(const TournamentTeamDTO& entry) {
    // An entry without its tournament changes nothing, so the earlier status stays whole instead
    // of being half replaced.
    if (!entry.Tournament) return;
    HasWonLatestFightClub = entry.TournamentPlacement == 1;
    LatestStage = entry.TournamentPlacementStage;
    if (TournamentTeamDTOExt::IsParticipating(entry))
        ParticipationState = entry.Tournament->State == TournamentState::Recruitment ? ParticipantStatus::WaitingToStart
                                                                                     : ParticipantStatus::Participating;
    else
        ParticipationState = entry.RewardsAvailable ? ParticipantStatus::WaitingForClaim : ParticipantStatus::Idle;
    FightClubID = entry.Tournament->Id;
    FightClubCreated = entry.Tournament->Created;
    LatestFightClubWasEvent = entry.IsGameEvent;
}

// Updates the reached stage; the reward comes with the entry.
void FightClubParticipant::UpdateData(const TournamentBracketDTO& bracket) {
    const std::int64_t own = FighterData->ID();
    // A late message about an earlier stage must not lower the reached stage. An update for the
    // same stage passes, because a new date or a rematch doesn't change the stage.
    if (bracket.TournamentStage < LatestStage || (bracket.FirstFighterId != own && bracket.SecondFighterId != own))
        return;
    LatestStage = bracket.TournamentStage;
    LatestFightClubWasEvent = bracket.IsGameEvent;
    // A bracket can't withdraw a reward that is waiting to be claimed. A decided bracket doesn't
    // change the state either; that is left to the team entry.
    if (ParticipationState == ParticipantStatus::WaitingForClaim || bracket.WinnerFighterId) return;
    // A first-stage bracket without a date means the club is still filling up. From stage 2 on, a
    // missing date only means that the next opponent or time isn't settled, so the fighter stays
    // active.
    ParticipationState =
        bracket.NextRound || LatestStage > 1 ? ParticipantStatus::Participating : ParticipantStatus::WaitingToStart;
}

void FightClubParticipant::UpdateParticipantState(const TournamentDTO& club) {
    // Other tournament states leave the participant's state as it is.
    if (club.State == TournamentState::Recruitment) ParticipationState = ParticipantStatus::WaitingToStart;
    if (club.State == TournamentState::Ongoing) ParticipationState = ParticipantStatus::Participating;
}

std::string FightClubParticipant::GetDescription(const FightClubTournament* club) const {
    if (!club) return Game_Common::Unknown;
    if (ParticipationState != ParticipantStatus::WaitingToStart)
        return HasWonLatestFightClub
                   ? Game_Common::Winner.Text()
                   : Util::GetLocalizedFightClubStageString(static_cast<FightClubStageName>(LatestStage));
    // The game knows only the latest arrivals until all brackets are loaded.
    const std::int32_t signedUp = club->HasLoadedBrackets ? club->SignedUpParticipants() : 0;
    // Each stage halves the field, so 3 stages mean 1 << 3 = 8 places.
    return signedUp < 1 ? Screens_FightClub::FormingWithoutNumbers.Text()
                        : Screens_FightClub::Forming(signedUp, 1 << club->TotalStages());
}

std::string FightClubParticipant::GetDescriptionHeader() const {
    // An empty heading means the description stands alone, as for a winner or a club that is still
    // forming.
    if (!FightClubID || HasWonLatestFightClub || ParticipationState == ParticipantStatus::WaitingToStart) return {};
    return IsActive() ? Screens_FightClub::ActiveStageHeader : Screens_FightClub::EliminatedStageHeader;
}

std::string FightClubParticipant::GetAction() const {
    if (IsActive()) return Screens_FightClub::Watch;
    return ParticipationState == ParticipantStatus::WaitingForClaim ? Game_Common::claim : Screens_FightClub::Summary;
}

bool FightClubParticipant::IsHighEnoughLevelToJoin() const {
    return FighterData->Level() >= FightClub::GetRequiredLevelToJoinFightClub();
}

ServerDateTime FightClubParticipant::CooldownFinishedTime() const {
    // NewJoinCooldown has already converted minutes to seconds, so it can be added directly to the
    // date.
    return ServerDateTime(FighterData->fighterSimpleDTO()->LastFightclubDate + FightClub::NewJoinCooldown());
}

}
