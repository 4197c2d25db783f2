/*
 * Checks a manager's perks from purchase to effect: the cost and order of levels, and what a perk
 * changes in fights, rewards, rest, prices and chests. The fixture opens a stored world and adds
 * one manager in its constructor. Own and Have then replace the coins and the perk list in a
 * transaction, so a test can go from one perk to the next with the same manager. Purchases go
 * through the server's operations, while the effects on fights, rewards and chests are read
 * straight from Perks inside a transaction.
 */
#include "server/player/ManagerPerks.h"
#include "server/foundation/Adds.h"

#include "base/core/RandomGenerator.h"
#include "server/combat/Bonus.h"
#include "server/player/Wallet.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/PlayerPerks.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {
namespace {

struct ManagerPerksTest : StoredWorld {
    std::int64_t manager = 0;

    ManagerPerksTest() {
        Open();
        manager = AddManager("somebody");
    }
    // Pays out whatever the manager has before giving the new amount, so the balance ends at
    // exactly `coins` instead of growing by it.
    void Own(std::int32_t coins) {
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            Wallet::Pay(player,
                        {{CurrencyType::TeamChallengeCoin, Wallet::Count(player, CurrencyType::TeamChallengeCoin)}});
            Wallet::Give(player, {{CurrencyType::TeamChallengeCoin, coins}});
        });
    }
    // Gives the manager only this perk, at its first level.
    void Have(ManagerPerks perk) {
        Transact([&](Transaction& tx) {
            tx.PlayerOf(manager).Get<ManagerPerksState>().Perks = {
                {.PerkId = static_cast<std::int32_t>(perk), .LevelId = 1, .ManagerId = manager}};
        });
    }
    std::int32_t Coins() { return Owned(manager, CurrencyType::TeamChallengeCoin); }
    // A refused request leaves Ask as a Refusal, so the level is read from the answer only when
    // the upgrade went through.
    std::int32_t Upgrade(std::int32_t perk) {
        return Ask(manager, Operations::AddorUpgradeManagerPerkOp, {.StoragePerkId = perk}).Perk->LevelId;
    }
};

TEST_F(ManagerPerksTest, TenLevelsOfTheFirstTierOpenTheSecond) {
    // Five levels in each of two perks make the ten that the second tier needs: perk 9 is refused
    // after the first five and accepted after all ten.
    constexpr std::int32_t first = 1, second = 2, ofTierTwo = 9;
    // Coins must not run out here, or a refusal could come from the balance instead of the level
    // limit or the tier.
    Own(10000);
    for (int level = 1; level <= 5; ++level)
        EXPECT_EQ(Upgrade(first), level);
    EXPECT_THROW(Upgrade(first), Refusal) << "the perk is at its limit";
    EXPECT_THROW(Upgrade(ofTierTwo), Refusal);
    for (int level = 1; level <= 5; ++level)
        Upgrade(second);
    EXPECT_EQ(Upgrade(ofTierTwo), 1);
    // A perk is listed once whatever its level, so eleven upgrades leave three entries.
    EXPECT_EQ(Ask(manager, Operations::GetManagerPerksOp, {}).ManagerPerks.size(), 3U);
}

TEST_F(ManagerPerksTest, ALevelIsPaidForOnceAndNeedsEnoughCoins) {
    // The first level takes 20 of the 50 coins. The 30 that remain are one short of the second
    // level's price, so the refusal is checked right at the boundary.
    Own(50);
    Upgrade(1);
    EXPECT_EQ(Coins(), 30);
    EXPECT_THROW(Upgrade(1), Refusal) << "the second level costs 31";
    EXPECT_EQ(Coins(), 30);
}

TEST_F(ManagerPerksTest, PerksHelpFightersAndSomeOnlyAgainstABoss) {
    struct Case {
        ManagerPerks perk;
        FightEffect effect;
        double value;
        bool againstAll;
    };
    for (const Case& one : {Case{ManagerPerks::perk_strong_resolve, FightEffect::energy, 5, true},
                            Case{ManagerPerks::perk_adrenaline_pump, FightEffect::energy_regeneration, 0.05, true},
                            Case{ManagerPerks::perk_fighting_spirit, FightEffect::health, 0.02, true},
                            Case{ManagerPerks::perk_weak_point_analysis, FightEffect::damage, 0.04, false},
                            Case{ManagerPerks::perk_SteelBuster, FightEffect::damage_taken, -0.04, false}}) {
        SCOPED_TRACE(static_cast<int>(one.perk));
        Have(one.perk);
        Transact([&](Transaction& tx) {
            for (const bool againstBoss : {false, true}) {
                // Adding up all bonuses with the effect also covers a perk that gives none: the
                // sum then stays 0, which is what a boss perk must give in an ordinary fight.
                double sum = 0;
                for (const Bonus& bonus : Perks::InFight(tx.PlayerOf(manager), againstBoss))
                    if (bonus.effect == one.effect) sum += bonus.value;
                // The condition groups as (againstBoss || againstAll) ? value : 0.
                EXPECT_NEAR(sum, againstBoss || one.againstAll ? one.value : 0, 1e-6) << againstBoss;
            }
        });
    }
}

