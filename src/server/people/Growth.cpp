/*
 * Brings the rows of server-made fighters and managers from their last computed state to the
 * present. Career tells what the seed has reached at an age; the rows receive only the difference
 * for rating, trophies and fights, so results of real fights survive. GrownUntil marks how far a
 * row has been computed, with 0 for not at all. StandingOf translates skill points into a division
 * and a rating, and AddFights and AddMoves fill in the statistics.
 */
#include "server/people/Growth.h"

#include "base/core/Process.h"
#include "server/combat/FightRules.h"
#include "server/disciplines/Disciplines.h"
#include "server/foundation/DiceOf.h"
#include "server/people/Career.h"
#include "server/people/People.h"
#include "server/people/Schooling.h"
#include "server/player/Wardrobe.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/tables/FighterStatisticGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

// Runs only while the row has no Info. The gym's dice depend on the manager's number alone, so
// fighters of one gym get the same shorts; the others depend on the fighter.
void Invent(Fighter& fighter, const Career& career, const Career::Fighter& one) {
    RandomGenerator ofTheGym = DiceOf({fighter.Seed / Career::fightersAtMost});
    RandomGenerator random = DiceOf({one.seed});
    People::Wanted wanted{.weightClass = one.weightClass};
    // Each gym has its own colours, and half of its fighters are from the manager's country.
    wanted.shorts = Process::Get<Wardrobe>().Pick(ofTheGym, AssetEntryType::Pants, true);
    if (random.Below(2) == 0) wanted.nationality = career.Nationality();
    fighter.Info = People::Invent(random, wanted);
    fighter.IsRecruited = true;
    fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
    fighter.FighterBackgroundId = one.style;
    fighter.GamePlans["Default"] = Schooling::PlanOf(one.style);
}

// Fighters mostly use their best skills, with some personal preferences, and have to defend against everything.
void AddMoves(Fighter& fighter, std::int32_t from, std::int32_t to, double won) {
    constexpr double triesInAFight = 20;
    const auto& table = *Storage::GetGrid<FighterStatisticGSI>();
    // The dice start from the seed on each call and are rolled twice per row, even if nothing is
    // counted, so a fighter keeps the same preferences.
    RandomGenerator habits = DiceOf({fighter.Seed});
    for (const auto& [id, row] : table.Values()) {
        const std::int32_t* points = fighter.Skills.Find(row->SkillId);
        const double known = points ? static_cast<double>(*points) / std::max(fighter.SumSkills, 1) : 0;
        // A skill with 300 of 1,200 points gets a quarter of the 20 tries, before the personal
        // factor of 0.7 to 1.3. Defended moves share the tries evenly over the table instead.
        const double part = row->IsDefended ? 1.0 / static_cast<double>(table.Values().Size()) : known;
        const double tries = triesInAFight * part * (0.7 + 0.6 * habits.NextDouble());
        const double works = 0.15 + 0.4 * won + 0.25 * habits.NextDouble();
        // Subtracting rounded totals keeps small amounts from getting lost: at 0.4 tries per
        // fight, the third fight adds 1 - 0 = 1, while rounding each fight alone would always give
        // 0.
        const std::int32_t all = static_cast<std::int32_t>(to * tries) - static_cast<std::int32_t>(from * tries);
        const auto worked = static_cast<std::int32_t>(all * works);
        if (all > 0)
            fighter.CountMoves({.Failures = all - worked,
                                .SkillId = row->SkillId,
                                .SituationId = SituationIds::standing,
                                .Successes = worked,
                                .IsDefended = row->IsDefended});
    }
}

}

