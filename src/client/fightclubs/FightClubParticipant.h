#pragma once

#include "base/core/ServerDateTime.h"
#include "client/fighters/FighterInfo.h"
#include "shared/messages/Tournaments.h"

namespace tolvex {

class FightClubTournament;

// In the order in which lists show them, from the end.
ENUMERATION(ParticipantStatus, std::int32_t, Idle = 0, WaitingForClaim = 1, WaitingToStart = 2, Participating = 3);

// One of the player's fighters and his latest club, if he ever was in one.
class FightClubParticipant {
public:
    explicit FightClubParticipant(FighterPointer fighter, const TournamentTeamDTO* entry = nullptr);

    FighterPointer FighterData;
    std::int32_t LatestStage = 1; // that he has reached
    bool HasWonLatestFightClub = false;
    ParticipantStatus ParticipationState = ParticipantStatus::Idle;
    std::optional<std::int64_t> FightClubID;
    bool LatestFightClubWasEvent = false;

    void UpdateData(const TournamentTeamDTO& entry);
    void UpdateData(const TournamentBracketDTO& bracket);
    void UpdateParticipantState(const TournamentDTO& club);
    void JoinFightClub(std::int64_t fightClubID) { FightClubID = fightClubID; }
    void UpdateWithRewardClaimed() { ParticipationState = ParticipantStatus::Idle; }

    bool IsActive() const { return ParticipationState >= ParticipantStatus::WaitingToStart; }
    // How far he is, or how far he came; and what the word over it is. The club is null when nobody knows it yet.
    std::string GetDescription(const FightClubTournament* club) const;
    std::string GetDescriptionHeader() const;
    std::string GetAction() const;

    bool IsHighEnoughLevelToJoin() const;
    ServerDateTime CooldownFinishedTime() const; // when he may join again
};

}
