/*
 * Lets a simulated player live through the story day by day and checks that each finished quest
 * pays what its table row promises. Item movements collect in one shared list, which the check on
 * each visit compares with the promised rewards and then empties, so a reward has to arrive
 * between two checks. The same check measures the time between finished tasks, which the tests use
 * as a limit on waiting.
 */
#include "FreePlayer.h"
#include "base/core/Format.h"
#include "base/core/Seconds.h"
#include "server/Adds.h"
#include "server/operations/Account.h"
#include "server/operations/Bonuses.h"
#include "server/operations/Gym.h"
#include "server/operations/QuestBook.h"
#include "server/operations/Wallet.h"
#include "shared/data/Storage.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>

namespace tolvex::server {

namespace {

// Everything that players have received since the last look.
std::vector<ItemIdCounts>& Received() {
    static std::vector<ItemIdCounts> received;
    return received;
}
const Adds<ItemsMoved> received([](Player&, ItemsMoved& moved) {
    if (!moved.AreSpent) Received().push_back(moved.Items);
});

struct StoryTest : StoredWorld {
    std::optional<FreePlayer> player;
    std::set<std::int16_t> paid;
    std::int32_t lastTask = 0;
    std::int32_t longestWait = 0;

    StoryTest() {
        Files::Write(folder.Path() / "settings.json", "{}");
        Open();
        // The list is static and outlives a test, so whatever came in earlier has to go before the
        // player appears.
        Received().clear();
        player.emplace(*this, "annaGuest");
        player->onVisit = [this] { Transact([this](Transaction& tx) { CheckRewards(tx.PlayerOf(player->Id())); }); };
    }

    // Each finished part of the story must have given what its table promises.
    void CheckRewards(Player& owner) {
        for (const UserQuestDTO& quest : QuestBook(owner).All()) {
            const auto row = Storage::GetGrid<QuestGSI>()->Get(quest.StorageQuestId);
            if (!row || row->Type != QuestType::Story) continue;
            const bool isChapter = row->Action == QuestAction::CompleteChapterX;
            // The insert stands last on purpose: a quest that is still in progress, or a chapter
            // not yet rewarded, must not enter the set, or its reward would never be checked
            // later.
            if (quest.QuestStatus == QuestStatus::InProgress ||
                (isChapter && quest.QuestStatus != QuestStatus::Rewarded) || !paid.insert(quest.StorageQuestId).second)
                continue;
            const ItemIdCounts promised =
                row->GetScaledRewards(Gyms::HighestTier(owner), owner.Get<AccountState>().Cohorts);
            // The whole reward must have come as one movement equal to the promise; two movements
            // that add up to it don't count.
            EXPECT_TRUE(std::ranges::count(Received(), promised)) << "the reward of quest " << quest.StorageQuestId;
            for (const std::int32_t feature : row->Unlocks)
                EXPECT_TRUE(Features::Has(owner, static_cast<Unlocks>(feature))) << "feature " << feature;
            for (const std::int32_t asset : row->RewardCustomizationItems)
                EXPECT_TRUE(std::ranges::count(owner.Get<BonusState>().UnlockedAssets, asset)) << "asset " << asset;
            // Zero means that no task has been finished yet, so the first one has no wait.
            if (lastTask != 0) longestWait = std::max(longestWait, quest.CompletedAt - lastTask);
            lastTask = std::max(lastTask, quest.CompletedAt);
        }
        Received().clear();
    }
};

}

TEST_F(StoryTest, AFreePlayerFinishesThreeChaptersInFiveDays) {
    constexpr int days = 5, chapters = 3;
    while (player->ChaptersDone() < chapters && player->Day() < days)
        player->LiveADay();
    EXPECT_EQ(player->ChaptersDone(), chapters);
    if (HasFailure()) std::cout << player->Diary();
}

TEST_F(StoryTest, AFreePlayerReachesTheEndWithoutLongWaits) {
    constexpr int mostDays = 60, mostDaysWithoutATask = 6;
    while (!player->IsStoryOver() && player->Day() < mostDays)
        player->LiveADay();
    // The wait is measured only between finished tasks, so a story that gets stuck shows up here
    // and not in the longest wait.
    EXPECT_TRUE(player->IsStoryOver());
    EXPECT_LE(longestWait, mostDaysWithoutATask * day);
    if (HasFailure()) std::cout << player->Diary();
}

// Shows what a player does and waits for in a long career:
//   HOLLOWGRIP_DAYS=160 build/play/bin/server-career-test --gtest_also_run_disabled_tests --gtest_filter='*LongCareer'
TEST_F(StoryTest, DISABLED_LongCareer) {
    const char* days = std::getenv("HOLLOWGRIP_DAYS");
    while (player->Day() < (days ? std::atoi(days) : 160)) {
        player->LiveADay();
        std::cout << player->Summary() << std::endl;
    }
    std::cout << player->Diary() << "longest wait for a task: " << longestWait / day << " days\n";
}

}
