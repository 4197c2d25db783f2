#pragma once

#include "base/engine/World.h"
#include "client/fights/views/FightAnimationController.h"

namespace tolvex {

// Replays the rounds on the server's clock. It decides nothing: all numbers come from the record.
class FightSimulationEngine : public Component {
public:
    Ref<FightAnimationController> fightController;

    Event<const FightMove&> OnMoveStarted;
    Event<const FightStep&> OnFightStepImpact;
    Event<> OnCritCallback;
    // Receives how the fight ended; empty while it continues.
    Event<std::optional<FightResultTypesEnum>> OnLastMoveOfRoundHasPlayed;
    Event<std::int32_t> OnClockStarted; // receives the round's length in seconds
    Event<> OnClockStopped;
    Event<> OnDisplayRoundOverMessage;

    void SetupRounds(const FightData& fight, std::int64_t clientFighter);
    void PlayRound(std::size_t round, std::int32_t seconds);
    // Stops at once, even during a round; sends no more events.
    void StopSimulation();
    // Jumps to the positions after the last strike.
    void StopFightFromSkip();
    // The winner celebrates; the loser is hidden after a decision or a skip. After a draw, both stand ready again.
    void SetPostFlashFighterPositions(bool skipped);
    // False after a draw. Against a team's boss, a decision isn't enough: the boss has to be knocked down.
    bool DoesWinnerCelebrate() const;
    bool IsDraw() const; // only for fights without a team's boss

    bool IsPlaying() const { return fightRoutine.IsRunning(); }
    // The current move, for the camera.
    const FightMove* CurrentMove() const { return IsPlaying() ? move : nullptr; }

    void Frame() override;

    DESCRIBED(FightSimulationEngine)

private:
    Routine PlayRoundRoutine(std::size_t round, std::int32_t seconds);
    Routine PlayMove(std::size_t round, std::size_t index, double begins);
    double TapOut(); // plays the loser giving up; returns how many seconds it takes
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
