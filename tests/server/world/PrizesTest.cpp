// Checks that the game's reward tables fit each other and the server's rules.
#include "base/core/Files.h"
#include "server/seasons/Matchups.h"
#include "server/world/Gladiators.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/DailyRankingRewardsGSI.h"
#include "shared/tables/FightClubRewardsGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventObjectivesGSI.h"
#include "shared/tables/GameEventTaskGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/GrandChampionPackagesGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/OfficialTournamentRewardsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/TeamChallengeFightersGSI.h"
#include "shared/tables/TeamChallengeRewardBonusesGSI.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "shared/tables/TournamentPresetsGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <map>

namespace tolvex::server {

namespace {

// The process member is constructed before the constructor's body runs, so it already exists when
// the tables are loaded. The tests then read the tables through Storage and share no other data.
struct PrizesTest : testing::Test {
    Process process;
    PrizesTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }
};

std::string NameOf(const ItemIdCount& item) {
    return std::to_string(item.Count) + " " + std::string(Enumeration::Name(item.CurrencyType()));
}

// An item may be missing if there is a rarer one of its kind instead.
bool MakesUpFor(const ItemIdCount& better, const ItemIdCount& worse) {
    using enum CurrencyType;
    // Each kind runs from common to rare, and the search below depends on this order. The second
    // kind names only two items, so its last two places hold the enum's zero value.
    constexpr std::array<std::array<CurrencyType, 4>, 2> kinds{
        {{CommonTalentPoints, RareTalentPoints, EpicTalentPoints, LegendaryTalentPoints},
         {DisciplineCommonKnowledgeScrolls, DisciplineLegendaryKnowledgeScrolls}}};
    // For the same item only the count decides: 5 never make up for 10.
    if (better.ItemId == worse.ItemId) return better.Count >= worse.Count;
    return std::ranges::any_of(kinds, [&](const auto& kind) {
        const auto low = std::ranges::find(kind, worse.CurrencyType());
        // The search starts at the worse item, so only the same place or a later one matches. Epic
        // points make up for rare ones, but common points don't. Counts play no part here: 1 epic
        // point makes up for 100 rare ones. An item outside both kinds is matched only by itself.
        return low != kind.end() && std::find(low, kind.end(), better.CurrencyType()) != kind.end();
    });
}

// The rewards of one list, by rank: rank 1 is the best.
using Ranks = std::map<std::int32_t, ItemIdCounts>;

// The map is sorted by rank, so each rank is compared with the nearest better one, even across a
// gap: after ranks 1, 2 and 5, rank 5 is compared with 2. Neighbours are enough, because a fall
// anywhere must show between two of them. The map must not be empty, since std::next steps past
// its first entry.
void ExpectNoFall(const std::string& list, const Ranks& ranks) {
    for (auto worse = std::next(ranks.begin()); worse != ranks.end(); ++worse) {
        const auto better = std::prev(worse);
        for (const ItemIdCount& item : worse->second)
            EXPECT_TRUE(std::ranges::any_of(better->second, [&](const auto& one) { return MakesUpFor(one, item); }))
                << list << ": rank " << worse->first << " gets " << NameOf(item) << ", but the better rank "
                << better->first << " gets less of it.";
    }
}

std::string Name(const GameEventGRSI& event) {
    return "The event " + event.LocKey;
}

double StaminaOfADay(std::uint8_t level) {
    const auto row = Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);
    // Stamina per minute times the 1440 minutes of a day, as if none were lost to a full bar: 0.5
    // per minute would give 720. The level must have a row.
    return 24 * 60 * row->StaminaPerMinute;
}

