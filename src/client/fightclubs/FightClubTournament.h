#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/fighters/FighterInfo.h"
#include "client/foundation/CountDownTimer.h"
#include "client/tournaments/TournamentBracketsCache.h"

namespace tolvex {

// A club as the player follows it: its stages, his own fighter in it, and when the next fights begin.
class FightClubTournament : public Trackable {
public:
    // The brackets that are fought at the same time. Seeds count through all stages.
    struct Stage {
        OrderedMap<std::int64_t, BracketPointer> AllBrackets;
        std::int32_t SeedFrom = 1;
        std::int32_t Size = 0;
    };

    explicit FightClubTournament(std::int64_t tournamentId) : id(tournamentId) {}

    Event<const TournamentBracketDTO&> OnUserBracketUpdated; // of his fighter
    Event<std::int64_t> OnTimeToFightStage;                  // the fights of a stage begin
    Event<> OnFightClubActiveStageChange;
    Event<const TournamentBracketDTO&> OnBracketUpdated;

    void UpdateGeneralInfo(const TournamentDTO& info);
    // Before the club itself is known, they are ignored.
    void AddOrUpdateBracket(const BracketPointer& bracket);

    std::int64_t Id() const { return id; }
    const std::vector<Stage>& Stages() const { return stages; } // the first one first
    std::int16_t TotalStages() const { return static_cast<std::int16_t>(stages.size()); }
    std::int16_t CurrentStage() const { return currentStage; } // counted from 1
    TournamentState State() const { return state; }
    const std::optional<std::int64_t>& Winner() const { return winner; } // a manager
    const FighterPointer& UserFighter() const { return userFighter; }    // null without one
    bool HasLoadedBrackets = false;

    std::optional<std::int32_t> GetNextFightTime() const;
    bool IsUserEliminated() const;
    bool DidUserWin() const;
    // The furthest one with a fighter of his that nobody has won yet; null without one.
    BracketPointer GetHighestActiveUserBracket() const;
    // The final, when it has been won.
    BracketPointer GetWinner() const;
    std::size_t GetHighestInitializedStageIndex() const;
    std::int32_t SignedUpParticipants() const;

private:
    void UpdateCountdownTimer();

    std::int64_t id;
    std::vector<Stage> stages;
    std::int16_t currentStage = 0;
    std::int32_t changed = 0;
    TournamentState state = TournamentState::Recruitment;
    std::optional<std::int64_t> winner;
    FighterPointer userFighter;
    BracketPointer lastUserBracket;
    CountDownTimer stageFightCountdownTimer;
};

}
