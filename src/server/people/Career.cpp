/*
 * Turns a seed into a manager: the constructor draws the rhythm of play, the team and the
 * fighters, and the other methods compute names or the state at a given age. Played is the basis
 * of progress: Level and Prestige follow from it, Tier from Prestige and Gym from Tier, and
 * Trophies adds up their results. The object does not change after construction, so the same seed,
 * age and tables give the same answers. Adding or reordering random draws changes managers that
 * already exist.
 */
#include "server/people/Career.h"

#include "base/core/Seconds.h"
#include "server/foundation/DiceOf.h"
#include "server/people/Growth.h"
#include "server/people/People.h"
#include "server/people/Schooling.h"
#include "shared/data/Storage.h"
#include "shared/enums/ManagerScoreFactors.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/AvatarsGSI.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/GymNameGeneratorGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/ManagerScoreFactorsGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

namespace tolvex::server {

namespace {

// Random values for a manager; each kind has its own seed.
enum Draw : std::int64_t { OfLife, OfNames, OfFighters, OfForm, OfGym, OfVisits };

// The days of play needed for each gym tier, see docs/game-data.md.
constexpr std::array<double, 8> daysOfTiers{0, 1.5, 4, 7, 14, 24, 42, 66};

constexpr int pillarsOfATeam = 4; // each one covers two of the eight weight classes

// Spreads the values evenly by ratio, so small ones are more frequent: from 8 to 110, half of the
// draws are below 30. Both limits must be above 0.
double Uneven(RandomGenerator& random, double from, double to) {
    return from * std::pow(to / from, random.NextDouble());
}

double Even(RandomGenerator& random, double from, double to) {
    return from + random.NextDouble() * (to - from);
}

// The ids from 1 to the number of classes, each exactly once, in random order.
std::vector<std::uint8_t> ShuffledClasses(RandomGenerator& random) {
    std::vector<std::uint8_t> classes(static_cast<std::size_t>(Storage::GetGrid<WeightClassGSI>()->Count()));
    std::iota(classes.begin(), classes.end(), std::uint8_t{1});
    for (std::size_t i = classes.size(); i > 1; --i)
        std::swap(classes[i - 1], classes[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(i)))]);
    return classes;
}

}

Career::Career(std::int64_t seed) : seed(seed) {
    // Seeds count from 1 and go round the teams: seeds 1 to 64 have place 0, and seed 65 is again
    // number 1, with place 1. Team 1 has 7 + 1 % 3 = 8 members, so seed 513, with place 8, stays
    // without a team.
    const std::int64_t place = (seed - 1) / teams;
    const bool isPillar = place < pillarsOfATeam;
    const std::int64_t number = (seed - 1) % teams + 1;
    if (place < smallestTeam + number % (largestTeam - smallestTeam + 1)) team = number;

    RandomGenerator life = DiceOf({seed, OfLife});
    nationality = People::DrawNationality(life);
    const double played = isPillar ? Uneven(life, 8, 110) : Uneven(life, 0.2, 60);
    const double room = Even(life, 0.1, 0.6);
    // `room` is the share of the progress that is still open when the world starts. The length of
    // the career is then solved so that Played(before) equals `played`: with 30 days played and a
    // room of 0.5, the limit is 60, and a pace of 40 gives a career of about 28 days.
    limit = played / (1 - room);
    pace = Uneven(life, 15, 90);
    before = static_cast<std::int32_t>(-std::log(room) * pace * day);
    isTireless = isPillar && life.Below(12) == 0;

    RandomGenerator draws = DiceOf({seed, OfFighters});
    std::vector<std::uint8_t> classes = ShuffledClasses(draws);
    // Place 0 gets classes 1 and 2 for its first two fighters, and place 3 gets 7 and 8. Swapping
    // keeps each class in the list once.
    if (isPillar)
        for (int i = 0; i < 2; ++i)
            std::swap(classes[static_cast<std::size_t>(i)],
                      *std::ranges::find(classes, static_cast<std::uint8_t>(2 * place + i + 1)));
    // Tier uses the limit, the pace, `before` and isTireless, so these must be set by now.
    const auto tier = Storage::GetGrid<GymTierGSI>()->Get(Tier(before));
    const std::int32_t most = tier ? tier->MaxRoster : 3;
    const std::int32_t trained = std::min(most, draws.Between(4, 10));
    const std::uint8_t style = Schooling::DrawStyle(draws);
    for (std::int32_t i = 0; i < std::min(trained + 1, most); ++i) {
        Fighter& fighter = fighters.emplace_back();
        // The position in the list is part of the seed, and Growth uses it to find the fighter
        // again. Fighters must therefore keep their order.
        fighter.seed = seed * fightersAtMost + i;
        fighter.weightClass = classes[static_cast<std::size_t>(i) % classes.size()];
        fighter.style = draws.Below(3) == 0 ? Schooling::DrawStyle(draws) : style;
        // The first two fighters get 1 and 0.97, which makes the pillars strong in their own
        // classes. For the beginner, dividing by the gym's level cancels it out again in Level,
        // which leaves a level between 0.4 and 1.6 at the start of the world.
        fighter.talent = i < 2 ? 1 - 0.03 * i : Even(draws, 0.5, 1);
        // Gyms with room also have a beginner, so that new players find equals.
        if (i == trained) fighter.talent = Uneven(draws, 0.4, 1.6) / Level(before);
        fighter.bent = Even(draws, 0.1, 0.7);
    }
}