// How often one player can do something during an event without buying tickets. The free tickets and the stamina of the
// gym's fighters limit it.
double MostOften(const GameEventTaskGRSI& task, const GameEventGRSI& event, std::uint8_t tier) {
    using enum GameEventTaskType;
    const double days = event.Duration.TotalDays();
    // A task's limit applies anew in each period. An event shorter than one period still gets the
    // whole limit: 2 days with a period of 7 count as 1, not 0.29. Longer events aren't rounded,
    // so 10 days count as 1.43 periods.
    const double periods = std::max(days / task.Period.TotalDays(), 1.0);
    // The season pass relies on the limits of its tasks alone. Buying points counts as 0, because
    // the result must be within reach without paying.
    if (event.Type == GameEventType::SeasonalFightPass) return task.Type == BuyPoints ? 0 : task.Limit * periods;
    const std::int32_t classes = Storage::GetGrid<WeightClassGSI>()->Count();
    const std::int32_t fighters = Storage::GetGrid<GymTierGSI>()->Get(tier)->MaxRoster;
    const auto rounds = [](FightCategory category) {
        const auto preset = Storage::GetGrid<TournamentPresetsGSI>()->First(&TournamentPresetsGRSI::FightCategory,
                                                                            static_cast<std::int32_t>(category));
        // The bit width minus one is the base-2 logarithm, rounded down. That is the number of
        // fights a winner has in a knockout: 8 participants have a bit width of 4, so 3 rounds.
        return std::bit_width(static_cast<unsigned>(preset->Participants)) - 1;
    };
    const auto ticketsOfADay = [] {
        const auto count = [](const ItemIdCounts& items) {
            std::int32_t tickets = 0;
            for (const ItemIdCount& item : items)
                tickets += item.CurrencyType() == CurrencyType::TournamentTicket ? item.Count : 0;
            return tickets;
        };
        // The row count stands for the number of chests. With 3 chests and a daily quest that
        // gives 2 tickets, a day brings 5.
        std::int32_t tickets = Storage::GetGrid<DailyQuestRewardsGSI>()->Count(); // each chest has one in team events
        for (const auto& [id, quest] : Storage::GetGrid<QuestGSI>()->Values())
            if (quest->Type == QuestType::Daily) tickets += count(quest->Reward);
        return tickets;
    };
    const std::int32_t ofTheWeek = ConfigHelper::GetInt(ConfigTypes::official_tournament_tickets_per_week);
    switch (task.Type) {
    case FightClubJoin:
    case FightClubResult:
        // One entry per weight class, and each needs its own fighter: 8 classes with 5 fighters
        // allow 5 entries. The length of the event doesn't matter.
        return std::min(classes, fighters);
    case FightClubFight:
        // Each entry wins every round: 5 entries with 3 rounds make 15 fights.
        return std::min(classes, fighters) * rounds(FightCategory::FightClub);
    case EventFightClubResult:
        return days * ticketsOfADay();
    case OfficialTournamentResult:
    case OfficialTournamentJoin:
        // The tickets of one week, however long the event is.
        return ofTheWeek;
    case OfficialTournamentFight:
        return ofTheWeek * rounds(FightCategory::OfficialTournament);
    case SkillPointTrained: // in stamina
        // This is an amount of stamina, not a number of training sessions, so BestScore must
        // multiply it by the points for stamina. All fighters get the rate of level 1.
        return fighters * days * StaminaOfADay(1);
    default:
        return task.Limit * periods;
    }
}

// The score of somebody who does everything that an event counts, and always wins.
double BestScore(const GameEventGRSI& event, std::uint8_t tier) {
    using enum ConfigTypes;
    const double days = event.Duration.TotalDays();
    if (event.Type == GameEventType::Gladiator)
        return Gladiators::firstRating + Gladiators::gain * days * ConfigHelper::GetInt(gladiator_fight_count);
    if (event.Type == GameEventType::ChampionshipDivision) {
        const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
        // Unlike in MostOften, bought tickets count here, as many as the purchase limit allows.
        // With 10 tickets at the start, 2 purchases of 5 and 3 a day for 7 days, there are 41.
        double tickets =
            ConfigHelper::GetInt(champion_tickets_start) +
            ConfigHelper::GetInt(champion_ticket_purchases) *
                Storage::GetGrid<GrandChampionPackagesGSI>()->GetTypeData(CurrencyType::ChampionshipTicket)->Value;
        for (const ItemIdCount& item :
             Storage::GetGrid<DailyRankingRewardsGSI>()->GetDailyRankingReward(divisions->Highest())->Reward)
            if (item.CurrencyType() == CurrencyType::ChampionshipTicket) tickets += days * item.Count;
        // The player is taken to begin in the highest division, so its trophies are the base, and
        // every ticket is a win.
        return divisions->Get(divisions->Highest())->Trophies + ConfigHelper::GetInt(champion_trophies_start) +
               ConfigHelper::GetInt(champion_trophies_gained) * tickets;
    }
    if (event.Type == GameEventType::TeamVsTeam)
        return ConfigHelper::GetInt(tvt_qualification_time) *
               (Matchups::pointsOfFight * Storage::GetGrid<WeightClassGSI>()->Count() + Matchups::pointsOfMatchup);
    double score = 0;
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values()) {
        if (task->EventId != event.InnerKey()) continue;
        double points = 0;
        for (const auto& [key, result] : Storage::GetGrid<GameEventObjectivesGSI>()->Values())
            if (result->TaskId == id && (task->Type != GameEventTaskType::SkillPointTrained || result->Input == 1))
                points = std::max<double>(points, result->Points);
        // A task without any results has 0 points and adds nothing.
        score += MostOften(*task, event, tier) * points * task->ScoreMultiplier;
    }
    return score;
}

}

