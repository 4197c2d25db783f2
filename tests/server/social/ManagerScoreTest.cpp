/*
 * Checks a manager's score, which is made up of points for separate factors. The tests change
 * fighters, deeds or currencies in a transaction and read the factors again with
 * GetManagerScoreOp. The sum of the factors must then appear as the manager's Trophies, but only
 * after a further request that changes the manager. The other tests find profiles by a number and
 * buy avatars.
 */
#include "server/fighters/Roster.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/enums/ManagerScoreFactors.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

namespace tolvex::server {
namespace {

struct ManagerScoreTest : StoredWorld {
    std::int64_t manager = 0;

    ManagerScoreTest() {
        Open();
        manager = AddManager("somebody");
    }
    // Sends a new request each time, so a call after a transaction sees its changes.
    std::int32_t Brings(ManagerScoreFactors factor) {
        return Ask(manager, Operations::GetManagerScoreOp, {}).factors.At(static_cast<std::uint8_t>(factor));
    }
    std::int32_t Own(CurrencyType item) { return Owned(manager, item); }
};

TEST_F(ManagerScoreTest, AchievementsRaiseTheScoreAndTheNextRequestUpdatesTheRank) {
    using enum ManagerScoreFactors;
    EXPECT_EQ(Ask(manager, Operations::GetManagerScoreOp, {}).factors.Size(), 12U);
    EXPECT_EQ(Brings(gymTier), 200);
    const std::int32_t levels = Brings(fightersLevels);
    std::int64_t fighter = 0;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Fighter& added = Roster::AddFighter(player, 4, 300);
        fighter = added.Id;
        for (const FightCategory kind :
             {FightCategory::FightClub, FightCategory::QuickFightRanked, FightCategory::FightClub})
            added.Award({.FightCategory = kind});
        Deeds::Report(player, QuestAction::WinFightClub);
        // Gives just what is missing to 2500, whatever the manager started with, so the factor
        // below is exactly 25, one point for every hundred.
        Wallet::Give(player, {{CurrencyType::Prestige, 2500 - Wallet::Count(player, CurrencyType::Prestige)}});
    });
    const std::int32_t level = Transact([&](Transaction& tx) { return tx.Read<Fighter>(fighter)->Level; });
    EXPECT_GT(level, 0);
    // A level is worth 20 points on top of what the first fighters brought: a new fighter of level
    // 3 would add 60.
    EXPECT_EQ(Brings(fightersLevels), levels + 20 * level);
    EXPECT_EQ(Brings(fightClubs), 15);
    EXPECT_EQ(Brings(championBelts), 500) << "medals are no belts";
    EXPECT_EQ(Brings(tournamentBelts), 0);
    EXPECT_EQ(Brings(prestige), 25);

    Ask(manager, Operations::UpdateUserAvatarsOp, {.AvatarId = 7}); // costs credits, so it changes the manager
    std::int32_t sum = 0;
    for (const auto& [factor, points] : Ask(manager, Operations::GetManagerScoreOp, {}).factors)
        sum += points;
    // The sum is read after the avatar request, so it can be compared with the Trophies which that
    // request has brought up to date.
    EXPECT_EQ(Own(CurrencyType::Trophies), sum);
    const auto profile = Ask(manager, Operations::ManagerProfileInfoOp, {.UserId = manager});
    EXPECT_EQ(profile.ManagerProfileInfos.front()->Trophies, sum);
}

TEST_F(ManagerScoreTest, ANumberFindsTheManagerWithThatIdAndThoseWithThatName) {
    const std::string number = std::to_string(manager);
    const std::int64_t named = AddManager("named");
    // This gym's name contains the other manager's id, so the same number matches one manager by
    // id and one by name. The match by id must come first.
    Transact([&](Transaction& tx) { tx.Change<Manager>(named)->GymName = number + " Club"; });
    std::vector<std::int64_t> found;
    for (const auto& one :
         Ask(named, Operations::ManagerProfileInfoOp, {.UserId = manager, .Query = number}).ManagerProfileInfos)
        found.push_back(one->UserId);
    EXPECT_EQ(found, (std::vector{manager, named}));
}

TEST_F(ManagerScoreTest, AnAvatarCostsCreditsAndMustExist) {
    const std::int32_t credits = Own(CurrencyType::Credits);
    Ask(manager, Operations::UpdateUserAvatarsOp, {.AvatarId = 7});
    // An avatar costs 25 credits.
    EXPECT_EQ(Own(CurrencyType::Credits), credits - 25);
    EXPECT_THROW(Ask(manager, Operations::UpdateUserAvatarsOp, {.AvatarId = 7}), Refusal) << "already owned";
    EXPECT_THROW(Ask(manager, Operations::UpdateUserAvatarsOp, {.AvatarId = 4711}), Refusal);
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        // Pays away all that is left. Avatar 8 hasn't been bought yet, so this refusal is about
        // the missing credits and not about owning it already.
        Wallet::Pay(player, {{CurrencyType::Credits, Wallet::Count(player, CurrencyType::Credits)}});
    });
    EXPECT_THROW(Ask(manager, Operations::UpdateUserAvatarsOp, {.AvatarId = 8}), Refusal);
}

}
}