TEST_F(ManagerPerksTest, PerksRaiseTheManagersEarnings) {
    // Five percent of either amount is a whole number, 50 cash or 5 prestige, so rounding can't
    // blur the exact comparison.
    const ItemIdCounts reward{{CurrencyType::Cash, 1000}, {CurrencyType::Prestige, 100}};
    const auto fight = [&](ManagerPerks kind) {
        return Transact([&](Transaction& tx) { return Perks::OnFightReward(tx.PlayerOf(manager), kind, reward); });
    };
    Have(ManagerPerks::perk_opportunistic_fighter);
    EXPECT_EQ(fight(ManagerPerks::perk_campaign_master),
              (ItemIdCounts{{CurrencyType::Cash, 1000}, {CurrencyType::Prestige, 105}}));
    Have(ManagerPerks::perk_campaign_master);
    EXPECT_EQ(fight(ManagerPerks::perk_campaign_master),
              (ItemIdCounts{{CurrencyType::Cash, 1050}, {CurrencyType::Prestige, 100}}));
    EXPECT_EQ(fight(ManagerPerks::perk_tournament_hero), reward) << "only for the campaign";

    // Works out the rules at level 5 without the stored world. Five levels raise the limit by 25,
    // in line with the 5 that the first level gives in the test of the rest limit below.
    const auto stamina = [](ManagerPerks perk) { return PlayerPerks{.Manager = {{perk, 5}}}.ForStamina(); };
    EXPECT_FLOAT_EQ(stamina(ManagerPerks::perk_coaching_experience).PerkMaxStamina, 25);
    EXPECT_FLOAT_EQ(stamina(ManagerPerks::perk_coaching_experience2).PerkRecovery, 0.25F);
    EXPECT_NEAR((PlayerPerks{.Manager = {{ManagerPerks::perk_peer_pressure, 5}}}.MoreTeamCoins()), 25, 1e-4);
}

TEST_F(ManagerPerksTest, ReportsTheHigherRestLimitOfAllFighters) {
    // Returns the rest limits of the fighters that ending a request marks as changed. An empty
    // list means that the player had nothing new to learn.
    const auto told = [&] { // with the response to the manager's next request
        std::vector<double> caps;
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            EndRequest(player);
            for (const auto& fighter : player.Changes.ChangedFighters)
                caps.push_back(fighter->MaxStaminaCap);
        });
        return caps;
    };
    Have(ManagerPerks::perk_coaching_experience);
    const std::vector<double> with = told();
    // This has to stop the test, because front() below needs at least one fighter.
    ASSERT_FALSE(with.empty());
    EXPECT_TRUE(told().empty()) << "already reported";
    Have(ManagerPerks::perk_coaching_experience2);
    // Losing the perk must be reported for just as many fighters as gaining it, now with a limit
    // that is 5 lower.
    const std::vector<double> without = told();
    ASSERT_EQ(without.size(), with.size());
    EXPECT_EQ(with.front(), without.front() + 5);
}

TEST_F(ManagerPerksTest, ClothesCostThePriceThatIsShown) {
    // The perk takes four percent off at its first level: 2400 * 96 / 100 = 2304.
    constexpr std::int32_t shorts = 5005, usual = 2400;
    Have(ManagerPerks::perk_renowned_influencer3);
    const auto cash = [&] { return Owned(manager, CurrencyType::Cash); };
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, usual}}); });
    const std::int32_t before = cash();
    Ask(manager, Operations::UnlockCustomizationItemsOp, {.AssetIds = {shorts}});
    EXPECT_EQ(before - cash(), usual * 96 / 100);
}

// At the first level, one chest in twenty holds one more.
TEST_F(ManagerPerksTest, ALuckyManagerFindsMoreInChests) {
    constexpr int chests = 2000;
    const ItemIdCounts scrolls{{CurrencyType::Cash, 500}, {CurrencyType::DisciplineCommonKnowledgeScrolls, 1}};
    const ItemIdCounts tickets{{CurrencyType::TournamentTicket, 1}};
    const auto found = [&](const ItemIdCounts& chest) {
        std::int32_t count = 0;
        // The seed is the same in each call, so the counts are repeatable and differ only through
        // the perk and the chest.
        RandomGenerator random(7);
        Transact([&](Transaction& tx) {
            for (int i = 0; i < chests; ++i)
                for (const ItemIdCount& more : Perks::LuckWith(tx.PlayerOf(manager), chest, random)) {
                    // The extra item must be of the kind that comes last in the chest: scrolls,
                    // not the cash before them.
                    EXPECT_EQ(more.CurrencyType(), chest.back().CurrencyType());
                    count += more.Count;
                }
        });
        return count;
    };
    EXPECT_EQ(found(scrolls), 0);
    Have(ManagerPerks::perk_Bookworm);
    // 2000 chests give about 100 extra items. The margin of 30 allows for chance.
    EXPECT_NEAR(found(scrolls), chests / 20, 30);
    EXPECT_EQ(found(tickets), 0);
    Have(ManagerPerks::perk_FightClubRegular);
    EXPECT_NEAR(found(tickets), chests / 20, 30);
}

}
}
