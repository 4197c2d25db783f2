/*
 * Chooses the texts of a fighter's row from his participation state and his latest club. The state
 * decides between the club's sign-ups and the stage reached.
 */
#include "client/fighters/FightClubParticipant.h"

#include "client/player/DisplayTexts.h"
#include "texts/Common.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

std::string FightClubParticipant::GetDescription() const {
    if (!club) return Game_Common::Unknown;
    // Checked before the win, so a fighter who waits in a new club shows its sign-ups even if the
    // win flag is set.
    if (ParticipationState != ParticipantStatus::WaitingToStart)
        return HasWonLatestFightClub ? Game_Common::Winner.Text() : Util::GetLocalizedFightClubStageString(LatestStage);
    return club->signedUp < 1 ? Screens_FightClub::FormingWithoutNumbers.Text()
                              : Screens_FightClub::Forming(club->signedUp, club->size);
}

std::string FightClubParticipant::GetDescriptionHeader() const {
    if (HasWonLatestFightClub || ParticipationState == ParticipantStatus::WaitingToStart) return {};
    return IsActive() ? Screens_FightClub::ActiveStageHeader : Screens_FightClub::EliminatedStageHeader;
}

std::string FightClubParticipant::GetAction() const {
    // Also covers waiting to start, not only participating.
    if (IsActive()) return Screens_FightClub::Watch;
    return ParticipationState == ParticipantStatus::WaitingForClaim ? Game_Common::claim : Screens_FightClub::Summary;
}

}
