/*
 * Turns the game tables into arrays that a fight can index by key, and converts between skill
 * points and levels. The constructor fills configs, skills, tactics, situations and moves, then
 * works out average values per level from them. Moves point at positions and the lists of possible
 * moves point at moves, all inside the same object, so the arrays must not be moved once filled.
 * FightRules::For keeps one finished object per set of cohorts; the queries that follow only read
 * it.
 */
#include "server/combat/FightRules.h"

#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/BaseStatCapsGSI.h"
#include "shared/tables/EffectTacticGSI.h"
#include "shared/tables/FighterLevelGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/MoveGroupGSI.h"
#include "shared/tables/SituationGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TacticGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace tolvex::server {

using enum ConfigTypes;

namespace {

struct RulesByCohorts {
    std::map<Cohorts, std::shared_ptr<const FightRules>> rules;
};

// Strikes to the body and knees to the thigh: no column contains the target.
constexpr std::uint8_t bodyBlows[] = {4, 7, 42, 43, 47, 52, 53, 56, 58, 61}, thighKnee = 57;

// The odds of a move of medium difficulty between equals.
double EaseOf(MoveGroup group) {
    // These are odds, not chances: 0.23 means 0.23 / 1.23, so about 19 in 100.
    switch (group) {
    case MoveGroup::Punches:
        return 0.23;
    case MoveGroup::Takedowns:
        return 0.23;
    case MoveGroup::LowKicks:
        return 0.26;
    case MoveGroup::HighKicks:
        return 0.32;
    case MoveGroup::Elbows:
        return 0.31;
    case MoveGroup::Knees:
    case MoveGroup::Submission:
        return 0.3;
    case MoveGroup::GroundGrappling:
        return 0.36;
    case MoveGroup::Clinchwork:
        return 0.5;
    default:
        return 0.6;
    }
}

}

// Finds the step that contains the sum and interpolates within it. With points 0, 100, 300 a sum
// of 200 gives 1 + 100 / 200 = 1.5. Past the end the last step is extended, so 500 gives 3. The
// points must ascend, and the clamp needs at least two of them.
double FightRules::Ladder::LevelOf(double sum) const {
    const auto above = static_cast<std::size_t>(std::ranges::upper_bound(points, sum) - points.begin());
    const std::size_t step = std::clamp<std::size_t>(above, 1, points.size() - 1);
    return static_cast<double>(step - 1) + (sum - points[step - 1]) / (points[step] - points[step - 1]);
}

// The inverse of LevelOf: with the same points, level 1.5 gives 100 + 0.5 * 200 = 200. The level
// must not be negative because it is cast to an unsigned index.
double FightRules::Ladder::PointsOf(double level) const {
    const std::size_t step = std::min(static_cast<std::size_t>(level) + 1, points.size() - 1);
    return points[step - 1] + (level - static_cast<double>(step - 1)) * (points[step] - points[step - 1]);
}

// The configs come first because ReadSituations looks some of them up through operator[]. The
// averages come last because they need the ladders and the finished moves.
FightRules::FightRules(const Cohorts& cohorts) {
    for (const ConfigTypes key : Enumeration::Values<ConfigTypes>()) {
        const auto place = static_cast<std::size_t>(key);
        if (place >= configs.size()) configs.resize(place + 1);
        configs[place] = ConfigHelper::Get(key, cohorts);
    }
    for (const auto& [key, row] : Storage::GetGrid<WeightClassGSI>()->Values())
        speeds[key] = row->SpeedModifier;
    ReadSkills(cohorts);
    ReadTactics();
    ReadSituations();
    ReadMoves();
    CalculateAllAverages();
}

// Builds the rules at the first request for these cohorts and stores them in place through the
// reference; later requests get the same object.
std::shared_ptr<const FightRules> FightRules::For(const Cohorts& cohorts) {
    auto& made = Storage::Implementation()->Derived<RulesByCohorts>().rules[cohorts];
    if (!made) made = std::make_shared<const FightRules>(cohorts);
    return made;
}

void FightRules::ReadSkills(const Cohorts& cohorts) {
    const auto skills = Storage::GetGrid<SkillGSI>();
    fightSkills = SkillGSIExt::FightSkills(*skills);
    for (const std::uint8_t skill : SkillGSIExt::BaseSkills(*skills))
        isBaseSkill[skill] = true;
    // The ladder already holds a 0 for level 0, so the first row read here is level 1.
    for (const auto& [key, row] : Storage::GetGrid<FighterLevelGSI>()->Values())
        skillLadder.points.push_back(row->SkillPoints);
    for (const auto& [key, row] : Storage::GetGrid<BaseStatCapsGSI>(cohorts)->Values())
        baseLadder.points.push_back(row->Points);
}

