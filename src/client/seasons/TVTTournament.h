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
    std::vector<MatchupPointer> Matchups; // in the order in which they were heard of

    // Nothing while there are none.
    std::optional<DateTime> MatchupsStart() const;
    std::optional<DateTime> GetLongestMatchupEndTime() const; // of those that go on
};

// The championship that ends a season: a round a stage, until one team is left.
class TVTTournament : public Trackable {
public:
    // From the first of these stages on, of which the last one is the final.
    TVTTournament(std::int32_t firstStage, std::int32_t stages);

    Event<std::optional<TournamentStage>> OnStageChanged;
    // The next moment worth waiting for, if there is one, and whether matches end then or begin.
    Event<std::optional<DateTime>, bool> OnMatchupPointUpdated;
    Event<const std::shared_ptr<TeamData>&> OnTournamentFinished; // once, with the champion

    const std::vector<TVTTournamentStage>& Stages() const { return stages; }
    void AddMatchup(const MatchupPointer& matchup);
    // Begins to follow the clock, or looks at it again.
    void UpdateTimers();
    void StopTimers();

    std::optional<TournamentStage> GetCurrentTournamentStage() const; // nothing before the first one
    MatchupPointer GetFinal() const;                                  // null before it was heard of
    std::shared_ptr<TeamData> GetChampionTeam() const;                // null before he is known
    std::pair<std::optional<DateTime>, bool> ClosestRelevantMatchupStartOrEnd() const;

private:
    const TVTTournamentStage* GetNextStage(bool includeOngoingStage, bool needsToHaveMatchups) const;
    void UpdateNextStageLoop();
    void UpdateClosestMatchupPoint();
    void PossiblyFinishTournament(const TVTMatchup& finalMatchup);

    std::vector<TVTTournamentStage> stages; // the first one first
    CountDownTimer nextStageTimer;
    CountDownTimer matchupPointUpdateTimer;
    bool isFinished = false;
};

}
