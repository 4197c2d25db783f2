/*
 * Builds a ranking around one fighter from generated entries and the fighters of the gym. The
 * generated ones are made once per division and gender, saved in the player prefs and reused while
 * they still reach the top of the division. Each call adds the gym's fighters to a copy with their
 * present points, then sorts and numbers the whole list.
 */
#include "client/arena/DivisionNeighbours.h"

#include "base/core/RandomGenerator.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "shared/data/Storage.h"
#include "shared/tables/NameGeneratorGSI.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace tolvex {

DESCRIBE(FighterRankDivisionData) {
    FIELDS(FirstName, LastName, Rank, Points, ID, FighterInRankList);
}

namespace {

using DivisionNeighbours::List;
using Stored = OrderedMap<std::string, List>; // by division and gender

constexpr const char* neighboursKey = Constant::PlayerPref::DivisionRandomFighters;
constexpr int maxNumberOfRankFightersToGenerate = 100;

struct Span {
    std::int32_t from = 0;
    std::int32_t to = 0; // where the next division begins
};

// The highest division has no next one, so its span is a single point wide: from 500 to 501, for
// example.
Span SpanOf(const LeagueDivisionsGRSI& division) {
    const auto next = LeagueDivisionController::GetNextDivision(division.Trophies);
    const auto round = [](double trophies) { return static_cast<std::int32_t>(std::lround(trophies)); };
    return {round(division.Trophies), next ? round(next->second->Trophies) : round(division.Trophies) + 1};
}

// Rank stays 0 here, because UpdateDivisionRanks numbers the entries once the list is complete.
FighterRankDivisionData Invent(bool isMale, std::int32_t points) {
    const auto names = Storage::GetGrid<NameGeneratorGSI>();
    const std::uint8_t nationality = UserController::User()->NationalityID;
    const std::uint8_t gender = isMale ? 1 : 2;
    return {.FirstName = names->GeneratePartialName(nationality, gender, 1),
            .LastName = names->GeneratePartialName(nationality, gender, 3),
            .Points = points,
            .FighterInRankList = FighterInRandomRankList::RandomFighter};
}

// Creates 1.5 entries for each point of the division; one of them is right below the next division.
List InventAll(const Span& span, bool isMale) {
    const std::int32_t gap = span.to - span.from;
    // A span from 100 to 140 has a gap of 40 and gets 60 entries; a gap of 80 would give 120 and
    // is cut to 100.
    const int count = std::min(gap + gap / 2, maxNumberOfRankFightersToGenerate);
    // GetRandomFightersRanking looks for this top entry to tell whether a saved list still fits,
    // so a list without it would be generated again on each call.
    List all{Invent(isMale, span.to - 1)};
    while (std::ssize(all) < count)
        all.push_back(Invent(isMale, CustomRandom::RandomRange(span.from, std::max(span.to - 1, span.from + 1))));
    return all;
}

}

List DivisionNeighbours::UpdateDivisionRanks(List fighters, std::int32_t startingRank) {
    std::ranges::stable_sort(fighters, std::greater(), [](const FighterRankDivisionData& one) {
        return std::tuple(one.Points, one.FighterInRankList);
    });
    // The list is sorted, so only the first two need to trade places. The other entry is raised to
    // at least the same points, to keep the order believable: with 150 against 139, both end at
    // 150 and the player's fighter is second. A fighter alone in the list stays first.
    if (fighters.size() > 1 && fighters[0].FighterInRankList == FighterInRandomRankList::OwnedFighter) {
        std::swap(fighters[0], fighters[1]);
        fighters[0].Points = std::max(fighters[0].Points, fighters[1].Points);
    }
    for (FighterRankDivisionData& one : fighters)
        one.Rank = ++startingRank;
    return fighters;
}

List DivisionNeighbours::GetRandomFightersRanking(const FighterInfo& ownedFighter) {
    // After a promotion the ranking still shows the division that was left, to match the points
    // from before the fight that are used below.
    const auto division = ownedFighter.IsFighterPromotedToNextDivision() ? ownedFighter.PreFightDivisionData()
                                                                         : ownedFighter.CurrentDivisionData();
    if (!division) return {};
    const bool isMale = ownedFighter.GetAppearanceData().IsMale;
    const Span span = SpanOf(*division);
    auto stored = UserPlayerPrefs::GetObject<Stored>(neighboursKey);
    // A reference into stored, so that assigning to it below also changes what SetObject saves. A
    // key that isn't there yet gives an empty list, which fails the next check and gets filled.
    List& known = stored[division->NameEN() + (isMale ? "male" : "female")];
    const bool isLedByOne =
        std::ranges::any_of(known, [&](const FighterRankDivisionData& one) { return one.Points >= span.to - 1; });
    if (!isLedByOne) {
        known = InventAll(span, isMale);
        UserPlayerPrefs::SetObject(neighboursKey, stored);
    }
    // The gym's fighters go into a copy, so their changing points don't get mixed with the saved
    // entries.
    List all = known;
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters()) {
        const bool isOwnFighter = fighter->ID() == ownedFighter.ID();
        // The own fighter is added in any case; the others only if they are in the division shown.
        if (!isOwnFighter && fighter->CurrentDivisionData() != division) continue;
        const double points =
            isOwnFighter && fighter->Prefight ? fighter->Prefight->Trophies : fighter->TrophiesAmount();
        all.push_back({.FirstName = fighter->FirstName(),
                       .LastName = fighter->LastName(),
                       .Points = static_cast<std::int32_t>(points),
                       .ID = fighter->ID(),
                       .FighterInRankList =
                           isOwnFighter ? FighterInRandomRankList::OwnedFighter : FighterInRandomRankList::GymFighter});
    }
    return UpdateDivisionRanks(std::move(all), 0);
}

}