void FightRules::ReadTactics() {
    constexpr SituationGroup places[] = {
        {}, {}, SituationGroup::Standing, SituationGroup::Clinch, SituationGroup::Ground}; // by the tactic's page
    for (const auto& [key, row] : Storage::GetGrid<TacticGSI>()->Values()) {
        defaultPlan[key] = row->Default;
        tacticPlaces[key] = row->DisciplineId < std::size(places) ? places[row->DisciplineId] : SituationGroup{};
    }
    // Regrouped by effect, so that PlanFactor visits only the tactics that matter. Effect keys
    // must be below 32, the size of influences.
    for (const auto& [effect, row] : Storage::GetGrid<EffectTacticGSI>()->Values())
        for (const auto& [tactic, percent] : row->TacticIdValue)
            influences[static_cast<std::size_t>(effect)].push_back({tactic, static_cast<double>(percent)});
}

void FightRules::ReadSituations() {
    for (const auto& [key, row] : Storage::GetGrid<SituationGSI>()->Values()) {
        FightSituation& situation = situations[key];
        situation.id = key;
        situation.group = row->SituationGroup();
        situation.isSubmissive = row->Submissive;
        // The two named positions have their own values, so they are tested before the general
        // case. IsOnTop needs the group and isSubmissive set above. The remaining positions keep
        // 0.
        if (key == SituationIds::fullGuard)
            situation.initiative = (*this)[initiative_increase_for_fullguard];
        else if (key == SituationIds::sideMount)
            situation.initiative = (*this)[initiative_increase_for_sidemount];
        else if (situation.IsOnTop() && key != SituationIds::insideGuard)
            situation.initiative = (*this)[initiative_increase_for_topmount];
    }
}

void FightRules::ReadMoves() {
    const auto groups = Storage::GetGrid<MoveGroupGSI>();
    const auto place = [&](std::uint8_t id) { return id == SituationIds::unchanged ? nullptr : &situations[id]; };
    for (const auto& [key, row] : Storage::GetGrid<MoveGSI>()->Values()) {
        const auto group = groups->Get(row->MoveGroupId);
        FightMove& move = moves[key];
        move.id = key;
        move.group = static_cast<MoveGroup>(row->MoveGroupId);
        move.planOption = PlanOptionOf(row->TacticFactors.Empty() ? 0 : row->TacticFactors.PairAt(0).first, move.group);
        move.attackSkill = row->AttackSkillId;
        move.defenseSkill = row->DefenseSkillId;
        move.requirement = row->SkillRequirement;
        move.difficulty = row->Difficulty;
        // A difficulty of 0.5 leaves the group's odds as they are. At 0.25 they are tripled: a
        // punch gets 0.69, a chance of about 41 in 100. The difficulty must be above 0.
        move.odds = (1 - move.difficulty) / move.difficulty * EaseOf(move.group);
        move.damage = row->BasicDamage;
        move.critical = row->BasicCriticalPotential;
        move.comboChance = row->ComboFactor / 100.0;
        move.canBeCombo = row->CanBeComboMove;
        move.energy = row->EnergyCost;
        move.points = row->Points;
        move.submission = row->SubmissionValue;
        move.penalty = row->MoveMissInitiativePenalty + (group ? group->FailedMoveInitiativePenalty : 0);
        move.hitsTheBody = std::ranges::count(bodyBlows, key) > 0;
        move.hitsTheLegs = move.group == MoveGroup::LowKicks || key == thighKnee;
        move.success = {row->MoveDuration, place(row->SituationChangeSuccessAttackerId),
                        place(row->SituationChangeSuccessDefenderId)};
        move.miss = {row->MoveMissDuration, place(row->SituationChangeMissAttackerId),
                     place(row->SituationChangeMissDefenderId)};
        move.block = {row->MoveBlockDuration, place(row->SituationChangeBlockAttackerId),
                      place(row->SituationChangeBlockDefenderId)};
    }

    const auto rows = Storage::GetGrid<SituationGSI>()->Values();
    // Situation keys serve directly as indexes, so they must not exceed the number of rows.
    const std::size_t count = rows.Size() + 1;
    movesBetween.assign(count, std::vector<std::vector<const FightMove*>>(count));
    for (const auto& [mover, row] : rows) {
        const auto& own = row->SituationsAllowedMoveIds;
        // all_of is true for an empty list, so a position without moves has to be excluded first.
        // The groups are known because the loop above has filled the moves.
        situations[mover].isHold = !own.empty() && std::ranges::all_of(own, [&](std::uint8_t id) {
            return moves[id].group == MoveGroup::Submission;
        });
        for (const auto& [other, otherRow] : rows)
            for (const std::uint8_t id : own)
                if (std::ranges::count(otherRow->TargetsAllowedMoveIds, id))
                    movesBetween[mover][other].push_back(&moves[id]);
    }
}

