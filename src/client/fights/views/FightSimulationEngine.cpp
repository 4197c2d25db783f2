/*
 * Plays recorded rounds move by move in game time and reports what happens through events.
 * SetupRounds has to come first, as it stores the record and prepares the moves; PlayRound then
 * starts a routine that runs PlayMove for each step. That routine sets the current move, step and
 * time of impact, which Frame reads to slow the game around heavy strikes. StopSimulation ends the
 * routine and clears this shared state.
 */
#include "client/fights/views/FightSimulationEngine.h"

#include "base/core/Format.h"
#include "base/core/Log.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(FightSimulationEngine, Component) {
    FIELDS(fightController);
}

namespace {

constexpr double ready = 1.2;     // seconds before the first move
constexpr double afterBell = 1.1; // seconds that the fighters hold their positions
constexpr double lies = 3.2;      // seconds that a knocked out fighter is shown before the winner
constexpr int slowMotionPriority = 10;

// In game time. Uses deadlines, so that waits don't add up frame delays.
Wait UntilTime(double moment) {
    // A moment that has already passed gives a wait of zero, not a negative one.
    return Seconds(std::max(0.0, moment - World::Current().GetTime().Now()));
}

float Ease(double t) {
    const auto x = static_cast<float>(std::clamp(t, 0.0, 1.0));
    // Rises from 0 to 1 and is flat at both ends, so speed changes start and stop softly. The
    // middle, 0.5, stays 0.5.
    return x * x * (3 - 2 * x);
}

}

void FightSimulationEngine::SetupRounds(const FightData& fight, std::int64_t clientFighter) {
    // Only the address is kept, so the record must outlive the playback.
    fightData = &fight;
    clientFighterID = clientFighter;
    // Seeded with the fight's ID, so the same fight draws the same random numbers each time it is
    // set up.
    RandomGenerator random(static_cast<std::int32_t>(fight.ID));
    fightController->SetupRounds(fight, clientFighter, random);
}

void FightSimulationEngine::PlayRound(std::size_t round, std::int32_t seconds) {
    // The earlier routine has to end before the reset, or it could go on moving the fighters.
    StopSimulation();
    fightController->Reset();
    fightRoutine = StartRoutine(PlayRoundRoutine(round, seconds));
}

void FightSimulationEngine::StopSimulation() {
    fightRoutine.Stop();
    move = nullptr;
    step = nullptr;
    slowMotion.Release();
    // Must match the released hold: SlowDown compares with this value and changes nothing if they
    // are equal.
    slowedTo = 1;
}

void FightSimulationEngine::StopFightFromSkip() {
    StopSimulation();
    OnLastMoveOfRoundHasPlayed(std::nullopt);
    SetPostFlashFighterPositions(true);
}

Routine FightSimulationEngine::PlayRoundRoutine(std::size_t round, std::int32_t seconds) {
    const FightRounds& played = fightData->FightRounds.at(round);
    const bool isLast = round + 1 == fightData->FightRounds.size();
    // Each move begins at the sum of the durations before it. If this is called at 10 s and the
    // moves last 2 and 3 s, they begin at 11.2 and 13.2, and the round ends at 16.2.
    double begins = World::Current().GetTime().Now() + ready;
    co_await UntilTime(begins);
    Log::i(Format("Start Round - Storage time - {0}, DTO time - {1}", seconds, played.FightLengthSeconds),
           LogGroup::Fights);
    OnClockStarted(seconds);
    for (std::size_t index = 0; index < played.FightSteps.size(); ++index) {
        co_await PlayMove(round, index, begins);
        begins += played.FightSteps[index].MoveDuration;
    }
    // After the loop, move and step still point to the last move, which the code below uses. A
    // last round therefore needs at least one step.
    const bool fell = isLast && move->knocksOut;
    OnClockStopped();
    OnDisplayRoundOverMessage();
    double holds = afterBell;
    if (isLast && fightData->IsSubmissionWin()) holds = std::max(holds, TapOut());
    if (fell) {
        // begins is now the end of the last move, so this goes back to its start and adds the full
        // animation, which can outlast the recorded duration.
        co_await UntilTime(begins - step->MoveDuration + move->animationDuration); // the winner has got up
        if (fightController->Relax(move->aggressor == 0)) holds = lies;
    }
    co_await UntilTime(begins + holds);
    Log::i("End Round", LogGroup::Fights);
    move = nullptr;
    step = nullptr;
}

