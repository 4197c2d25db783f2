/*
 * Checks the rules for buying manager perks: how many levels each has, when the next tier opens
 * and what a level costs. The fixture opens a world with one manager, sets the number of coins
 * exactly and sends upgrades as the player would. Refused upgrades arrive as exceptions.
 */
#include "server/operations/Wallet.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

namespace tolvex::server {
namespace {

struct ManagerPerksTest : StoredWorld {
    std::int64_t manager = 0;

    ManagerPerksTest() {
        Open();
        manager = AddManager("somebody");
    }
    void Own(std::int32_t coins) {
        Do([&](Transaction& work) {
            Player& player = work.PlayerOf(manager);
            // Everything he has is paid away first, so that the balance is exactly the given
            // number and not that much more than before.
            Wallet::Pay(player,
                        {{CurrencyType::TeamChallengeCoin, Wallet::Count(player, CurrencyType::TeamChallengeCoin)}});
            Wallet::Give(player, {{CurrencyType::TeamChallengeCoin, coins}});
        });
    }
    std::int32_t Coins() {
        std::int32_t coins = 0;
        Do([&](Transaction& work) { coins = Wallet::Count(work.PlayerOf(manager), CurrencyType::TeamChallengeCoin); });
        return coins;
    }
    std::int32_t Upgrade(std::int32_t perk) {
        return Ask(manager, Operations::AddorUpgradeManagerPerkOp, {.StoragePerkId = perk}).Perk->LevelId;
    }
};

TEST_F(ManagerPerksTest, TenLevelsOfTheFirstTierOpenTheSecond) {
    constexpr std::int32_t first = 1, second = 2, ofTierTwo = 9;
    Own(10000);
    for (int level = 1; level <= 5; ++level)
        EXPECT_EQ(Upgrade(first), level);
    EXPECT_THROW(Upgrade(first), Refusal) << "it has no more levels";
    // Five levels in the first tier are too few. The five of the second perk make ten, and then
    // the same request succeeds.
    EXPECT_THROW(Upgrade(ofTierTwo), Refusal);
    for (int level = 1; level <= 5; ++level)
        Upgrade(second);
    EXPECT_EQ(Upgrade(ofTierTwo), 1);
    EXPECT_EQ(Ask(manager, Operations::GetManagerPerksOp, {}).ManagerPerks.size(), 3U);
}

TEST_F(ManagerPerksTest, ALevelIsPaidForOnceAndNobodyBuysItWithoutTheCoins) {
    Own(50);
    Upgrade(1);
    // The first level costs 20. The remaining 30 are one coin short of the next level, and the
    // refusal must leave them untouched.
    EXPECT_EQ(Coins(), 30);
    EXPECT_THROW(Upgrade(1), Refusal) << "the second level costs 31";
    EXPECT_EQ(Coins(), 30);
}

}
}
