/*
 * Tracks the excitement with two values: events move the target at once, and Frame lets the
 * current value follow and reports its changes. Until Init has run, events and frames leave both
 * values alone. ProceedFightStep translates the steps of a fight into such events and into
 * reactions of the crowd.
 */
#include "client/fights/views/CrowdHype.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/World.h"
#include "client/fights/FightData.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(CrowdHype, Component) {
    FIELDS(startingHype, crowdHypeIncreaseRate, crowdHypeDecreaseRate, hypeReductionSpeedOverTime);
}

void CrowdHype::Init() {
    enableHype = true;
    ResetHype();
}

void CrowdHype::ResetHype() {
    SetTarget(startingHype);
    SetCurrent(startingHype);
    submissionOngoing = false;
}

void CrowdHype::SetTarget(float value) {
    targetHype = std::clamp(value, 0.F, 1.F);
}

void CrowdHype::SetCurrent(float value) {
    const float clamped = std::clamp(value, 0.F, 1.F);
    // Listeners hear about real changes only, not about each frame at rest.
    if (currentCrowdHype == clamped) return;
    currentCrowdHype = clamped;
    OnHypeChanged(clamped);
}

void CrowdHype::AddHype(CrowdHypeAmount amount) {
    if (enableHype) SetTarget(targetHype + static_cast<float>(amount) / 100);
}

void CrowdHype::RemoveHype(CrowdHypeAmount amount) {
    if (!enableHype) return;
    // Epic empties the target completely instead of taking 80%; Large turns 0.9 into 0.4.
    SetTarget(amount == CrowdHypeAmount::Epic ? 0 : targetHype - static_cast<float>(amount) / 100);
}

void CrowdHype::AddHypeByDamage(float damageFactor) {
    constexpr float least = 0.08F;
    constexpr float most = 0.3F;
    if (enableHype) SetTarget(targetHype + least + (most - least) * std::clamp(damageFactor, 0.F, 1.F));
}

void CrowdHype::ProceedFightStep(const FightStep& step) {
    const FightStepStats& attacker = step.AttackerStats();
    const FightStepStats& defender = step.DefenderStats();
    if (attacker.Submission || defender.Submission) {
        submissionOngoing = true;
        const bool succeeds = std::max(attacker.SubmissionLevel, defender.SubmissionLevel) >= 100;
        return AddHype(succeeds ? CrowdHypeAmount::Epic : CrowdHypeAmount::Medium);
    }
    // The first step without a submission after one with it costs half the scale, and clears the
    // flag so that this happens once.
    if (std::exchange(submissionOngoing, false)) {
        RemoveHype(CrowdHypeAmount::Large);
        if (CustomRandom::Random().Below(2) == 0) OnReaction(CrowdReaction::Disappointment);
    }
    // Returns early, so the final blow doesn't add hype for its damage or a crit as well.
    if (defender.Health <= 0) return AddHype(CrowdHypeAmount::Epic);
    // 20 damage against 100 health gives a factor of 0.3 and adds 0.146. The lower limit of 1
    // prevents a division by zero.
    if (attacker.Damage > 0) AddHypeByDamage((attacker.Damage + 10) / std::max(defender.HealthMax, 1.F));
    if (!step.IsCrit()) return;
    AddHype(CrowdHypeAmount::Medium);
    OnReaction(CrowdReaction::Excitement);
}

void CrowdHype::Frame() {
    if (!enableHype) return;
    const float seconds = World::Current().GetTime().Delta();
    SetTarget(targetHype - hypeReductionSpeedOverTime * seconds);
    // The limits keep the current value from overshooting. By default it falls faster than the
    // target, 0.1 against 0.05 per second, so it catches up, and both sink to 0 rather than to
    // startingHype.
    SetCurrent(currentCrowdHype < targetHype
                   ? std::min(targetHype, currentCrowdHype + crowdHypeIncreaseRate * seconds)
                   : std::max(targetHype, currentCrowdHype - crowdHypeDecreaseRate * seconds));
}

}