// Collects every table into lists in which a smaller key is the better rank, then checks them all.
// Where a larger number is better, such as a level, stage or requirement, the key is negated:
// level 30 becomes -30 and sorts before -20. A failure message shows the negated number.
TEST_F(PrizesTest, ABetterRankNeverGetsLess) {
    std::map<std::string, Ranks> lists;
    for (const auto& [key, row] : Storage::GetGrid<DailyRankingRewardsGSI>()->Values())
        lists["The daily league pay"][static_cast<std::int32_t>(row->Division)] = row->Reward;
    // The partition is part of the list's name, so ranks are compared only within one partition of
    // an event.
    for (const auto& [key, row] : Storage::GetGrid<GameEventToplistRewardGSI>()->Values())
        lists[Name(*Storage::GetGrid<GameEventGSI>()->Get(row->EventId)) + " " + row->EventPartition][row->Position] =
            row->ItemContents;
    // Each row goes into two lists, because pay must not fall with a worse place at the same
    // level, nor with a lower level at the same place.
    for (const auto& [key, row] : Storage::GetGrid<FightClubRewardsGSI>()->Values()) {
        lists["The fight club of level " + std::to_string(row->FighterLevel)][row->Position] = row->Rewards;
        lists["The fight club's place " + std::to_string(row->Position) + " by level"][-row->FighterLevel] =
            row->Rewards;
    }
    for (const auto& [key, row] : Storage::GetGrid<OfficialTournamentRewardsGSI>()->Values()) {
        ItemIdCounts all = row->Rewards;
        // Skill points have a column of their own. They are added to a copy of the rewards as an
        // item, so that they are compared as well.
        all.push_back({CurrencyType::SkillpointTokens, row->SkillPoints});
        lists["The official tournament of level " + std::to_string(row->FighterLevel)][row->Position] = all;
        lists["The official tournament's place " + std::to_string(row->Position) + " by level"][-row->FighterLevel] =
            all;
    }
    for (const auto& [key, row] : Storage::GetGrid<TeamVsTeamChampionshipRewardGSI>()->Values())
        lists["The championship of the teams"][row->Position] = row->Rewards;
    for (const auto& [key, row] : Storage::GetGrid<TeamVsTeamDivisionGSI>()->Values())
        lists["The divisions of the team season"][-row->Requirement] = row->Rewards;
    for (const auto& [key, row] : Storage::GetGrid<TeamChallengeFightersGSI>()->Values())
        lists["The bosses of the team challenge"][-row->Stage] = row->Reward;
    for (const auto& [key, row] : Storage::GetGrid<TeamChallengeRewardBonusesGSI>()->Values()) {
        lists["The damage to boss " + std::to_string(row->Stage)][row->DamageRank] = row->Reward;
        // For the same damage rank, a later boss must not pay less than an earlier one.
        lists["Damage rank " + std::to_string(row->DamageRank) + " by boss"][-row->Stage] = row->Reward;
    }
    for (const auto& [list, ranks] : lists)
        ExpectNoFall(list, ranks);
}

