/*
 * Plays a free player's career day by day against a server world and checks that the story pays
 * what it promises and finishes in time. A handler registered at start-up gathers every unspent
 * item movement in one shared list. On each visit the fixture compares that list with the quests
 * that have just ended, notes the gaps between completions and empties the list. Begin has to come
 * first in a test, since it clears that list and creates the player. The two parameterized suites
 * limit the number of days, while the disabled test only prints a career for reading.
 */
#include "FreePlayer.h"
#include "base/core/Format.h"
#include "base/core/Seconds.h"
#include "base/core/StringExtensions.h"
#include "server/foundation/Adds.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "shared/data/Storage.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>

namespace tolvex::server {

namespace {

// Everything that players have received since the last look.
std::vector<ItemIdCounts>& Received() {
    // A function-local static is built on first use, so the list exists whenever the handler is
    // first called. It outlives the single test, which is why Begin clears it.
    static std::vector<ItemIdCounts> received;
    return received;
}
const Adds<ItemsMoved> received([](Player&, ItemsMoved& moved) {
    if (!moved.AreSpent) Received().push_back(moved.Items);
});

struct StoryTest : StoredWorld {
    std::optional<FreePlayer> player;
    // Ids of the quests already checked. Quests stay in the book after they end, so without this
    // set they would be checked again on later visits, when their items are no longer in the list.
    std::set<std::int16_t> paid;
    // Completion time of the latest story quest seen so far; 0 means that none has ended, so the
    // first one adds no wait.
    std::int32_t lastTask = 0;
    std::int32_t longestWait = 0;

    StoryTest() {
        Files::Write(folder.Path() / "settings.json", "{}");
        Open();
    }

    void Begin(const FreePlayer::Habits& habits) {
        // Cleared before the player is created, so whatever is given during creation still counts
        // at the first check.
        Received().clear();
        player.emplace(*this, "annaGuest", habits);
        player->onVisit = [this] { Transact([this](Transaction& tx) { CheckRewards(tx.PlayerOf(player->Id())); }); };
    }

