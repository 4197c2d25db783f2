/*
 * Builds elimination trees, does the arithmetic on rounds, seeds and places, and works out when
 * tournaments and their stages take place. The tree grows backwards from the final, and is then
 * numbered from the first round on. The time functions build a Schedule from the given time on
 * each call and ask it for a stage or a date, so they keep no state. Official and amateur
 * tournaments differ only in where that Schedule comes from.
 */
#include "shared/rules/TournamentHelper.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GameEventGSI.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <unordered_map>

namespace tolvex {

namespace {

using TournamentHelper::Bracket;
using TournamentHelper::Brackets;

// The number of stages of an event that represents a tournament.
constexpr int stagesOfAnEvent = 7;

// The start of one tournament and the length of its stages, from which the other times are
// calculated.
struct Schedule {
    DateTime start;
    TimeSpan stage;

    std::int32_t StageAt(DateTime now) const {
        // A stage without a length would lead to a division by zero.
        if (stage.Ticks <= 0) return 0;
        // Rounding down gives a negative stage before the start. With stages of 60 minutes, 90
        // minutes after the start is stage 1, and 30 minutes before it is stage -1.
        return Numbers::Saturate<std::int32_t>(std::floor((now - start).TotalMinutes() / stage.TotalMinutes()));
    }
    DateTime StageStart(std::int32_t index) const { return start + TimeSpan{stage.Ticks * index}; }
    DateTime FightStart(std::int32_t index) const { return StageStart(index) + TimeSpan{stage.Ticks / 2}; }
};

// Splits the duration of the event into equal stages: an event of 7 days has stages of one day.
Schedule ScheduleOf(GameEventType type, DateTime now) {
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
    if (!event) throw InvalidOperationError("There is no game event " + Enumeration::Name(type) + ".");
    return {event->GetMostRecentInstance(now), TimeSpan{event->Duration.Ticks / stagesOfAnEvent}};
}

Schedule Official(DateTime now) {
    if (TournamentHelper::UseTestTournamentTimes()) return ScheduleOf(GameEventType::OfficialTournament, now);
    // Shifts the weekday so that Monday becomes 0 and Sunday 6: (1 + 6) % 7 = 0 and (0 + 6) % 7 =
    // 6.
    const int daysSinceMonday = (now.DayOfWeek() + 6) % 7;
    return {now.Date() - TimeSpan{daysSinceMonday * TimeSpan::TicksPerDay},
            TimeSpan::FromHours(ConfigHelper::Get(ConfigTypes::official_tournament_stage_starttime_offset))};
}

Schedule Amateur(DateTime now) {
    return ScheduleOf(GameEventType::AmateurTournament, now);
}

// Creates the brackets whose winners meet in `round`: for each one, first the bracket of the red corner, then of the
// blue one.
Brackets MakeFeeders(const Brackets& round) {
    Brackets feeders;
    const auto add = [&](Bracket& child, std::int64_t favourite) {
        // Each bracket has its own allocation, so the pointers between brackets stay valid when
        // the vectors grow or the brackets move to another vector.
        Bracket& feeder = *feeders.emplace_back(std::make_unique<Bracket>());
        // The favorite already has a place in the later round, and needs an opponent here. The
        // blue corner stays empty until GenerateBrackets fills it.
        feeder.Red = favourite;
        feeder.ChildBracket = &child;
        return &feeder;
    };
    for (const auto& bracket : round) {
        bracket->RedParentBracket = add(*bracket, bracket->Red);
        bracket->BlueParentBracket = add(*bracket, bracket->Blue);
    }
    return feeders;
}

}

// Starts with the final between the first two participants and adds earlier rounds until everyone
// has a place. With A, B, C and D, the final is A against B; before it, B meets C and A meets D.
// These pairings assume that the favorites win.
Brackets TournamentHelper::GenerateBrackets(const std::vector<std::int64_t>& participants, std::int32_t minBrackets) {
    std::unordered_map<std::int64_t, int> places;
    // For a participant who is listed twice, the first place counts, as emplace keeps an existing
    // entry.
    for (std::size_t i = 0; i < participants.size(); ++i)
        places.emplace(participants[i], static_cast<int>(i));
    const auto placeOf = [&](const Bracket* bracket) {
        const auto found = places.find(bracket->Red);
        // Brackets with an empty red corner get -1, which puts them last in the descending order
        // below.
        return found == places.end() ? -1 : found->second;
    };
    std::size_t next = 0;
    // Keeps counting after the last participant, because empty corners take up places too. Without
    // this, the loop below would not end when `wanted` exceeds the number of participants.
    const auto takeNext = [&] { return next < participants.size() ? participants[next++] : (++next, 0); };

    std::vector<Brackets> rounds(1);
    Bracket& final = *rounds[0].emplace_back(std::make_unique<Bracket>());
    final.Red = takeNext();
    final.Blue = takeNext();
    // `minBrackets` is compared with the number of places, not of brackets: 8 gives a first round
    // of four brackets. The size also grows to fit all participants, and since each new round
    // doubles the places, 5 participants get 8 places as well.
    const std::size_t wanted = std::max(static_cast<std::size_t>(std::max(minBrackets, 0)), participants.size());
    while (next < wanted) {
        rounds.push_back(MakeFeeders(rounds.back()));
        // The weakest favorite meets the strongest of the other participants.
        std::vector<Bracket*> weakestFirst;
        for (const auto& bracket : rounds.back())
            weakestFirst.push_back(bracket.get());
        std::ranges::stable_sort(weakestFirst, std::greater(), placeOf);
        for (Bracket* bracket : weakestFirst)
            bracket->Blue = takeNext();
    }

    Brackets all;
    // The final was created first, so walking backwards returns the earliest round first. With
    // three rounds, index 2 becomes round 1 and index 0 becomes round 3.
    for (std::size_t round = rounds.size(); round > 0; --round) {
        for (auto& bracket : rounds[round - 1]) {
            bracket->Round = static_cast<std::int32_t>(rounds.size() - round + 1);
            bracket->Seed = static_cast<std::int32_t>(all.size() + 1);
            all.push_back(std::move(bracket));
        }
    }
    return all;
}

// Adds up the brackets of the earlier rounds, each with half as many as the one before: with 8
// participants, 4 + 2 = 6 brackets come before round 3. The limit of 31 keeps the shift within the
// width of the integer.
std::int16_t TournamentHelper::GetBracketBaseSeedForRoundAndType(std::int16_t round, std::int32_t participants) {
    std::int32_t before = 0;
    for (std::int16_t earlier = 1; earlier < round && earlier < 31; ++earlier)
        before += participants >> earlier;
    return static_cast<std::int16_t>(before);
}

// Two neighboring brackets lead to the same next one. With 8 participants, seed 3 of round 1 leads
// to 3 / 2 + 4 = 5. Both seeds count from 0, unlike Bracket::Seed.
std::int32_t TournamentHelper::GetNextBracketSeedForRoundAndType(std::int16_t oldStage, std::int32_t oldSeed,
                                                                 std::int32_t participants) {
    const std::int32_t placeInRound = oldSeed - GetBracketBaseSeedForRoundAndType(oldStage, participants);
    return placeInRound / 2 + GetBracketBaseSeedForRoundAndType(static_cast<std::int16_t>(oldStage + 1), participants);
}

std::uint8_t TournamentHelper::GetTotalTournamentStagesForParticipants(std::int32_t participants) {
    if (participants <= 0) return 0;
    // Counts the trailing zero bits, which equals the number of rounds only for a power of two,
    // such as 3 for 8 participants. GetStageCount rounds other numbers down to a power of two
    // first.
    return static_cast<std::uint8_t>(std::countr_zero(static_cast<std::uint32_t>(participants)));
}

std::uint8_t TournamentHelper::GetTotalStageBrackets(std::int16_t stage, std::int32_t participants) {
    return stage < 0 || stage > 30 ? 0 : static_cast<std::uint8_t>(participants >> stage);
}

std::uint8_t TournamentHelper::GetFightingRoundsPerBracketByTournamentStageAndType(std::int16_t stage,
                                                                                   std::int32_t participants) {
    // A single bracket is the final: with 8 participants, that is stage 3, as 8 >> 3 = 1.
    return GetTotalStageBrackets(stage, participants) == 1 ? 3 : 1;
}

std::int32_t TournamentHelper::GetParticipantCount(std::int32_t stages) {
    // 1 << 30 is the largest power of two that fits the result.
    return stages < 0 || stages > 30 ? 0 : 1 << stages;
}

std::int32_t TournamentHelper::GetStageCount(std::int32_t participants) {
    return participants <= 0 ? 0 : std::bit_width(static_cast<std::uint32_t>(participants)) - 1;
}

std::int32_t TournamentHelper::GetPlacement(std::int32_t stageEliminated, std::int32_t totalStages, bool isWinner) {
    // All losers of a stage share a place. With 3 stages, losing in stage 3 gives place 2, and
    // losing in stage 1 gives place 4.
    return isWinner ? 1 : totalStages - stageEliminated + 2;
}

double TournamentHelper::GetSingularPlacementRewardAllocationPercentage(TournamentTierType tier,
                                                                        std::int16_t placement) {
    struct Share {
        std::int16_t last; // the last place that gets this share
        double small;
        double others;
    };
    static constexpr Share shares[] = {{0, 1, 1},         {1, 0.52, 0.45},  {2, 0.17, 0.17}, {4, 0.065, 0.065},
                                       {8, 0.025, 0.025}, {16, 0.01, 0.01}, {32, 0, 0.0044}};
    // Finds the first row whose last place is not before the placement, so place 3 uses the row of
    // place 4. This requires the rows to be sorted by `last`.
    const auto share = std::ranges::lower_bound(shares, placement, {}, &Share::last);
    if (Enumeration::IsDefined(tier) && placement >= 0 && share != std::end(shares)) {
        const double paid = tier == TournamentTierType::Small ? share->small : share->others;
        // A share of 0 marks places that this tier doesn't pay, such as 17 to 32 in the small one;
        // they end in the error below.
        if (paid > 0) return paid;
    }
    throw Error("Unhandled tournament placement " + std::to_string(placement) + "for tier " + Enumeration::Name(tier));
}

bool TournamentHelper::UseTestTournamentTimes() {
    return ConfigHelper::GetInt(ConfigTypes::use_official_tournament_test_times) == 1;
}

DateTime TournamentHelper::GetCurrentOfficialTournamentStart(DateTime now) {
    return Official(now).start;
}
std::int32_t TournamentHelper::GetCurrentOfficialTournamentStage(DateTime now) {
    return Official(now).StageAt(now);
}
DateTime TournamentHelper::GetOfficialTournamentStageStart(DateTime now, std::int32_t stage) {
    // `now` only selects the tournament. The stage counts from its start and may lie in the past
    // or the future.
    return Official(now).StageStart(stage);
}
DateTime TournamentHelper::GetOfficialTournamentFightStart(DateTime now, std::int32_t stage) {
    return Official(now).FightStart(stage);
}
double TournamentHelper::GetOfficialTournamentStageDurationSeconds() {
    return Official(CustomDate::ServerNow()).stage.TotalSeconds();
}

DateTime TournamentHelper::GetCurrentAmateurTournamentStart(DateTime now) {
    return Amateur(now).start;
}
std::int32_t TournamentHelper::GetCurrentAmateurTournamentStage(DateTime now) {
    return Amateur(now).StageAt(now);
}
DateTime TournamentHelper::GetAmateurTournamentStageStart(DateTime now, std::int32_t stage) {
    return Amateur(now).StageStart(stage);
}
DateTime TournamentHelper::GetAmateurTournamentFightStart(DateTime now, std::int32_t stage) {
    return Amateur(now).FightStart(stage);
}
double TournamentHelper::GetAmateurTournamentStageDurationSeconds() {
    return Amateur(CustomDate::ServerNow()).stage.TotalSeconds();
}

}
