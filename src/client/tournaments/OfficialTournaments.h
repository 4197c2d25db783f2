#pragma once

#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "client/gym/Gym.h"
#include "client/tournaments/TournamentBracketsCache.h"
#include "client/tournaments/TournamentMessages.h"
#include "shared/data/ItemIdCount.h"

#include <map>

namespace tolvex::TournamentController {

// The week of the official tournament: on Monday fighters are entered, then they fight once a day, on Sunday prizes are
// fetched. A day is a stage, and both are counted from 0.
class OfficialTournaments : public Trackable {
public:
    // One of the player's fighters, and his entry; null without one.
    using Entry = std::pair<FighterPointer, Record<TournamentTeamDTO>>;

    static OfficialTournaments& Instance();
    OfficialTournaments();

    // The week
    static constexpr std::int32_t MaxStagesAmount = 5; // with fights
    Event<std::int32_t> OnStageChanged;
    static std::int32_t GetCurrentOngoingStage();
    static bool IsTournamentsOpenToJoin() { return GetCurrentOngoingStage() == 0; }
    static bool IsTournamentRewardsClaimable();
    static DateTime GetTimeOfNextWeek();
    static DateTime GetTimeOfNextStage();
    static DateTime GetTimeOfNextFight();

    // What it takes, and what it brings
    static std::int32_t MinFightersLevelToJoin();
    static std::int32_t MaxTicketsAmount();
    static std::int32_t UserCurrentTicketsAmount();
    static ItemIdCounts GetStageRewards(std::int32_t fighterLevel, std::int32_t stageEliminated, bool isWinner);
    static std::int32_t GetStageSkillpointRewards(std::int32_t fighterLevel, std::int32_t stageEliminated,
                                                  bool isWinner);
    static ItemIdCounts GetTournamentWinRewards(std::int32_t fighterLevel) {
        return GetStageRewards(fighterLevel, MaxStagesAmount, true);
    }

    // Of the two one is called. The player is not told why he could not.
    void JoinTournament(std::int64_t fighterId, const Delegate<const TournamentDTO&>& onComplete,
                        const FailCallback& onFail);
    void ClaimReward(std::int64_t tournamentId, const Delegate<>& onSuccess, const FailCallback& onFail);

    // The entries of all his fighters. They are asked for when they may have changed, once for all who want them.
    void GetTournamentTeams(const Delegate<const std::vector<Entry>&, bool>& callback);
    // As far as they are known just now; null without one.
    Record<TournamentTeamDTO> GetTournamentTeamForFighter(std::int64_t fighterId) const;
    const Entry* GetTournamentTeamsData(std::int64_t tournamentId) const;
    bool IsFighterParticipatingOnTournament(std::int64_t fighterId) const;
    bool IsTournamentRunning(std::int64_t tournamentId) const;
    bool IsTournamentRewardAvailable() const;
    Event<const TournamentTeamDTO&> OnTeamUpdated;

    // The brackets of one tournament, all of them; null when they could not be had.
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
