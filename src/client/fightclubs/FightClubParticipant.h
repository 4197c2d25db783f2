#pragma once

#include "base/core/ServerDateTime.h"
#include "client/fighters/FighterInfo.h"
#include "shared/messages/Tournaments.h"

namespace tolvex {

class FightClubTournament;

// Lists show these in reverse order.
ENUMERATION(ParticipantStatus, std::int32_t, Idle = 0, WaitingForClaim = 1, WaitingToStart = 2, Participating = 3);

// One of the player's fighters with their latest club, if any.
class FightClubParticipant {
public:
    explicit FightClubParticipant(FighterPointer fighter, const TournamentTeamDTO* entry = nullptr);

    FighterPointer FighterData;
    std::int32_t LatestStage = 1; // highest stage reached
    bool HasWonLatestFightClub = false;
    ParticipantStatus ParticipationState = ParticipantStatus::Idle;
    std::optional<std::int64_t> FightClubID;
    std::int32_t FightClubCreated = 0; // when the fighter joined, or shortly before
    bool LatestFightClubWasEvent = false;

    void UpdateData(const TournamentTeamDTO& entry);
    void UpdateData(const TournamentBracketDTO& bracket);
    void UpdateParticipantState(const TournamentDTO& club);
    void JoinFightClub(std::int64_t fightClubID) { FightClubID = fightClubID; }
    void UpdateWithRewardClaimed() { ParticipationState = ParticipantStatus::Idle; }

    bool IsActive() const { return ParticipationState >= ParticipantStatus::WaitingToStart; }
    // The current or final stage, and its heading. The club is null while it is unknown.
    std::string GetDescription(const FightClubTournament* club) const;
    std::string GetDescriptionHeader() const;
    std::string GetAction() const;

    bool IsHighEnoughLevelToJoin() const;
    ServerDateTime CooldownFinishedTime() const; // when the fighter can join again
};

}
