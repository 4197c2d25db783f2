#pragma once

#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "client/gym/Gym.h"
#include "client/tournaments/TournamentBracketsCache.h"
#include "client/tournaments/TournamentMessages.h"
#include "shared/data/ItemIdCount.h"

#include <map>

namespace tolvex::TournamentController {

// The weekly official tournament: fighters join on Monday, fight once a day, and rewards are claimed on Sunday. Each
// day is a stage; both are counted from 0.
class OfficialTournaments : public Trackable {
public:
    // One of the player's fighters with their entry, or null.
    using Entry = std::pair<FighterPointer, Record<TournamentTeamDTO>>;

    static OfficialTournaments& Instance();
    OfficialTournaments();

    // Schedule
    static constexpr std::int32_t MaxStagesAmount = 5; // stages with fights
    Event<std::int32_t> OnStageChanged;
    static std::int32_t GetCurrentOngoingStage();
    static bool IsTournamentsOpenToJoin() { return GetCurrentOngoingStage() == 0; }
    static bool IsTournamentRewardsClaimable();
    static DateTime GetTimeOfNextWeek();
    static DateTime GetTimeOfNextStage();
    static DateTime GetTimeOfNextFight();

    // Requirements and rewards
    static std::int32_t MinFightersLevelToJoin();
    static std::int32_t MaxTicketsAmount();
    static std::int32_t UserCurrentTicketsAmount();
    static std::int32_t TicketsToJoin();
    static ItemIdCounts GetStageRewards(std::int32_t fighterLevel, std::int32_t stageEliminated, bool isWinner);
    static std::int32_t GetStageSkillpointRewards(std::int32_t fighterLevel, std::int32_t stageEliminated,
                                                  bool isWinner);
    static ItemIdCounts GetTournamentWinRewards(std::int32_t fighterLevel) {
        return GetStageRewards(fighterLevel, MaxStagesAmount, true);
    }

    // Calls one of the two callbacks. The error is not shown to the player.
    void JoinTournament(std::int64_t fighterId, const Delegate<const TournamentDTO&>& onComplete,
                        const FailCallback& onFail);
    void ClaimReward(std::int64_t tournamentId, const Delegate<>& onSuccess, const FailCallback& onFail);

    // The entries of all own fighters. Reloads them if they may have changed; callers share one request.
    void GetTournamentTeams(const Delegate<const std::vector<Entry>&, bool>& callback);
    // From the cache; null without an entry.
    Record<TournamentTeamDTO> GetTournamentTeamForFighter(std::int64_t fighterId) const;
    const Entry* GetTournamentTeamsData(std::int64_t tournamentId) const;
    bool IsFighterParticipatingOnTournament(std::int64_t fighterId) const;
    bool IsTournamentRunning(std::int64_t tournamentId) const;
    bool IsTournamentRewardAvailable() const;
    Event<const TournamentTeamDTO&> OnTeamUpdated;

    // All brackets of one tournament; null when loading failed.
    void GetBrackets(std::int64_t tournamentId, const Delegate<const TournamentBracketsCache*>& callback);
    Event<const TournamentBracketDTO&> OnBracketUpdated;

private:
    void ActivateTournamentDayTimer();
    void HandleTeams(const ListTournamentTeamsResponse& response);
    void AnswerTeams(bool success);
    void UpdateTournamentTeam(const FighterPointer& fighter, const Record<TournamentTeamDTO>& team);
    void UpdateBracket(const Record<TournamentBracketDTO>& bracket);
    void FollowOwnFighter(const TournamentBracketDTO& bracket);
    void MarkAsShouldRefreshCaches();

    std::vector<Entry> teams;
    bool areTeamsUpToDate = false;
    std::vector<Delegate<const std::vector<Entry>&, bool>> teamsListeners;
    std::map<std::int64_t, TournamentBracketsCache> brackets;
    std::map<std::int64_t, std::vector<Delegate<const TournamentBracketsCache*>>> bracketsListeners;
    CountDownTimer stagesCheckTimer;
};

}
