#include "server/combat/Chances.h"

#include <cmath>

namespace tolvex::server {

using enum ConfigTypes;

namespace {

constexpr double farAbove = 4;              // levels of lead at which its effect is halved
constexpr double readable = 0.6;            // how strongly repeating the same moves lowers a fighter's odds
constexpr double damageShare = 0.0275;      // of an equal opponent's health, for each second of average strikes
constexpr double damageShareLost = 0.00027; // with each level: experts know more heavy strikes
constexpr double energyShare = 4.5;         // energy cost of an average move
constexpr double endurance = 0.005;         // a lead of one level in condition lowers this cost by this share
constexpr double fromAbove = 1.15;          // a fighter on top hits harder
constexpr double criticalDamage = 1.9;
constexpr double damageWhenDazed = 1.4;

// The tactic effects that defend against one kind of strike.
struct Guard {
    TacticEffectGroup chance, damage;
};

Guard GuardAgainst(MoveGroup group) {
    using enum TacticEffectGroup;
    switch (group) {
    case MoveGroup::Elbows:
        return {chance_of_being_struck_by_elbows, incoming_damage_from_elbows};
    case MoveGroup::LowKicks:
        return {chance_of_being_struck_by_kicks, incoming_damage_from_kicks};
    case MoveGroup::HighKicks:
        return {chance_of_being_struck_by_advancedkicks, incoming_damage_from_advancedkicks};
    case MoveGroup::Knees:
        return {chance_of_being_struck_by_knees, incoming_damage_from_knees};
    default:
        return {chance_of_being_struck_by_strike, incoming_damage_from_strikes};
    }
}

// The effect of bonuses, condition and the opponent's game plan on the odds.
double Support(const Contender& me, const Contender& other, const FightMove& move) {
    const double condition = Chances::edge * (me.Level(SkillIds::condition) - other.Level(SkillIds::condition));
    const auto against = [&](FightEffect mine, FightEffect theirs) {
        return me.bonuses.Factor(mine) / other.bonuses.Factor(theirs);
    };
    switch (move.group) {
    case MoveGroup::Takedowns:
        return against(FightEffect::takedown_chance, FightEffect::takedown_defense) /
               other.Plan(TacticEffectGroup::takedown_defense) *
               std::exp(me.rules[condition_effect_on_takedown] * condition);
    case MoveGroup::Submission:
        return against(FightEffect::submission_chance, FightEffect::submission_defense) *
               other.Plan(TacticEffectGroup::chance_of_being_struck_by_submission) *
               std::exp(me.rules[condition_effect_on_submissions] * condition);
    case MoveGroup::Clinchwork:
        return against(FightEffect::clinch_control, FightEffect::clinch_control) *
               std::exp(me.rules[condition_effect_on_clinch] * condition);
    case MoveGroup::TakedownDefense: // getting up again
        return against(FightEffect::takedown_defense, FightEffect::ground_control);
    case MoveGroup::SubmissionDefenseAndEscape:
        if (me.IsHeld()) return against(FightEffect::submission_defense, FightEffect::submission_chance);
        [[fallthrough]];
    case MoveGroup::GroundGrappling:
        return against(FightEffect::ground_control, FightEffect::ground_control);
    default:
        return against(FightEffect::hit_chance, FightEffect::evasion) / other.Plan(TacticEffectGroup::evasion) *
               other.Plan(GuardAgainst(move.group).chance);
    }
}

}

double Chances::Lead(const Contender& me, const Contender& other, const FightMove& move) {
    double lead = me.Level(move.attackSkill) - other.Level(move.defenseSkill);
    const auto carries = [&](std::uint8_t skill, ConfigTypes percent) {
        return me.rules[percent] / 100 * (me.Level(skill) - other.Level(skill));
    };
    // A submission can decide a fight at once, so luck decides it more than skill. On the ground and in the clinch, the
    // skills for them also help all other moves a little.
    if (move.group == MoveGroup::Submission || me.IsHeld())
        lead /= 8;
    else if (me.place->group == SituationGroup::Ground)
        lead += carries(SkillIds::groundGrappling, ground_grappling_max_influence_percent);
    else if (me.place->group == SituationGroup::Clinch)
        lead += carries(SkillIds::clinchwork, clinch_max_influence_percent);
    // The first levels of a lead count most: a specialist is hard to beat, but not unbeatable.
    return lead / (1 + std::abs(lead) / farAbove);
}

MoveOutcomeEnum Chances::Try(const Contender& me, const Contender& other, const FightMove& move, Dice& dice) {
    if (move.group == MoveGroup::Generic) return MoveOutcomeEnum::Success;
    double odds = move.odds * std::exp(edge * Lead(me, other, move)) * Support(me, other, move) *
                  me.Plan(TacticEffectGroup::hit_chance) * me.form / other.form * me.Breath() / other.Breath();
    odds *= 1 - readable * std::max(0.0, me.habits[move.planOption] - 0.3);
    if (other.IsDazed()) odds *= 1.7;
    if (me.IsDazed()) odds *= 0.6;
    if (!dice.Wins(odds)) return dice.Happens(0.5) ? MoveOutcomeEnum::Miss : MoveOutcomeEnum::Block;

    const bool canHurt = move.IsStrike() || move.group == MoveGroup::Takedowns;
    const double chance = (move.critical + me.bonuses.Added(FightEffect::critical_chance)) * (other.IsDazed() ? 2 : 1);
    return canHurt && dice.Happens(chance) ? MoveOutcomeEnum::Crit : MoveOutcomeEnum::Success;
}

double Chances::Damage(const Contender& me, const Contender& other, const FightMove& move, bool isCritical,
                       Dice& dice) {
    // The skills that make a fighter's strikes heavier also help them to take strikes.
    const auto power = [](const Contender& fighter) {
        return (1 + fighter.rules[level_damage_modifier] * fighter.level) *
               (1 + fighter.rules[strength_damage_modifier] * fighter.Level(SkillIds::strength));
    };
    // Relative to the opponent's strength: otherwise strong fighters would always win in the first round.
    double damage = move.damage * me.rules[fight_damage_modifier] * (damageShare - damageShareLost * other.level) *
                    other.average.health / other.average.damage * power(me) / power(other) * me.Breath() *
                    dice.Between(0.7, 1.3) * me.bonuses.Factor(FightEffect::damage) *
                    other.bonuses.Factor(FightEffect::damage_taken) / other.Plan(TacticEffectGroup::damage_reduction);
    if (move.IsStrike()) damage *= other.Plan(GuardAgainst(move.group).damage);
    if (isCritical) damage *= criticalDamage * me.bonuses.Factor(FightEffect::critical_damage);
    if (other.IsDazed()) damage *= damageWhenDazed;
    if (me.place->IsOnTop()) damage *= fromAbove;
    return damage;
}

double Chances::Initiative(const Contender& fighter) {
    const FightRules& rules = fighter.rules;
    const double percent =
        100 * (fighter.Plan(TacticEffectGroup::initiative) * fighter.bonuses.Factor(FightEffect::initiative) - 1) +
        fighter.bonuses.Points(FightEffect::initiative) / 2;
    double points = rules[total_agility_influence] * fighter.Level(SkillIds::agility) + percent / 6 - fighter.penalty -
                    8 * (1 - fighter.Breath()) + fighter.place->initiative;
    if (fighter.IsDazed()) points -= rules[max_random_initiative_diff_between_fighters];
    return points;
}

double Chances::Cost(const Contender& me, const Contender& other, const FightMove& move) {
    // Costs more against an opponent in better condition.
    const double condition = other.Level(SkillIds::condition) - me.Level(SkillIds::condition);
    return energyShare * move.energy / me.average.energy * std::exp(endurance * condition);
}

}