double FightSimulationEngine::TapOut() {
    // The last attacker isn't necessarily the winner, so the loser is derived from the fight's
    // result.
    const bool isWinners = fightData->fightDTO->IsFighterWinner(step->AttackerID()); // the last move
    const FightStepStats& loser = isWinners ? step->DefenderStats() : step->AttackerStats();
    return fightController->TapOut(loser.FighterID == clientFighterID, loser.SituationId);
}

Routine FightSimulationEngine::PlayMove(std::size_t round, std::size_t index, double begins) {
    step = &fightData->FightRounds[round].FightSteps[index];
    move = &fightController->GetMove(round, index);
    // Must be set without a wait after step, or SlowDown would measure the new strike against the
    // old impact.
    impactAt = begins + move->Impact();
    fightController->PerformMove(*move);
    OnMoveStarted(*move);
    co_await UntilTime(impactAt);
    Land(round, index);
    co_await UntilTime(begins + step->MoveDuration);
}

void FightSimulationEngine::Land(std::size_t round, std::size_t index) {
    // From now on the fighter's feet are no longer planted, and physics takes over once the hips
    // are low enough.
    if (move->knocksOut) fightController->Fighter(move->aggressor != 0).isOut = true;
    OnFightStepImpact(*step);
    if (index + 1 == fightData->FightRounds[round].FightSteps.size()) {
        std::optional<FightResultTypesEnum> result;
        // Only the fight's last step carries a result; a knockout takes precedence over the
        // recorded type.
        if (fightData->IsLastStep(round, index))
            result = fightData->WasKnockout() ? FightResultTypesEnum::KO : fightData->WinType;
        OnLastMoveOfRoundHasPlayed(result);
    }
    if (step->IsCrit()) OnCritCallback();
}

bool FightSimulationEngine::IsHeavy(const FightStep& landed) const {
    constexpr float share = 0.13F; // of the defender's health
    // Without a knockout or critical hit, damage must exceed the share: more than 26 at a maximum
    // health of 200.
    return move->knocksOut || landed.IsCrit() || landed.Damage > share * landed.DefenderStats().HealthMax;
}

void FightSimulationEngine::Frame() {
    SlowDown();
}

// Slows the game down just before a heavy strike lands, and restores the speed after the impact.
void FightSimulationEngine::SlowDown() {
    float wanted = 1;
    if (step && IsHeavy(*step)) {
        const double past = World::Current().GetTime().Now() - impactAt;
        const float slowest = move->knocksOut ? 0.25F : 0.4F;
        const double until = move->knocksOut ? 0.7 : 0.22;
        // One ramp slows the game before the impact, the other restores it. An ordinary heavy
        // strike has speed 1 until 0.16 s before impact, 0.7 at 0.12 s before, 0.4 from 0.08 s
        // before to 0.22 s after, and 1 again at 0.42 s.
        wanted = 1 - (1 - slowest) * Ease((past + 0.16) / 0.08) * (1 - Ease((past - until) / 0.2));
    }
    if (wanted == slowedTo) return;
    slowedTo = wanted;
    slowMotion.Release();
    if (wanted < 1) slowMotion = World::Current().GetTime().HoldScale(wanted, slowMotionPriority);
}

bool FightSimulationEngine::PlayerWon() const {
    return fightData->fightDTO->IsFighterWinner(clientFighterID);
}

bool FightSimulationEngine::DoesWinnerCelebrate() const {
    if (fightData->FightCategory == FightCategory::TeamChallenge) return PlayerWon() && !fightData->IsPointsWinOrDraw();
    return !IsDraw();
}

bool FightSimulationEngine::IsDraw() const {
    return fightData->WinType == FightResultTypesEnum::Draw && fightData->FightCategory != FightCategory::TeamChallenge;
}

void FightSimulationEngine::SetPostFlashFighterPositions(bool skipped) {
    if (IsDraw()) return fightController->Rest();
    // Only fights against a team's boss get here, since other draws have returned above.
    if (!DoesWinnerCelebrate()) return fightController->ToggleFighterVisibility({}, false);
    const bool won = PlayerWon();
    if (skipped || fightData->IsPointsWin()) fightController->ToggleFighterVisibility(!won, false);
    fightController->PlayWinAnimation(won, skipped || fightData->IsSubmissionWin());
}

}