    // Each chapter must have given what its table promises.
    void CheckRewards(Player& owner) {
        for (const UserQuestDTO& quest : QuestBook(owner).All()) {
            const auto row = Storage::GetGrid<QuestGSI>()->Get(quest.StorageQuestId);
            if (!row || row->Type != QuestType::Story) continue;
            const bool isChapter = row->Action == QuestAction::CompleteChapterX;
            // Chapters count only once they are rewarded, other story quests as soon as they leave
            // InProgress. The insertion must stay last: it has a side effect, and an unfinished
            // quest that got into the set would never be checked.
            if (quest.QuestStatus == QuestStatus::InProgress ||
                (isChapter && quest.QuestStatus != QuestStatus::Rewarded) || !paid.insert(quest.StorageQuestId).second)
                continue;
            // The promise is scaled by the player's tier and cohorts as they are at this visit,
            // not as they were when the quest began.
            const ItemIdCounts promised =
                row->GetScaledRewards(Gyms::HighestTier(owner), owner.Get<AccountState>().Cohorts);
            // One movement must equal the whole promise. A reward split over two movements, or
            // merged with other items, would not be found.
            if (isChapter)
                EXPECT_TRUE(std::ranges::count(Received(), promised)) << "the reward of quest " << quest.StorageQuestId;
            for (const std::int32_t feature : row->Unlocks)
                EXPECT_TRUE(Features::Has(owner, static_cast<Unlocks>(feature))) << "feature " << feature;
            for (const std::int32_t asset : row->RewardCustomizationItems)
                EXPECT_TRUE(std::ranges::count(owner.Get<BonusState>().UnlockedAssets, asset)) << "asset " << asset;
            // With lastTask at 1000 and a quest completed at 1600 the wait is 600. A quest
            // completed before lastTask gives a negative gap, which max ignores, and it doesn't
            // move lastTask back either.
            if (lastTask != 0) longestWait = std::max(longestWait, quest.CompletedAt - lastTask);
            lastTask = std::max(lastTask, quest.CompletedAt);
        }
        // Items from this visit must not vouch for a chapter that ends later.
        Received().clear();
    }
};

struct Life {
    std::string name;
    FreePlayer::Habits habits;
    int chapters = 0, days = 0;
};
struct FirstChaptersTest : StoryTest, testing::WithParamInterface<Life> {};
struct WholeStoryTest : StoryTest, testing::WithParamInterface<FreePlayer::Recruits> {};

}

TEST_P(FirstChaptersTest, AreFinishedInTime) {
    Begin(GetParam().habits);
    // The day limit keeps a stuck player from looping forever. Progress is looked at between days,
    // so a day that carries the player past the wanted number of chapters also fails the equality
    // below.
    while (player->ChaptersDone() < GetParam().chapters && player->Day() < GetParam().days)
        player->LiveADay();
    EXPECT_EQ(player->ChaptersDone(), GetParam().chapters);
    if (HasFailure()) std::cout << player->Diary();
}
// Each life gives a habit, the chapters to reach and the days allowed: the weekend player has 49
// days for 8 chapters. The names become part of the test names, so they must be unique and free of
// spaces.
INSTANTIATE_TEST_SUITE_P(ByPlayersWho, FirstChaptersTest,
                         testing::Values(Life{"ComeThreeTimesADay", {}, 3, 5},
                                         Life{"ComeOnlyAtWeekends", {.comesAtWeekends = true}, 8, 49},
                                         Life{"LeaveForADayAfterEachLesson", {.leavesAfterLessons = true}, 3, 12},
                                         Life{"ThrowAllAwayAfterEachChapter", {.throwsAllAway = true}, 5, 14}),
                         [](const auto& life) { return life.param.name; });

TEST_P(WholeStoryTest, EndsWithoutLongWaits) {
    constexpr int mostDays = 60, mostDaysWithoutATask = 8; // fighters can only rise in the league once a week
    Begin({.recruits = GetParam()});
    while (!player->IsStoryOver() && player->Day() < mostDays)
        player->LiveADay();
    EXPECT_TRUE(player->IsStoryOver());
    // The longest wait may be eight days, one more than the week between two chances to rise in
    // the league.
    EXPECT_LE(longestWait, mostDaysWithoutATask * day);
    if (HasFailure()) std::cout << player->Diary();
}
INSTANTIATE_TEST_SUITE_P(ForFreePlayersWith, WholeStoryTest,
                         testing::Values(FreePlayer::Recruits::Everybody, FreePlayer::Recruits::Nobody),
                         [](const auto& recruits) {
                             return recruits.param == FreePlayer::Recruits::Nobody ? "ASmallTeam" : "AFullGym";
                         });

// Shows what a player does and waits for in a long career; docs/tests.md lists the variables.
TEST_F(StoryTest, DISABLED_LongCareer) {
    const auto setting = [](const char* name, const char* usual) {
        // A variable that is set but empty counts as set, so it replaces the usual value.
        const char* const value = std::getenv(name);
        return std::string(value ? value : usual);
    };
    const auto habits = StringExtensions::SplitToArray<std::string>(setting("HOLLOWGRIP_HABITS", ""), ',');
    const auto isSet = [&](const char* habit) { return std::ranges::count(habits, habit) > 0; };
    using enum FreePlayer::Recruits;
    FreePlayer::Recruits recruits = Everybody;
    // The last match in this order wins: "women,nobody" recruits nobody, whatever the order in the
    // variable.
    for (const auto& [habit, kind] :
         {std::pair("women", Women), {"heavyweights", Heavyweights}, {"grapplers", Grapplers}, {"nobody", Nobody}})
        if (isSet(habit)) recruits = kind;
    Begin({.hours = StringExtensions::SplitToArray<int>(setting("HOLLOWGRIP_HOURS", "8,13,20"), ','),
           .comesAtWeekends = isSet("weekends"),
           .leavesAfterLessons = isSet("leaves"),
           .throwsAllAway = isSet("throws"),
           .resetsSkills = isSet("resets"),
           .leavesCompetitions = isSet("deserts"),
           .recruits = recruits});
    while (player->Day() < std::stoi(setting("HOLLOWGRIP_DAYS", "160"))) {
        player->LiveADay();
        // std::endl flushes, so each day can be read while the career is still running.
        std::cout << player->Summary() << std::endl;
    }
    std::cout << player->Diary() << "longest wait for a task: " << longestWait / day << " days\n";
}

}
