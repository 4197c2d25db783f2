// Checks that the game's reward tables fit each other.
#include "base/core/Files.h"
#include "server/gladiator/Gladiators.h"
#include "server/seasons/Matchups.h"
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

// The Process member is built before the constructor's body runs, so it already exists when the
// tables are loaded. Each test reads the tables through Storage::GetGrid, which is why the load
// must come first. A blob that can't be read makes value() throw, and the test fails before its
// body starts.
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
    // Within a row the order matters: from the most common kind to the rarest. MakesUpFor relies
    // on it.
    constexpr std::array<std::array<CurrencyType, 4>, 2> kinds{
        {{CommonTalentPoints, RareTalentPoints, EpicTalentPoints, LegendaryTalentPoints},
         {DisciplineCommonKnowledgeScrolls, DisciplineLegendaryKnowledgeScrolls}}};
    // For the same item only the count decides. This comes before the search by rarity, which
    // would otherwise find the item itself and accept 3 pieces in place of 5.
    if (better.ItemId == worse.ItemId) return better.Count >= worse.Count;
    return std::ranges::any_of(kinds, [&](const auto& kind) {
        // The second search starts at the worse item, so only kinds further right can make up for
        // it. Counts no longer matter here: one EpicTalentPoints makes up for 50
        // CommonTalentPoints, but 50 common ones never make up for an epic one.
        const auto low = std::ranges::find(kind, worse.CurrencyType());
        return low != kind.end() && std::find(low, kind.end(), better.CurrencyType()) != kind.end();
    });
}

// The rewards of one list, by rank: rank 1 is the best.
using Ranks = std::map<std::int32_t, ItemIdCounts>;

// Compares each rank with the next better one only. That is enough, because what makes up for an
// item is itself made up for one rank higher, so a fall between distant ranks shows up at some
// pair of neighbours.
void ExpectNoFall(const std::string& list, const Ranks& ranks) {
    // A list comes into being when its first rank is assigned, so the map has at least one entry
    // and std::next is valid. A list with a single rank has nothing to compare.
    for (auto worse = std::next(ranks.begin()); worse != ranks.end(); ++worse) {
        const auto better = std::prev(worse);
        // The better rank may have further items. Each item of the worse rank is looked up on its
        // own, so one rare item can make up for several.
        for (const ItemIdCount& item : worse->second)
            EXPECT_TRUE(std::ranges::any_of(better->second, [&](const auto& one) { return MakesUpFor(one, item); }))
                << list << ": rank " << worse->first << " gets " << NameOf(item) << ", but the better rank "
                << better->first << " gets less of it.";
    }
}

std::string Name(const GameEventGRSI& event) {
    return "The event " + event.LocKey;
}

}

// Collects all lists first and compares them at the end, since the map has to sort the ranks
// before neighbours mean anything. Where a higher number is better, such as a level, stage or
// requirement, it is stored negated: level 12 becomes -12 and so comes before level 1 as -1.
TEST_F(PrizesTest, ABetterRankNeverGetsLess) {
    std::map<std::string, Ranks> lists;
    for (const auto& [key, row] : Storage::GetGrid<DailyRankingRewardsGSI>()->Values())
        lists["The daily league pay"][static_cast<std::int32_t>(row->Division)] = row->Reward;
    // Each partition of an event is a list of its own, because its places are counted separately.
    // The row's event must exist, as its name is read through the pointer.
    for (const auto& [key, row] : Storage::GetGrid<GameEventToplistRewardGSI>()->Values())
        lists[Name(*Storage::GetGrid<GameEventGSI>()->Get(row->EventId)) + " " + row->EventPartition][row->Position] =
            row->ItemContents;
    for (const auto& [key, row] : Storage::GetGrid<FightClubRewardsGSI>()->Values()) {
        // The same reward goes into two lists: by place within a level, and by level for the same
        // place. A reward must not fall in either direction.
        lists["The fight club of level " + std::to_string(row->FighterLevel)][row->Position] = row->Rewards;
        lists["The fight club's place " + std::to_string(row->Position) + " by level"][-row->FighterLevel] =
            row->Rewards;
    }
    for (const auto& [key, row] : Storage::GetGrid<OfficialTournamentRewardsGSI>()->Values()) {
        ItemIdCounts all = row->Rewards;
        // Skill points have a column of their own. Added to a copy as an item, they are compared
        // like the rest.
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
    // Here too both directions count: more damage to the same boss, and the same damage rank at a
    // later boss.
    for (const auto& [key, row] : Storage::GetGrid<TeamChallengeRewardBonusesGSI>()->Values()) {
        lists["The damage to boss " + std::to_string(row->Stage)][row->DamageRank] = row->Reward;
        lists["Damage rank " + std::to_string(row->DamageRank) + " by boss"][-row->Stage] = row->Reward;
    }
    for (const auto& [list, ranks] : lists)
        ExpectNoFall(list, ranks);
}

TEST_F(PrizesTest, AWeekendIsAlwaysOne) {
    constexpr std::int32_t friday = 5, week = 7;
    for (const auto& [key, event] : Storage::GetGrid<GameEventGSI>()->Values()) {
        if (event->EventSuffixLocKey != "eventSuffixWeekend") continue;
        // The 31st of December 2023 was a Sunday, so 0 stands for Sunday and 5 for Friday. The
        // cast cuts off the time of day.
        const auto day = static_cast<std::int32_t>((event->StartTime - DateTime::Utc(2023, 12, 31)).TotalDays()) % week;
        // Sunday counts as 7 here, so that the end can be compared with 8, the midnight after
        // Sunday. Friday with 3 days gives 5 + 3 = 8 and passes, with 4 days it gives 9 and fails.
        const double end = (day == 0 ? week : day) + event->Duration.TotalDays();
        EXPECT_TRUE((day == 0 || day >= friday) && end <= week + 1)
            << Name(*event) << " is called a weekend, but doesn't run between Friday and Sunday.";
        // The time from one start to the next. With 3 days and 4 hidden ones it is 7 and the
        // weekday stays; with 3 and 3 each start would be a day earlier in the week.
        const double every = (event->Duration + event->HiddenDuration).TotalDays();
        EXPECT_EQ(std::fmod(every, week), 0)
            << Name(*event) << " is called a weekend, but its next start is on another day of the week.";
    }
}

}
