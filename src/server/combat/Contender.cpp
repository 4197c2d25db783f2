/*
 * Prepares a fighter's numbers before the first round and carries them through the bout.
 * Construction turns skills, plan and both corners' bonuses into levels, factors and limits;
 * StartRound then resets what lasts one round, and Recover applies the passing of seconds.
 * StartRound has to come before Recover, which reads the `place` it sets.
 */
#include "server/combat/Contender.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

using enum ConfigTypes;

namespace {

constexpr double energyPerSecond = 1.1;
constexpr double restUnderAnother = 0.3;  // factor for recovery below the opponent
constexpr double restBetweenRounds = 0.6; // of the lost energy
constexpr double shockSeconds = 5;

}

// Members initialize in the order the class declares them, so `level` must stay ahead of
// `average`.
Contender::Contender(const FightRules& rules, const Corner& corner, const Corner& opponent)
    : rules(rules),
      corner(corner),
      level(rules.FighterLevel(corner.skills)),
      average(rules.AveragesOf(level)),
      bonuses(corner.bonuses, opponent.bonuses),
      trust(rules.PlanOptions().size(), 1),
      habits(rules.PlanOptions().size()) {
    for (std::size_t skill = 0; skill < levels.size(); ++skill)
        levels[skill] = rules.SkillLevel(static_cast<std::uint8_t>(skill), corner.skills[skill]);
    for (std::size_t effect = 0; effect < planFactors.size(); ++effect)
        planFactors[effect] = rules.PlanFactor(corner.plan, static_cast<TacticEffectGroup>(effect));
    maxHealth = corner.maxHealth * bonuses.Factor(FightEffect::health) + bonuses.Points(FightEffect::health);
    // A corner health of 0 or less means full. Otherwise the share is kept: 50 of 100 with a
    // maximum raised to 120 starts at 60, and recovery can't pass that.
    health = healthMax = corner.health > 0 ? maxHealth * corner.health / corner.maxHealth : maxHealth;
    maxEnergy = corner.maxEnergy * bonuses.Factor(FightEffect::energy) + bonuses.Points(FightEffect::energy);
    energy = maxEnergy;
}

void Contender::StartRound(const FightClock& clock, double formOfTheDay) {
    bonuses.Hold(FightTrigger::FightStarted, clock.IsFirstRound());
    bonuses.Hold(FightTrigger::LaterRound, !clock.IsFirstRound());
    bonuses.Hold(FightTrigger::LastRound, clock.IsLastRound());
    bonuses.Hold(FightTrigger::RoundStarted);

    // Held only while the rest is computed, then released before the round begins.
    bonuses.Hold(FightTrigger::RoundEnded);
    const double rest =
        restBetweenRounds * bonuses.Factor(FightEffect::energy) * bonuses.Factor(FightEffect::energy_regeneration);
    energy += (maxEnergy - energy) * std::min(1.0, rest);
    bonuses.Hold(FightTrigger::RoundEnded, false);

    health = healthMax;
    // Later rounds take the geometric mean, which softens swings: 1.2 followed by 0.9 gives about
    // 1.04.
    form = clock.IsFirstRound() ? formOfTheDay : std::sqrt(form * formOfTheDay);
    place = &rules.Situation(SituationIds::standing);
    submission = points = 0;
    penalty = shock = dazed = intentLeft = settled = 0;
    wasHit = false;
    last = nullptr;
}

void Contender::Recover(double seconds) {
    // Fades to about 37% in five seconds, so only hits in quick succession add up to a daze.
    shock *= std::exp(-seconds / shockSeconds);
    dazed = std::max(0.0, dazed - seconds);
    intentLeft -= seconds;
    settled -= seconds;
    energy = std::min(maxEnergy, energy + seconds * energyPerSecond * (place->isSubmissive ? restUnderAnother : 1) *
                                              bonuses.Factor(FightEffect::energy_regeneration));

    // The setting is for the health of a beginner.
    double gain = rules[health_regeneration_per_second] * maxHealth / rules[fighters_health] *
                  Plan(TacticEffectGroup::hp_regeneration) *
                  (1 + rules[health_regeneration_strength_increase] * corner.skills[SkillIds::strength]) *
                  bonuses.Factor(FightEffect::health_regeneration);
    if (place->group == SituationGroup::Ground) gain *= rules[ground_hp_regen_penalty];
    if (isCut) gain = 0;
    // Added after the check for cuts, so it still counts for a cut fighter.
    gain += maxHealth * bonuses.PerSecond(FightEffect::health);
    // Damage over time can't knock a fighter out.
    health = std::clamp(health + seconds * gain, std::min(health, 1.0), healthMax);
}

}
