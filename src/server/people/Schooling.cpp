#include "server/people/Schooling.h"

#include "shared/data/Storage.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/AllTacticsEnum.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/CustomRecruitTacticsPresetsGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TacticGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

constexpr std::int32_t mostOfASkill = 1000;
constexpr std::uint8_t general = 1; // discipline of the tactics that apply everywhere

}

Schooling::Skills Schooling::FightSkills(std::int32_t points, std::uint8_t style, double bent) {
    const auto ids = SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>());
    const auto preset = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(style);
    std::int32_t presetSum = 0;
    if (preset)
        for (const auto& [skill, value] : preset->SkillIdValue)
            presetSum += value;

    Skills skills;
    std::int32_t left = points;
    for (const std::uint8_t skill : ids) {
        double share = 1.0 / static_cast<double>(ids.size());
        if (presetSum > 0) {
            const std::int32_t* const wished = preset->SkillIdValue.Find(skill);
            share = (1 - bent) * share + bent * (wished ? *wished : 0) / presetSum;
        }
        skills[skill] = std::min(mostOfASkill, static_cast<std::int32_t>(points * share));
        left -= skills[skill];
    }
    // Points left from rounding or above the limit of a skill go to skills with room.
    for (auto& [skill, value] : skills) {
        const std::int32_t more = std::min(left, mostOfASkill - value);
        value += more;
        left -= more;
    }
    return skills;
}

Schooling::Skills Schooling::SkillsAt(double level, std::uint8_t style, double bent) {
    Skills skills = FightSkills(PointsAt(level), style, bent);
    for (const std::uint8_t stat : SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()))
        skills[stat] = BaseStatAt(level);
    return skills;
}

std::int32_t Schooling::PointsAt(double level) {
    const auto done = static_cast<std::uint8_t>(std::max(level, 0.0));
    const std::int32_t from = FighterSkillHelper::GetMaxSkillPointsForLevel(done);
    const std::int32_t to = FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(done + 1));
    return to > from ? from + static_cast<std::int32_t>((level - done) * (to - from)) : from;
}

std::int32_t Schooling::BaseStatAt(double level) {
    constexpr double everybody = 10;
    const double points = std::max(everybody, 6 * level + 1.1 * level * level);
    return std::min(static_cast<std::int32_t>(points),
                    FighterSkillHelper::GetBaseStatCap(static_cast<std::uint8_t>(level + 1)));
}

Schooling::Plan Schooling::PlanOf(std::uint8_t style) {
    const auto preset = Storage::GetGrid<CustomRecruitTacticsPresetsGSI>()->First(
        &CustomRecruitTacticsPresetsGRSI::FightStyleId, style);
    Plan plan;
    for (const auto& [tactic, row] : Storage::GetGrid<TacticGSI>()->Values()) {
        const std::int32_t* const wished = preset ? preset->TacticsIdValues.Find(tactic) : nullptr;
        const bool isByStyle = preset && row->DisciplineId != general;
        plan[tactic] = isByStyle ? static_cast<std::uint8_t>(wished ? *wished : 0) : row->Default;
    }
    return plan;
}

Schooling::Plan Schooling::PlanFor(const Skills& skills) {
    using enum AllSkillsEnum;
    constexpr std::int32_t untrained = 5; // beginners win more if they also try what they haven't learned
    const auto pointsIn = [&](AllSkillsEnum skill) {
        const std::int32_t* const points = skills.Find(static_cast<std::uint8_t>(skill));
        return untrained + (points ? *points : 0);
    };
    const std::int32_t onFeet = std::max({pointsIn(Punches), pointsIn(LowKicks), pointsIn(HighKicks), pointsIn(Knees)});
    // All skills count, so that a grappler who learns a strike keeps the takedowns. Takedowns count most: without them,
    // the others are of little use.
    const double onGround =
        1.75 * pointsIn(Takedown) + (pointsIn(GroundGrapplingPositions) + pointsIn(Submissions)) / 2.0;
    const bool isGrappler = onGround > pointsIn(Punches) + pointsIn(LowKicks) + pointsIn(HighKicks) + pointsIn(Knees);
    const auto worthOf = [&](std::uint8_t id, const TacticGRSI& row) {
        using enum AllTacticsEnum;
        const auto tactic = static_cast<AllTacticsEnum>(id);
        const bool goesDown = tactic == StandingTakedown || tactic == ClinchTakedown;
        const bool getsUp = tactic == GetOffTheGround || tactic == GetOutOfClinch;
        // Going into the clinch helps the opponent as much. And after a loss, the trainer criticises plans that want to
        // be on the ground and on the feet.
        if (tactic == GoIntoClinch || (isGrappler ? getsUp : goesDown)) return 0.0;
        const double points = getsUp ? onFeet : pointsIn(static_cast<AllSkillsEnum>(row.AttackSkill));
        return points * points; // the best skills win the most
    };
    const auto tactics = Storage::GetGrid<TacticGSI>()->Values();
    OrderedMap<std::uint8_t, double> worthOfPlace, given;
    for (const auto& [tactic, row] : tactics)
        worthOfPlace[row->DisciplineId] += worthOf(tactic, *row);
    Plan plan = PlanOf(0);
    for (const auto& [tactic, row] : tactics) {
        if (row->DisciplineId == general) continue;
        // Rounding the sum instead of each share gives exactly all points of a place.
        double& sum = given[row->DisciplineId];
        const double before = std::round(sum);
        sum += TacticConstants::MaxSectionPoints * worthOf(tactic, *row) / worthOfPlace[row->DisciplineId];
        plan[tactic] = static_cast<std::uint8_t>(std::round(sum) - before);
    }
    return plan;
}

std::uint8_t Schooling::DrawStyle(RandomGenerator& random) {
    return static_cast<std::uint8_t>(random.Between(1, Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Count() + 1));
}

}