namespace {

GenderType DrawGender(RandomGenerator& random) {
    return random.Below(3) == 0 ? GenderType::Female : GenderType::Male;
}

}

// Repeats the first draw of ManagerName to get the same gender, so the gender must stay the first
// draw in both. The step to the neighbour expects pictures in pairs, with the female one directly
// after the male one.
std::int32_t Career::Avatar(std::int32_t drawn) const {
    RandomGenerator random = DiceOf({seed, OfNames});
    const GenderType gender = DrawGender(random);
    if (AvatarsGSI::GenderOf(drawn) == gender) return drawn;
    return gender == GenderType::Female ? drawn + 1 : drawn - 1;
}

// The last name is drawn in its own statement because C++ does not fix the order in which the
// operands of + are evaluated. Otherwise the two names could depend on the compiler.
std::string Career::ManagerName() const {
    RandomGenerator random = DiceOf({seed, OfNames});
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto gender = static_cast<std::uint8_t>(DrawGender(random));
    const std::string last = names.GeneratePartialName(nationality, gender, 3, random);
    return names.GeneratePartialName(nationality, gender, 1, random) + " " + last;
}

// Without a row for the city, the random word takes its place. The family name is what follows the
// first space of the manager's name.
std::string Career::GymName() const {
    RandomGenerator random = DiceOf({seed, OfGym});
    const auto& words = *Storage::GetGrid<GymNameGeneratorGSI>();
    const std::string word = words.Get(random.Between(1, words.Count() + 1))->Name;
    const auto cityRow = Storage::GetGrid<CityGSI>()->Get(People::DrawCity(random, nationality));
    const std::string city = cityRow ? cityRow->LocKey : word;
    const std::string name = ManagerName();
    const std::string family = name.substr(name.find(' ') + 1);
    switch (random.Below(8)) {
    case 0:
        return city + " " + word + " Gym";
    case 1:
        return word + " Fight Club";
    case 2:
        return word + " " + city;
    case 3:
        return city + " Fight Academy";
    case 4:
        return city + " Combat Club";
    case 5:
        return "Team " + family;
    case 6:
        return family + " & Sons";
    default:
        return word + " Martial Arts";
    }
}

// Progress slows down towards the limit: with a limit of 60 and a pace of 40 days, an age of 40
// days gives 60 * (1 - 1/e), about 38 days of play. Tireless managers leave this curve at `before`
// and from then on gain a full day per day.
double Career::Played(double age) const {
    const double atFirst = isTireless ? std::min<double>(age, before) : age;
    return limit * (1 - std::exp(-atFirst / day / pace)) + (age - atFirst) / day;
}

double Career::Level(double age) const {
    // Level 5 after 8 days, 20 after 85.
    return std::clamp(5 * std::pow(Played(age) / 8, 0.587), 0.4, 19.9);
}

// The lower bound is applied again because a talent below 1 can push the product under it.
double Career::Level(double age, const Fighter& fighter) const {
    return std::max(0.4, Level(age) * fighter.talent);
}

// Between two tiers, prestige grows in a straight line: 5.5 days of play lie halfway between 4 and
// 7, so the result is halfway between the requirements of tiers 3 and 4.
std::int32_t Career::Prestige(double age) const {
    constexpr double aDayAtTheTop = 45'000; // from a full gym of the highest tier
    const double played = Played(age);
    const auto tiers = Storage::GetGrid<GymTierGSI>();
    const auto prestigeOf = [&](std::size_t tier) {
        const auto row = tiers->Get(static_cast<std::uint8_t>(tier + 1));
        return row ? row->RequiredPrestigeToUnlock : 0.0;
    };
    // This return also keeps the search below inside the array, because it stops at the last entry
    // at the latest.
    if (played >= daysOfTiers.back())
        return std::min(static_cast<std::int32_t>(prestigeOf(daysOfTiers.size() - 1) +
                                                  aDayAtTheTop * (played - daysOfTiers.back())),
                        ConfigHelper::GetInt(ConfigTypes::prestige_max_cap));
    std::size_t from = 0;
    while (daysOfTiers[from + 1] <= played)
        ++from;
    const double part = (played - daysOfTiers[from]) / (daysOfTiers[from + 1] - daysOfTiers[from]);
    return static_cast<std::int32_t>(std::lerp(prestigeOf(from), prestigeOf(from + 1), part));
}