TEST_F(PrizesTest, TheBestPossibleResultReachesTheLastChest) {
    constexpr std::int32_t team = 8;
    for (const auto& [key, chest] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        const auto event = Storage::GetGrid<GameEventGSI>()->Get(chest->EventId);
        constexpr std::string_view ofTier = "gymtier_";
        const bool isOfTier = chest->EventPartition.starts_with(ofTier);
        // The last character is the tier, so "gymtier_3" gives 3. This works only for tiers of one
        // digit. Chests for other partitions are checked with tier 8.
        const auto tier = static_cast<std::uint8_t>(isOfTier ? chest->EventPartition.back() - '0' : 8);
        // In a team event the scores of the members are added, so a best score of 500 becomes 4000
        // for eight. The team matches are left out, because BestScore already returns the result
        // of the whole team for them.
        const bool addsUp = event->Scope == GameEventScope::Team && event->Type != GameEventType::TeamVsTeam;
        const double best = BestScore(*event, tier) * (addsUp ? team : 1);
        EXPECT_GE(best, chest->Requirement)
            << Name(*event) << ": nobody can open chest " << chest->Milestone << " of " << chest->EventPartition
            << ". It needs " << chest->Requirement << " points, but the best possible result is " << best
            << (addsUp ? " for a team of eight." : ".");
    }
}

// They can't train any more, so their fights count. One fight per fighter and visit is enough.
TEST_F(PrizesTest, FightersAtTheTopLevelReachTheLastChestOfTheTrainingEvent) {
    constexpr std::int32_t visitsADay = 4, fightAtTopLevel = 2;
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Training);
    const auto task = Storage::GetGrid<GameEventTaskGSI>()->First(&GameEventTaskGRSI::EventId, event->InnerKey());
    // The fight is picked by two columns, the task and the input.
    const auto fight = Storage::GetGrid<GameEventObjectivesGSI>()->First([&](const GameEventObjectivesGRSI& one) {
        return one.TaskId == task->InnerKey() && one.Input == fightAtTopLevel;
    });
    // Stops the test here, because the loop below reads the fight's points through this pointer.
    ASSERT_TRUE(fight);
    for (const auto& [key, chest] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (chest->EventId != event->InnerKey()) continue;
        // Every chest of this event is expected to belong to a gym tier, so the prefix isn't
        // checked.
        const auto tier = static_cast<std::uint8_t>(chest->EventPartition.back() - '0');
        const std::int32_t fighters = Storage::GetGrid<GymTierGSI>()->Get(tier)->MaxRoster;
        // With 10 fighters, 4 visits a day, 7 days and 5 points for a fight, the limit would be
        // 1400.
        EXPECT_GE(fighters * visitsADay * event->Duration.TotalDays() * fight->Points, chest->Requirement)
            << chest->EventPartition;
    }
}

TEST_F(PrizesTest, AWeekendIsAlwaysOne) {
    constexpr std::int32_t friday = 5, week = 7;
    for (const auto& [key, event] : Storage::GetGrid<GameEventGSI>()->Values()) {
        if (event->EventSuffixLocKey != "eventSuffixWeekend") continue;
        // 31 December 2023 was a Sunday, so the remainder is 0 for Sunday, 1 for Monday and 5 for
        // Friday. Friday, 5 January 2024, is 5 days later and gives 5. The cast drops the hour of
        // the start.
        const auto day = static_cast<std::int32_t>((event->StartTime - DateTime::Utc(2023, 12, 31)).TotalDays()) % week;
        // Sunday counts as 7 here, so that it comes after Saturday, and the end of Sunday is 8.
        // Friday plus 3 days gives 8 and passes, while Saturday plus 3 days gives 9 and fails.
        const double end = (day == 0 ? week : day) + event->Duration.TotalDays();
        EXPECT_TRUE((day == 0 || day >= friday) && end <= week + 1)
            << Name(*event) << " is called a weekend, but doesn't run between Friday and Sunday.";
        // The event starts again after its visible and hidden time. 3 + 4 days make a week and 14
        // days also pass, but 10 leave a remainder of 3.
        const double every = (event->Duration + event->HiddenDuration).TotalDays();
        EXPECT_EQ(std::fmod(every, week), 0)
            << Name(*event) << " is called a weekend, but its next start is on another day of the week.";
    }
}

}
