/*
 * Lets simulated fighters meet thousands of times and reports how style, training, approach and
 * bonuses move red's share of wins. FightAll sends one red corner against all styles in turn, and
 * WinsWith repeats this for a changed red of every style. The benchmarks of bonuses go through
 * Try, which subtracts the wins of unchanged fighters, so their counters are gains in percentage
 * points and not wins. One iteration is enough for each, because the number of fights decides how
 * exact the result is.
 */
#include "server/combat/Sparring.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/TalentV2EffectGSI.h"

#include <benchmark/benchmark.h>
#include <functional>

// These measure whether fights are fair, not whether they are fast. The counters are wins in percent; with 12,000
// fights the error is 0.5. Levels begin at 1, as in the game.
namespace tolvex::server {
namespace {

// For a chance of one half the standard error is the root of 0.25 / 12,000, about 0.46 percent. A
// quarter of the fights doubles it.
constexpr int many = 12'000;

// Red against opponents of all styles.
Tally FightAll(const Sparring& ring, const Corner& red, double level, int count = many) {
    std::vector<Corner> rivals;
    for (std::uint8_t style = 1; style <= Sparring::styles; ++style)
        rivals.push_back(ring.Make(level, style));
    return ring.Fight(
        [&](int i) { return FightSetup{.red = red, .blue = rivals[static_cast<std::size_t>(i) % rivals.size()]}; },
        count);
}

using Change = std::function<void(Corner&)>;

// Equal fighters of all styles, one of whom is changed: wins by red's style, from 1 on.
std::vector<double> WinsWith(const Sparring& ring, double level, const Change& change, int count = many) {
    // The 0 fills index 0, so a style is its own index. Mean can add it without harm, but has to
    // divide by the number of styles and not by the size.
    std::vector<double> wins{0};
    for (std::uint8_t style = 1; style <= Sparring::styles; ++style) {
        // Every style starts from a fresh corner, so changes don't pile up. The calls come in the
        // order of the styles, on which nextLevel in Training relies.
        Corner red = ring.Make(level, style);
        change(red);
        // The count is for all styles together: with six of them, 12,000 fights are 2,000 each.
        wins.push_back(FightAll(ring, red, level, count / Sparring::styles).Win());
    }
    return wins;
}

double Mean(const std::vector<double>& wins) {
    double sum = 0;
    for (const double win : wins)
        sum += win;
    return sum / Sparring::styles;
}

double LevelOf(const benchmark::State& state) {
    // The middle of a level: the argument 8 becomes 7.5.
    return static_cast<double>(state.range(0)) - 0.5;
}

void Endings(benchmark::State& state) {
    using enum FightResultTypesEnum;
    const Sparring ring;
    Tally tally;
    for (auto _ : state)
        for (std::uint8_t style = 1; style <= Sparring::styles; ++style)
            tally += FightAll(ring, ring.Make(LevelOf(state), style), LevelOf(state), many / Sparring::styles);
    state.counters["knockout"] = tally.Percent({KO, TKO});
    state.counters["submission"] = tally.Percent({Submission});
    state.counters["points"] = tally.Percent({Points});
    state.counters["inRound1"] = 100.0 * tally.endsInRound[1] / tally.fights;
    // Both sides have the same level and the same mix of styles, so this shows whether the red
    // corner itself brings an advantage.
    state.counters["red"] = tally.Win();
}

// A tenth more points for all fight skills, or as many for the base stats.
void Training(benchmark::State& state) {
    const Sparring ring;
    const double level = LevelOf(state);
    const double more = 0.1 * ring.PointsOf(ring.Make(level));
    const int cap = FighterSkillHelper::GetBaseStatCap(static_cast<std::uint8_t>(state.range(0)));
    const auto train = [&](std::initializer_list<std::uint8_t> stats) {
        return Mean(WinsWith(ring, level, [&](Corner& corner) {
            // The same total is shared out: 90 points are 30 for each of three stats or 90 for a
            // single one. Fractions are dropped, and what exceeds the cap is lost, so a stat close
            // to its cap gains less than the others.
            const int each = static_cast<int>(more / static_cast<double>(stats.size()));
            for (const std::uint8_t stat : stats)
                corner.skills[stat] = std::min(cap, corner.skills[stat] + each);
            // Comes after the skills have changed, so that the health is set for the new values.
            ring.SetHealth(corner);
        }));
    };
    for (auto _ : state) {
        state.counters["skills"] = Mean(WinsWith(ring, level, [&](Corner& corner) {
            for (const std::uint8_t skill : ring.rules->FightSkills())
                corner.skills[skill] = std::min(1000, corner.skills[skill] * 11 / 10);
            ring.SetHealth(corner);
        }));
        state.counters["baseStats"] = train({SkillIds::agility, SkillIds::condition, SkillIds::strength});
        state.counters["agility"] = train({SkillIds::agility});
        state.counters["condition"] = train({SkillIds::condition});
        state.counters["strength"] = train({SkillIds::strength});
        // A corner is replaced here, not changed, so its style has to be known. The lambda counts
        // along with WinsWith: its own copy of style starts at 0 and is 1 at the first call.
        state.counters["nextLevel"] = Mean(WinsWith(ring, level, [&, style = std::uint8_t{0}](Corner& corner) mutable {
            corner = ring.Make(level + 1, ++style);
        }));
    }
}

void Style(benchmark::State& state) {
    const Sparring ring;
    const auto names = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>();
    const auto own = static_cast<std::uint8_t>(state.range(1));
    double sum = 0;
    for (auto _ : state)
        for (std::uint8_t other = 1; other <= Sparring::styles; ++other) {
            // The own style is among the opponents, so the mean includes the fights between
            // equals.
            const FightSetup setup{.red = ring.Make(LevelOf(state), own), .blue = ring.Make(LevelOf(state), other)};
            const double win = ring.Fight([&](int) { return setup; }, many / 2).Win();
            // The number in front keeps the counters in the order of the styles, since they are
            // sorted by name.
            state.counters[std::to_string(other) + names->Get(other)->LocKey] = win;
            sum += win;
        }
    state.counters["mean"] = sum / Sparring::styles;
    state.SetLabel(names->Get(own)->LocKey);
}

// Each approach, for a fighter of one style against another.
void Approach(benchmark::State& state) {
    constexpr std::pair<std::uint8_t, const char*> approaches[] = {
        {TacticIds::aggressive, "aggressive"}, {18, "balanced"}, {TacticIds::defensive, "defensive"}};
    const Sparring ring;
    FightSetup setup{.red = ring.Make(7.5, static_cast<std::uint8_t>(state.range(0))),
                     .blue = ring.Make(7.5, static_cast<std::uint8_t>(state.range(1)))};
    for (auto _ : state)
        for (const auto& [approach, name] : approaches) {
            // The setup is used again for each approach, so the previous one must be switched off:
            // exactly one of the three is on. Blue keeps the plan it was made with.
            for (const auto& [other, _] : approaches)
                setup.red.plan[other] = other == approach;
            // 3,000 fights, so the standard error is about 0.9 percent here.
            state.counters[name] = ring.Fight([&](int) { return setup; }, many / 4).Win();
        }
}

// What a bonus brings at level 8: on average, and to the style that it suits best.
void Try(benchmark::State& state, const Sparring& ring, const std::string& name, const std::vector<Bonus>& bonuses) {
    // Computed once, by the first bonus that runs, and then shared by all. Its 48,000 fights are
    // twice those of a bonus, since an error here would shift every gain.
    static const std::vector<double> usual = WinsWith(ring, 7.5, [](Corner&) {}, 4 * many);
    std::vector<double> gains;
    for (auto _ : state) {
        // Replaces the corner's bonuses, so only the given ones count. A style that wins 53
        // percent with them and 50 without gains 3.
        gains = WinsWith(ring, 7.5, [&](Corner& corner) { corner.bonuses = bonuses; }, 2 * many);
        for (std::size_t style = 0; style < gains.size(); ++style)
            gains[style] -= usual[style];
    }
    const double mean = Mean(gains), best = *std::ranges::max_element(gains);
    state.counters["mean"] = mean;
    state.counters["best"] = best;
    state.SetLabel(name);
}

void Talent(benchmark::State& state) {
    const Sparring ring;
    const auto row = Storage::GetGrid<TalentV2EffectGSI>()->Get(static_cast<std::int32_t>(state.range(0)));
    Try(state, ring, row->LocKey, {Bonus(*row)});
}
void Card(benchmark::State& state) {
    const Sparring ring;
    const auto row = Storage::GetGrid<DisciplineEffectGSI>()->First([&](const DisciplineEffectGRSI& one) {
        return one.DisciplineId == state.range(0) && one.DisciplineLevel == state.range(1);
    });
    Try(state, ring, row->LocKey, {Bonus(*row)});
}
// Of a common card, or of a legendary one.
void CardStat(benchmark::State& state) {
    const Sparring ring;
    const auto row = Storage::GetGrid<DisciplineStatGSI>()->Get(static_cast<std::int32_t>(state.range(0)));
    const double least = state.range(1) ? row->LegendaryMin : row->CommonMin;
    const double most = state.range(1) ? row->LegendaryMax : row->CommonMax;
    // Takes the middle of the range: a stat between 2 and 4 is tried with 3.
    Try(state, ring, row->LocKey, {Bonus(*row, (least + most) / 2)});
}
void Ability(benchmark::State& state) {
    const Sparring ring;
    const auto row = Storage::GetGrid<FighterAbilityLevelsGSI>()->First([&](const FighterAbilityLevelsGRSI& one) {
        return one.AbilityId == state.range(0) && one.Level == state.range(1);
    });
    Try(state, ring, "", {Bonus(*row)});
}
void Division(benchmark::State& state) {
    const Sparring ring;
    const auto row = Storage::GetGrid<LeagueDivisionsGSI>()->Get(static_cast<std::int32_t>(state.range(0)));
    // A division can bring several bonuses, which are tried together.
    Try(state, ring, row->LocKey, Bonus::Of(*row));
}

void Once(benchmark::internal::Benchmark* one) {
    one->Iterations(1)->Unit(benchmark::kMillisecond);
}

BENCHMARK(Endings)->ArgName("level")->Arg(2)->Arg(5)->Arg(8)->Arg(12)->Arg(16)->Arg(20)->Apply(Once);
BENCHMARK(Training)->ArgName("level")->Arg(5)->Arg(8)->Arg(12)->Arg(16)->Apply(Once);
BENCHMARK(Style)
    ->ArgNames({"level", "style"})
    ->ArgsProduct({{2, 5, 8, 12, 16}, benchmark::CreateDenseRange(1, 6, 1)})
    ->Apply(Once);
// All 36 pairs, including a style against itself.
BENCHMARK(Approach)
    ->ArgNames({"style", "against"})
    ->ArgsProduct({benchmark::CreateDenseRange(1, 6, 1), benchmark::CreateDenseRange(1, 6, 1)})
    ->Apply(Once);
BENCHMARK(Talent)->DenseRange(1, 44)->Apply(Once);
BENCHMARK(Card)->ArgNames({"", "level"})->ArgsProduct({benchmark::CreateDenseRange(1, 20, 1), {1, 5}})->Apply(Once);
BENCHMARK(CardStat)
    ->ArgNames({"", "legendary"})
    ->ArgsProduct({benchmark::CreateDenseRange(1, 18, 1), {0, 1}})
    ->Apply(Once);
BENCHMARK(Ability)
    ->ArgNames({"", "level"})
    ->ArgsProduct({benchmark::CreateDenseRange(1, 6, 1), {1, 5, 10}})
    ->Apply(Once);
BENCHMARK(Division)->DenseRange(1, 9)->Apply(Once);

}
}
