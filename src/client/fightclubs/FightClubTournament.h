#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "client/fighters/FighterInfo.h"
#include "client/foundation/CountDownTimer.h"
#include "client/tournaments/TournamentBracketsCache.h"

namespace tolvex {

// The state of a club: its stages, the player's fighter, and the start of the next fights.
class FightClubTournament : public Trackable {
public:
    // Brackets that are fought at the same time. Seeds are numbered across all stages.
    struct Stage {
        OrderedMap<std::int64_t, BracketPointer> AllBrackets;
        std::int32_t SeedFrom = 1;
        std::int32_t Size = 0;
    };

    explicit FightClubTournament(std::int64_t tournamentId) : id(tournamentId) {}

    Event<std::int64_t> OnTimeToFightStage; // the fights of a stage begin
    Event<> OnFightClubActiveStageChange;
    Event<const TournamentBracketDTO&> OnBracketUpdated;

    void UpdateGeneralInfo(const TournamentDTO& info);
    // Ignored until the club itself is loaded.
    void AddOrUpdateBracket(const BracketPointer& bracket);

    std::int64_t Id() const { return id; }
    const std::vector<Stage>& Stages() const { return stages; } // first stage first
    std::int16_t TotalStages() const { return static_cast<std::int16_t>(stages.size()); }
    // Starts at 1. While the player's fighter is in the club, the stage of their next fight.
    std::int16_t CurrentStage() const;
    TournamentState State() const { return state; }
    const std::optional<std::int64_t>& Winner() const { return winner; } // id of the manager
    const FighterPointer& UserFighter() const { return userFighter; }    // null without one
    bool HasLoadedBrackets = false;

    std::optional<std::int32_t> GetNextFightTime() const;
    bool IsUserEliminated() const;
    bool DidUserWin() const;
    // The highest bracket of the player's fighter without a winner yet; null without one.
    BracketPointer GetHighestActiveUserBracket() const;
    // The final, once it has a winner.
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