std::uint8_t Career::Tier(double age) const {
    std::uint8_t reached = 1;
    const std::int32_t prestige = Prestige(age);
    for (const auto& [tier, row] : Storage::GetGrid<GymTierGSI>()->Values())
        if (row->RequiredPrestigeToUnlock <= prestige) reached = std::max(reached, tier);
    return reached;
}

// The seed picks among the gyms of the tier, so a manager keeps the same gym until the tier
// changes. A tier without gyms gives gym 1.
std::uint8_t Career::Gym(double age) const {
    std::vector<std::uint8_t> gyms;
    const std::uint8_t tier = Tier(age);
    for (const auto& [gym, row] : Storage::GetGrid<GymTypeGSI>()->Values())
        if (row->Tier == tier) gyms.push_back(gym);
    return gyms.empty() ? std::uint8_t{1} : gyms[static_cast<std::size_t>(seed) % gyms.size()];
}

// Adds up points per factor from the score table; a factor without a row counts nothing.
std::int32_t Career::Trophies(double age) const {
    using enum ManagerScoreFactors;
    constexpr double clubsWonADay = 0.5, beltsADay = 0.12, stages = 800;
    double score = 0, best = 0, beaten = 0;
    const auto count = [&](ManagerScoreFactors factor, double reached) {
        if (const auto row = Storage::GetGrid<ManagerScoreFactorsGSI>()->Get(static_cast<std::uint8_t>(factor)))
            score += row->Points * reached;
    };
    count(gymTier, Tier(age));
    count(prestige, Prestige(age) / 1000.0);
    count(fightClubs, clubsWonADay * Played(age));
    // Prestige has a limit. Belts let the best managers rise further, so that the strongest players keep their rivals.
    count(championBelts, beltsADay * std::max(Played(age) - daysOfTiers.back(), 0.0));
    for (const Fighter& fighter : fighters) {
        const double level = Level(age, fighter);
        const Growth::Standing standing = Growth::StandingOf(Schooling::PointsAt(level));
        best = std::max(best, standing.rating);
        // Levels are counted from 1 here, so a level of 4.6 counts as 5.
        count(fightersLevels, std::floor(level) + 1);
        count(arenaDivisionsReached, Storage::GetGrid<LeagueDivisionsGSI>()->Lowest() - standing.division);
        // One campaign stage per 0.17 levels, up to 100 for a fighter: level 1.7 means 10 stages.
        // The sum is limited to 800 below.
        beaten += std::min(level / 0.17, 100.0);
        count(unlockedCommonTalents, level >= 2 ? 1 : 0);
        count(unlockedRareTalents, level >= 5 ? 1 : 0);
        count(unlockedEpicTalents, level >= 9 ? 1 : 0);
    }
    count(trophies, best / 100);
    count(campaignLevels, std::min(beaten, stages));

    const double weeks = age / day / 7;
    const auto formIn = [&](double week) {
        return DiceOf({seed, OfForm, static_cast<std::int64_t>(week)}).NextDouble();
    };
    // Each week has its own random form, and the value glides from one to the next, so the score
    // does not jump when a week ends. A quarter into a week, the next one already counts for a
    // quarter.
    const double form = std::lerp(formIn(std::floor(weeks)), formIn(std::floor(weeks) + 1), weeks - std::floor(weeks));
    // The form scales the score by 0.9 to 1.1, so the result can also fall as the career goes on.
    return static_cast<std::int32_t>(score * (0.9 + 0.2 * form));
}

// Never falls as the age grows, so Growth can take the difference of two ages as the new fights.
// Ten days of play with a talent of 0.5 make 20 fights.
std::int32_t Career::Fights(double age, const Fighter& fighter) const {
    return static_cast<std::int32_t>(4 * Played(age) * fighter.talent);
}

// Uses the level at the start of the world, not the current one, so the share stays constant for a
// fighter. AddFights needs this, because it subtracts totals computed with the same share. The
// result lies between about 0.37 and 0.68.
double Career::Luck(const Fighter& fighter) const {
    return DiceOf({fighter.seed, OfForm}).NextDouble() * 0.15 + 0.37 + 0.008 * Level(before, fighter);
}

// Time is cut into slots of eight hours with one random visit in each. At hour 20, slot 2 runs
// from 16 to 24; if its visit falls on hour 22, it is still to come, and the visit of slot 1
// counts. The answer is thus less than 16 hours old.
std::int32_t Career::LastSeen(std::int64_t seed, std::int32_t now) {
    constexpr std::int32_t once = 8 * hour; // one visit in this time
    const std::int32_t turn = now / once;
    const auto visitOf = [&](std::int32_t number) {
        return number * once + DiceOf({seed, OfVisits, number}).Below(once);
    };
    const std::int32_t visit = visitOf(turn);
    return visit <= now ? visit : visitOf(turn - 1);
}

}
