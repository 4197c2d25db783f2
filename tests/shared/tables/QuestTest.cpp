/*
 * Checks the search for the last tutorial quest and the scaling of quest rewards by gym tier. The
 * chain tests replace the quest table, load it again and ask for the final quest, so each table
 * shape is judged on its own. The reward test combines quests, item quests, actions and gym tiers
 * in one load.
 */
#include "support/TableTest.h"

#include "shared/tables/GymTierGSI.h"
#include "shared/tables/QuestActionGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/QuestItemsGSI.h"

namespace tolvex {

namespace {

class QuestTest : public TableTest {
protected:
    static std::int64_t LastOfChain() { return QuestGSIExt::GetFinalOnboardingQuest(*Grid<QuestGSI>())->InnerKey(); }
};

}

// QuestIds names the quest that comes before. The first table therefore reads 5, 7, 6, and quest 9
// does not extend the chain because its ForceNavigate is false.
TEST_F(QuestTest, RequiresASingleChainOfTutorialQuests) {
    Add<QuestGSI>("key | QuestIds | ForceNavigate", "7 | 5 | true", "6 | 7 | true", "9 | 6 | false", "5 | | true");
    Load();
    EXPECT_EQ(LastOfChain(), 6);

    Add<QuestGSI>("key | QuestIds | ForceNavigate", "5 | | true");
    Load();
    EXPECT_EQ(LastOfChain(), 5);

    // A gap, a cycle and an empty table.
    Add<QuestGSI>("key | QuestIds | ForceNavigate", "5 | | true", "6 | 9 | true");
    Load();
    EXPECT_THROW(LastOfChain(), InvalidOperationError);
    // Each quest waits for the other, so the chain has no first quest.
    Add<QuestGSI>("key | QuestIds | ForceNavigate", "5 | 6 | true", "6 | 5 | true");
    Load();
    EXPECT_THROW(LastOfChain(), InvalidOperationError);
    Add<QuestGSI>("key | QuestIds | ForceNavigate");
    Load();
    EXPECT_THROW(LastOfChain(), InvalidOperationError);
}

TEST_F(QuestTest, TheChainHasAtMost200Steps) {
    std::vector<std::string> rows{"1 | | true"};
    // The rows stay between calls, so the second call only appends quest 201, which follows quest
    // 200.
    const auto load = [&](int length) {
        while (rows.size() < static_cast<std::size_t>(length))
            rows.push_back(std::to_string(rows.size() + 1) + " | " + std::to_string(rows.size()) + " | true");
        AddRows(StorageKeyType::Quests, "key | QuestIds | ForceNavigate", {rows.begin(), rows.end()});
        Load();
    };
    load(200);
    EXPECT_EQ(LastOfChain(), 200);
    load(201);
    EXPECT_THROW(LastOfChain(), InvalidOperationError);
}

// With a multiplier of 2 for tier 1, the daily quest pays 200 instead of 100 and the one-time
// quest still pays 100.
TEST_F(QuestTest, ScalesOnlyDailyQuestsByGymTier) {
    Add<QuestGSI>("key | Type | Action | Reward", "1 | Daily | BuyItem | 1000_100", "2 | OneTime | BuyItem | 1000_100",
                  "3 | Daily | BuyGym |");
    Add<QuestItemsGSI>("key | Action | Reward", "10001 | Spend | 1000_100");
    Add<GymTierGSI>("key | DailyObjectivesCashMultiplier", "1 | 2");
    Add<QuestActionGSI>("key | Action", "BuyItem | BuyItem");
    Load();
    const auto quests = Grid<QuestGSI>();
    EXPECT_EQ(quests->Get(1)->GetScaledRewards(1, {}), Items("1000_200"));
    EXPECT_EQ(quests->Get(2)->GetScaledRewards(1, {}), Items("1000_100"));
    EXPECT_EQ(QuestGSIExt::WithAction(*quests, QuestAction::BuyItem).size(), 2U);

    const std::shared_ptr<const IDayQuest> spending = Grid<QuestItemsGSI>()->Get(10001);
    EXPECT_EQ(spending->GetScaledRewards(1, {}), Items("1000_100"));
    EXPECT_EQ(static_cast<int>(spending->GetActionCode()), 2);
    // The row gives no Enabled column, so this is the default.
    EXPECT_TRUE(spending->Enabled);
    EXPECT_EQ(Grid<QuestActionGSI>()->Get(QuestAction::BuyItem)->InformationText(),
              "QuestActions_BuyItem_InformationText_");
}

}
