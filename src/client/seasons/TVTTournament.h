#pragma once

#include "client/seasons/TVTMatchup.h"
#include "shared/enums/TournamentStage.h"

namespace tolvex {

// One round of the championship.
class TVTTournamentStage {
public:
    TVTTournamentStage(DateTime start, DateTime end, tolvex::TournamentStage round)
        : StageStart(start), StageEnd(end), TournamentStage(round) {}

    DateTime StageStart;
    DateTime StageEnd;
    tolvex::TournamentStage TournamentStage;
    std::vector<MatchupPointer> Matchups; // in the order in which they were received

    // nullopt without matches.
    std::optional<DateTime> MatchupsStart() const;
    std::optional<DateTime> GetLongestMatchupEndTime() const; // of the running matches
};

// The championship that ends a season: one round per stage, until one team is left.
class TVTTournament : public Trackable {
public:
    // Starts with `firstStage`; the last stage is the final.
    TVTTournament(std::int32_t firstStage, std::int32_t stages);

    Event<std::optional<TournamentStage>> OnStageChanged;
    // The next start or end of matches, if there is one; true for an end.
    Event<std::optional<DateTime>, bool> OnMatchupPointUpdated;
    Event<const std::shared_ptr<TeamData>&> OnTournamentFinished; // once, with the champion

    const std::vector<TVTTournamentStage>& Stages() const { return stages; }
    void AddMatchup(const MatchupPointer& matchup);
    // Starts the timers or updates them.
    void UpdateTimers();
    void StopTimers();

    std::optional<TournamentStage> GetCurrentTournamentStage() const; // nullopt before the first stage
    MatchupPointer GetFinal() const;                                  // null until it was received
    std::shared_ptr<TeamData> GetChampionTeam() const;                // null until there is a champion
    std::pair<std::optional<DateTime>, bool> ClosestRelevantMatchupStartOrEnd() const;

private:
    struct StageFilter {
        bool includeOngoingStage = false;
        bool needsToHaveMatchups = false;
    };
    const TVTTournamentStage* GetNextStage(StageFilter filter) const;
    void UpdateNextStageLoop();
    void UpdateClosestMatchupPoint();
    void PossiblyFinishTournament(const TVTMatchup& finalMatchup);

    std::vector<TVTTournamentStage> stages; // in order of time
    CountDownTimer nextStageTimer;
    CountDownTimer matchupPointUpdateTimer;
    bool isFinished = false;
};

}