void Growth::Bring(Fighter& fighter, std::int32_t now) {
    // A seed of 0 means that there is no career to compute, so the row stays as it is.
    if (fighter.Seed == 0) return;
    const Career career(fighter.Seed / Career::fightersAtMost);
    const Career::Fighter& one = career.Fighters().at(static_cast<std::size_t>(fighter.Seed % Career::fightersAtMost));
    if (!fighter.Info) Invent(fighter, career, one);
    // Must be read before Teach changes the skill points.
    const Standing from = StandingOf(fighter.SumSkills);
    fighter.Teach(Schooling::SkillsAt(career.Level(now - fighter.Since, one), one.style, one.bent));
    const Standing to = StandingOf(fighter.SumSkills);
    const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
    // In the highest division, only championship fights bring points.
    if (fighter.Division != divisions->Highest()) fighter.Rating += to.rating - from.rating;
    // A higher division has a smaller number, so going from 9 to 7 means two steps up. The rating
    // above still goes by the old division.
    fighter.Division = divisions->StepsUp(fighter.Division, from.division - to.division);
    fighter.StaminaRecalculationDate = now;
    Disciplines::Equip(fighter);

    const double won = career.Luck(one);
    // A row that has never been computed gets the fights of its whole career, starting from 0.
    const std::int32_t before = fighter.GrownUntil == 0 ? 0 : career.Fights(fighter.GrownUntil - fighter.Since, one);
    AddFights(fighter, before, career.Fights(now - fighter.Since, one), won);
    // Comes last because the number of earlier fights depends on the old value. A second call for
    // the same time then adds no fights.
    fighter.GrownUntil = now;
}

void Growth::Bring(Manager& manager, const Career& career, std::int32_t now) {
    const double age = now - manager.Created;
    const bool isNew = manager.GrownUntil == 0;
    const double before = manager.GrownUntil - manager.Created;
    manager.Points = career.Prestige(age);
    // Real fights change the trophies only a little.
    const std::int32_t trophies = career.Trophies(age);
    // If the career goes from 1000 to 1100, a row with 950 gets 1050, which keeps its distance. A
    // row with 800 would get 900 and is lifted to 990, nine tenths of the career's value. A new
    // row has no earlier value to subtract.
    manager.Trophies = std::max(manager.Trophies + trophies - (isNew ? 0 : career.Trophies(before)), trophies / 10 * 9);
    manager.Gym = career.Gym(age);
    manager.GrownUntil = now;
}

void Growth::AddFights(Fighter& fighter, std::int32_t from, std::int32_t to, double won) {
    using enum FightResultStatisticTypesEnum;
    std::int32_t allWins = 0;
    const auto add = [&](FightResultStatisticTypesEnum kind, double part) {
        // As with the moves, totals are rounded before subtracting, so many short steps add up to
        // the same as one long step. This needs the same `won` each time.
        const auto count = static_cast<std::int32_t>(std::lround(to * part) - std::lround(from * part));
        if (count > 0) fighter.CountResult(kind, count);
        return count;
    };
    // The parts add up to 1. Wins are the sum of the rounded kinds, so the total always matches
    // them.
    for (const auto& [kind, part] : {std::pair(KO, 0.22), {TKO, 0.12}, {Submission, 0.16}, {Points, 0.5}})
        allWins += add(kind, won * part);
    if (allWins > 0) fighter.CountResult(Win, allWins);
    AddMoves(fighter, from, to, won);
    add(Lose, 1 - won);
}

// Takes the first division whose minimum is reached and places the rating between it and the one
// above. With minimums of 100 and 200 points and trophies of 300 and 500, 150 points give 400. The
// highest division has none above, so its rating is fixed.
Growth::Standing Growth::StandingOf(std::int32_t skillPoints) {
    // Divisions are sorted from the highest to the lowest.
    RowPointer<LeagueDivisionsGRSI> above;
    for (const auto& [division, row] : Storage::GetGrid<LeagueDivisionsGSI>()->Values()) {
        if (row->MinSkills <= skillPoints) {
            const double part =
                above ? static_cast<double>(skillPoints - row->MinSkills) / (above->MinSkills - row->MinSkills) : 0;
            return {division, std::floor(above ? std::lerp(row->Trophies, above->Trophies, part) : row->Trophies)};
        }
        above = row;
    }
    // Too few points for any division give division 0 and rating 0.
    return {};
}

}
