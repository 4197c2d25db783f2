/*
 * Tracks which bonuses of a fighter are active and adds up their values. Triggers start the
 * matching bonuses, NextMove sets the time and counts the moves down, and queries such as Factor
 * sum what ValueOf gives at that moment. NextMove has to come before the triggers of a move, or it
 * would count them down at once.
 */
#include "server/combat/RunningBonuses.h"

#include <algorithm>

namespace tolvex::server {

RunningBonuses::RunningBonuses(std::span<const Bonus> own, std::span<const Bonus> opponents) {
    for (const Bonus& bonus : own)
        if (!bonus.IsForOpponent()) bonuses.push_back({.bonus = bonus});
    for (const Bonus& bonus : opponents)
        if (bonus.IsForOpponent()) bonuses.push_back({.bonus = bonus, .isSuffered = true});
    Hold(FightTrigger::Always);
    Hold(FightTrigger::HealthLost);
    Hold(FightTrigger::FightStarted);
}

// Only a change has an effect, so a call at every move neither restarts nor stacks a bonus.
// Suffered bonuses ignore states.
void RunningBonuses::Hold(FightTrigger state, bool isOn) {
    for (Running& one : bonuses) {
        if (one.bonus.trigger != state || one.isSuffered || one.isHeld == isOn) continue;
        one.isHeld = isOn;
        one.movesLeft = 0;
        if (isOn) Start(one);
    }
}

void RunningBonuses::Tell(FightTrigger trigger, bool isSuffered) {
    for (Running& one : bonuses)
        if (one.bonus.trigger == trigger && one.isSuffered == isSuffered) Start(one);
}

// A start within the duration adds a stack and renews the time for all: with 10 seconds and 3
// stacks, starts at 0, 4, 8 and 12 leave 3 stacks until 22.
void RunningBonuses::Start(Running& one) const {
    one.movesLeft = 2;
    one.count = now < one.until ? std::min(one.count + 1, one.bonus.stacks) : 1;
    one.until = now + one.bonus.duration;
}

void RunningBonuses::NextMove(double time, double healthLost) {
    now = time;
    tenthsLost = static_cast<int>(10 * healthLost);
    for (Running& one : bonuses)
        --one.movesLeft;
}

double RunningBonuses::ValueOf(const Running& one) const {
    const Bonus& bonus = one.bonus;
    if (bonus.duration > 0) return now < one.until ? bonus.value * one.count : 0;
    if (!one.isHeld && one.movesLeft <= 0) return 0;
    // Here stacks caps the tenths: with a value of 0.02 and a cap of 5, 45 percent lost health
    // gives 4 * 0.02 = 0.08.
    const bool isProportional = bonus.calculation == FightEngineEffectCalculation::Proportional;
    return bonus.value * (isProportional ? std::min(tenthsLost, bonus.stacks) : 1);
}

double RunningBonuses::Sum(FightEffect effect, FightEngineEffectType type) const {
    double sum = 0;
    for (const Running& one : bonuses)
        if (one.bonus.effect == effect && one.bonus.type == type) sum += ValueOf(one);
    return sum;
}

double RunningBonuses::Factor(FightEffect effect) const {
    return std::max(0.1, 1 + Sum(effect, FightEngineEffectType::Relative));
}

double RunningBonuses::Points(FightEffect effect) const {
    return Sum(effect, FightEngineEffectType::Absolute);
}

double RunningBonuses::PerSecond(FightEffect effect) const {
    double sum = 0;
    for (const Running& one : bonuses)
        if (one.bonus.effect == effect && one.bonus.duration > 0) sum += ValueOf(one) / one.bonus.duration;
    return sum;
}

// Counts the full value whether or not the bonus is active now.
double RunningBonuses::Only(FightTrigger trigger, FightEffect effect) const {
    double sum = 0;
    for (const Running& one : bonuses)
        if (one.bonus.trigger == trigger && one.bonus.effect == effect) sum += one.bonus.value;
    return sum;
}

}
