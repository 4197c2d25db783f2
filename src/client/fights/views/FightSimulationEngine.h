#pragma once

#include "base/engine/World.h"
#include "client/fights/views/FightAnimationController.h"

namespace tolvex {

// Replays one round after another on the server's clock. It decides nothing: every number comes from the record.
class FightSimulationEngine : public Component {
public:
    Ref<FightAnimationController> fightController;

    Event<const FightMove&> OnMoveStarted;
    Event<const FightStep&> OnFightStepImpact;
    Event<> OnCritCallback;
    // How the fight has ended; nothing while it goes on.
    Event<std::optional<FightResultTypesEnum>> OnLastMoveOfRoundHasPlayed;
    Event<std::int32_t> OnClockStarted; // with the round's length in seconds
    Event<> OnClockStopped;
    Event<> OnDisplayRoundOverMessage;

    void SetupRounds(const FightData& fight, std::int64_t clientFighter);
    void PlayRound(std::size_t round, std::int32_t seconds);
    // In the middle of a round, too: nothing of it is heard or shown any more.
    void StopSimulation();
    // To where the last blow leaves them.
    void StopFightFromSkip();
    // Who has won celebrates; the other one is gone after a decision or a skip. Two who drew stand ready again.
    void SetPostFlashFighterPositions(bool skipped);
    // After a draw nobody does. Against a team's boss it takes more than a decision: he has to fall.
    bool DoesWinnerCelebrate() const;
    bool IsDraw() const; // of two who fight for themselves

    bool IsPlaying() const { return fightRoutine.IsRunning(); }
    // What the two do now, for those who film it.
    const FightMove* CurrentMove() const { return IsPlaying() ? move : nullptr; }

    void Frame() override;

    DESCRIBED(FightSimulationEngine)

private:
    Routine PlayRoundRoutine(std::size_t round, std::int32_t seconds);
    Routine PlayMove(std::size_t round, std::size_t index, double begins);
    void Land(std::size_t round, std::size_t index);
    void SlowDown();
    bool IsHeavy(const FightStep& step) const;
    bool PlayerWon() const;

    RoutineHandle fightRoutine;
    const FightData* fightData = nullptr;
    std::int64_t clientFighterID = 0;
    const FightMove* move = nullptr;
    const FightStep* step = nullptr;
    double impactAt = 0; // game time
    Time::ScaleHold slowMotion;
    float slowedTo = 1;
};

}
