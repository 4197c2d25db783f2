#pragma once

#include "client/appearance/AppearanceData.h"
#include "client/fightclubs/FightClubParticipant.h"
#include "client/fightclubs/FightClubTournament.h"
#include "client/link/Ask.h"
#include "client/tournaments/TournamentMessages.h"
#include "shared/data/ItemIdCount.h"

#include <map>
#include <optional>
#include <utility>

namespace tolvex {

namespace TournamentController {

// The known clubs, and the status of each of the player's fighters.
class FightClub : public Trackable {
public:
    using ClubPointer = std::shared_ptr<FightClubTournament>;
    using ParticipantPointer = std::shared_ptr<FightClubParticipant>;

    static FightClub& Instance();
    FightClub();

    // Requirements and rewards
    static std::int32_t TotalStages();
    static std::int32_t NewJoinCooldown(); // in seconds
    static std::int32_t GetFightClubParticipantsCount();
    static std::int32_t GetRequiredLevelToJoinFightClub();
    static std::int32_t GetFightClubJoinCost();
    static ItemIdCounts GetFirstPlaceRewards(const FightClubParticipant& participant);
    static ItemIdCounts GetCurrentPlacementRewards(const FightClubParticipant& participant);
    bool HasFightClubRewards() const;

    Event<const ParticipantPointer&> OnParticipantUpdated;
    Event<const TournamentBracketDTO&> OnBracketUpdated;

    // Reloads clubs and participants if they may have changed.
    void CreateClubsAndParticipants(const Delegate<bool>& resultCallback);
    // A club with all its brackets.
    void GetFightClubData(std::int64_t id, const Delegate<const ClubPointer&>& onSuccess, const FailCallback& onFail,
                          bool refresh = false);
    ClubPointer GetClub(std::optional<std::int64_t> id) const; // null for an unknown club
    ParticipantPointer GetParticipant(std::int64_t fighterId) const;
    std::vector<ParticipantPointer> GetAllParticipants() const;

    // Receives the club's id, or nothing when joining failed; the player has then seen the error.
    void JoinFightClub(std::int64_t fighterId, bool isForGameEvent,
                       const Delegate<std::optional<std::int64_t>>& onComplete);
    void ClaimReward(std::int64_t tournamentId, const Delegate<bool>& onComplete);
    // For players who enter the club while their fighter is fighting, unless they have left this fight.
    void OpenMissedFight(const FightClubTournament& club);

    // The latest known club in which these two fighters have met. Null for an old fight.
    ClubPointer ClubOfFight(std::int64_t firstFighter, std::int64_t secondFighter) const;
    // The other fighters of this club, who watch the fight.
    std::vector<AppearanceData> GetFightClubCrowd(std::int64_t firstFighter, std::int64_t secondFighter) const;

private:
    void CreateOrUpdateFightClub(const TournamentDTO& tournament);
    void AddOrUpdateFightClubBracket(const BracketPointer& bracket);
    void SetParticipants(const ListTournamentTeamsResponse& response);
    ParticipantPointer ParticipantIn(std::int64_t club, const TournamentBracketDTO* bracket = nullptr) const;
    void UpdateBracket(const FightClubBracketUpdateEvent& message);
    void OnTeamUpdated(const FightClubTeamUpdatedEvent& message);
    void OnTournamentLeft(const FightClubLeftEvent& message);
    void TryToStartFight(std::int64_t tournamentId);
    void MarkAsShouldRefresh();

    std::map<std::int64_t, ClubPointer> allClubs;
    std::map<std::int64_t, ParticipantPointer> allParticipants;       // by fighter id
    std::pair<std::int64_t, std::optional<std::int32_t>> latestFight; // that was opened: its bracket and date
    bool shouldRefreshParticipantsData = true;
    bool hasFightClubLoadedFullData = false;
    bool hasFightClubTriggeredWinOrEliminationEvent = false;
};

}

}