// Returns the index of an option and adds it if it is new. Moves with the same tactic share an
// option whatever their group; without a tactic, the group decides. Options are only appended, so
// indexes stored earlier stay right.
std::size_t FightRules::PlanOptionOf(std::uint8_t tactic, MoveGroup group) {
    const auto isSame = [&](const PlanOption& option) {
        return option.tactic == tactic && (tactic || option.group == group);
    };
    const auto known = std::ranges::find_if(planOptions, isSame);
    // Taken before push_back, which may invalidate the iterator. For a new option this is the old
    // size and so its index.
    const auto place = static_cast<std::size_t>(known - planOptions.begin());
    if (known == planOptions.end()) planOptions.push_back({tactic, group});
    return place;
}

void FightRules::CalculateAllAverages() {
    for (std::size_t level = 0; level < skillLadder.points.size(); ++level)
        averages.push_back(CalculateAverages(static_cast<int>(level)));
}

// Looks at the moves that a fighter with evenly spread points could use. Every level, 0 included,
// needs at least one such move, one with a submission value and one strike that does damage, or a
// divisor below is zero.
FightRules::Averages FightRules::CalculateAverages(int level) const {
    const double skill = skillLadder.PointsOf(level) / static_cast<double>(fightSkills.size());
    Averages average;
    double known = 0, holds = 0, time = 0, hits = 0, squares = 0;
    for (const FightMove& move : moves) {
        if (!move.id || move.requirement > skill || move.group == MoveGroup::Generic) continue;
        average.energy += move.energy;
        ++known;
        average.submission += move.submission;
        holds += move.submission > 0;
        if (!move.IsStrike()) continue;
        // Turns odds into a chance, which weights the sums. Strikes of damage 1 and 3 that land
        // half the time give a damage of 2, squares of 5 and hits of 1, so the factor below is 5 *
        // 1 / 4 = 1.25. Two strikes of damage 2 also give 2, but a factor of 1.
        const double lands = move.odds / (1 + move.odds);
        average.damage += move.damage * lands;
        squares += move.damage * move.damage * lands;
        hits += lands;
        time += move.success.duration;
    }
    average.energy /= known;
    average.submission /= holds;
    // A few heavy strikes end more fights than many light ones with the same total.
    average.damage *= squares * hits / (average.damage * average.damage) / time;
    // Fighters usually have half of the condition that their level allows.
    average.health = GameBalanceHandler::GetFighterMaxHealth(level, static_cast<int>(baseLadder.PointsOf(level) / 2));
    return average;
}

FightRules::Averages FightRules::AveragesOf(double level) const {
    // Levels outside the table get the values at its ends. The lower entry stops one short of the
    // last so that the next one exists: with three entries, level 2 uses entries 1 and 2 with part
    // 1.
    const double within = std::clamp(level, 0.0, static_cast<double>(averages.size() - 1));
    const auto below = std::min(static_cast<std::size_t>(within), averages.size() - 2);
    const double part = within - static_cast<double>(below);
    const Averages &low = averages[below], &high = averages[below + 1];
    return {.health = std::lerp(low.health, high.health, part),
            .damage = std::lerp(low.damage, high.damage, part),
            .energy = std::lerp(low.energy, high.energy, part),
            .submission = std::lerp(low.submission, high.submission, part)};
}

// skillLadder counts the sum of all fight skills, so a single value is multiplied by their number:
// with 10 skills, 50 points are looked up as 500. baseLadder takes single values.
double FightRules::SkillLevel(std::uint8_t skill, double points) const {
    return isBaseSkill[skill] ? baseLadder.LevelOf(points)
                              : skillLadder.LevelOf(points * static_cast<double>(fightSkills.size()));
}

double FightRules::FighterLevel(const SkillPoints& skills) const {
    double sum = 0;
    for (const std::uint8_t skill : fightSkills)
        sum += skills[skill];
    return skillLadder.LevelOf(sum);
}

// Percentages are added, not multiplied. An attack tactic with 20 percent and a share of 5
// contributes 20 * 5 * 0.1 = 10, which alone gives a factor of 1.1. Negative influences can't push
// the factor below 0.2.
double FightRules::PlanFactor(const GamePlan& plan, TacticEffectGroup effect) const {
    double percent = 0;
    for (const Influence& influence : influences[static_cast<std::size_t>(effect)]) {
        // Attack tactics have shares from 0 to 10, all others are on or off.
        const double share = tacticPlaces[influence.tactic] == SituationGroup{} ? 1 : 0.1;
        percent += influence.percent * plan[influence.tactic] * share;
    }
    return std::max(0.2, 1 + percent / 100);
}

}
