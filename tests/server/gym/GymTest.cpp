/*
 * A manager's gym is upgraded, rearranged, sold from, bought for and moved by requests to the
 * server, and the tests compare the stored state before and after. The fixture begins with a
 * veteran who already has one item in upgrade and one in use for training; a test that would be
 * blocked by them ends them first. See reads the player's state within a transaction, and Count
 * and Item look up single values. Refused gives the error code of a request, so a test can tell
 * which rule turned it down. Earnings depend on time, which the tests let pass by moving the
 * device clock.
 */
#include "server/gym/Gym.h"

#include "base/core/DeviceClock.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/enums/CurrencyType.h"
#include "shared/messages/GymStash.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace tolvex::server {

namespace {

struct GymTest : StoredWorld {
    // These are ids of single items in the veteran's gym. Rows of the item table have other
    // numbers, which an item names in its StorageItemId.
    static constexpr std::int64_t Dummy = 5;
    static constexpr std::int64_t InUpgrade = 6;  // already in upgrade when the manager begins
    static constexpr std::int64_t InTraining = 3; // a fighter trains there when the manager begins
    static constexpr std::int64_t Bag = 2;
    // The helpers below ask for this account. Some tests put another manager here, and from then
    // on the helpers follow that one.
    std::int64_t manager = 0;

    GymTest() {
        Open();
        manager = AddManager("veteran");
    }

    // Runs the function on the player within a transaction and hands its result back by value, so
    // nothing refers to the player's state once the transaction is over.
    template<class F>
    auto See(F look) {
        return Transact([&](Transaction& tx) { return look(tx.PlayerOf(manager)); });
    }
    int Count(CurrencyType currency) { return Owned(manager, currency); }
    // Returns a copy, which keeps its values when the item changes later. The id must exist,
    // because the search result is used unchecked: an item that will be sold has to be read before
    // the sale.
    GymItemDTO Item(std::int64_t id) {
        return See(
            [&](Player& player) { return *std::ranges::find(player.Get<GymState>().Items, id, &GymItemDTO::Id); });
    }
    // Returns the code of the refusal, or Ok if there was none; in that case the request has
    // really been carried out. The request type is taken from the operation alone, which lets the
    // tests pass the fields in braces.
    template<class Request, class Response>
    CustomErrorCode Refused(const Operation<Request, Response>& operation,
                            const std::type_identity_t<Request>& request) {
        try {
            Ask(manager, operation, request);
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        return CustomErrorCode::Ok;
    }
};

}

TEST_F(GymTest, AnUpgradeTakesTimeOrCredits) {
    const GymItemDTO before = Item(Bag);
    // The veteran's other item is still in upgrade, so this one is refused until that is finished.
    EXPECT_EQ(Refused(Operations::UpgradeGymItemOp, {.GymItemId = Bag}), CustomErrorCode::UpgradeGymItemFailed);
    Ask(manager, Operations::FinishUpgradeGymItemOp, {.GymItemId = InUpgrade});
    // The cash counted so far for the quest of spending on equipment. Its growth must equal the
    // cash that the upgrade took.
    const auto spent = [&] {
        return See(
            [](Player& player) { return QuestBook(player).Done(QuestAction::SpendXCashOnEquipment).front().Count; });
    };
    const int spentBefore = spent();
    const int cash = Count(CurrencyType::Cash);
    Ask(manager, Operations::UpgradeGymItemOp, {.GymItemId = Bag});
    EXPECT_EQ(spent() - spentBefore, cash - Count(CurrencyType::Cash)) << "an achievement counts it";
    // The item becomes another row of the table at once, when the upgrade begins. ReadyDate only
    // tells until when it is in upgrade.
    EXPECT_NE(Item(Bag).StorageItemId, before.StorageItemId);
    EXPECT_GT(Item(Bag).ReadyDate, before.Changed);
    // Only one item can be upgraded at a time. Meanwhile it can only be moved.
    Ask(manager, Operations::PutGymItemOp, {.Items = {{.GymItemId = Bag, .PositionX = 9, .PositionY = 4}}});
    EXPECT_EQ(Item(Bag).PositionX, 9);
    EXPECT_EQ(Refused(Operations::UpgradeGymItemOp, {.GymItemId = Dummy}), CustomErrorCode::UpgradeGymItemFailed);
    EXPECT_EQ(Refused(Operations::SellGymItemOp, {.GymItemId = Bag}), CustomErrorCode::SellGymItemFailed);
    // An item on which a fighter is training can't be sold either.
    EXPECT_EQ(Refused(Operations::SellGymItemOp, {.GymItemId = InTraining}), CustomErrorCode::SellGymItemFailed);

    const int credits = Count(CurrencyType::Credits);
    // Finishing early costs credits and clears ReadyDate, which makes room for the next upgrade.
    Ask(manager, Operations::FinishUpgradeGymItemOp, {.GymItemId = Bag});
    EXPECT_LT(Count(CurrencyType::Credits), credits);
    EXPECT_EQ(Item(Bag).ReadyDate, std::nullopt);

    Ask(manager, Operations::UpgradeGymItemOp, {.GymItemId = Dummy});
    // After twelve hours the upgrade is over by itself, so the same request must cost no credits.
    DeviceClock::Advance(TimeSpan::FromHours(12));
    const int left = Count(CurrencyType::Credits);
    Ask(manager, Operations::FinishUpgradeGymItemOp, {.GymItemId = Dummy});
    EXPECT_EQ(Count(CurrencyType::Credits), left);
}

TEST_F(GymTest, ThingsStandOnFreeCellsAlone) {
    const GymItemDTO bag = Item(Bag);
    const GymItemDTO dummy = Item(Dummy);
    // Builds the request for a new place from the item's id and its present rotation. The rotation
    // must be set.
    const auto at = [](const GymItemDTO& item, std::uint8_t x, std::uint8_t y) {
        return PutGymItemDTO{.GymItemId = item.Id, .PositionX = x, .PositionY = y, .Rotation = *item.Rotation};
    };
    // On top of the dummy, in the corner, and twice outside of the gym. 255 is the largest
    // coordinate a byte can hold, so a position plus the size of the item goes beyond it.
    const PutGymItemDTO wrong[] = {at(bag, *dummy.PositionX, *dummy.PositionY), at(bag, 0, 0), at(bag, 200, 200),
                                   at(bag, 255, 255)};
    for (const PutGymItemDTO& place : wrong)
        EXPECT_EQ(Refused(Operations::PutGymItemOp, {.Items = {place}}), CustomErrorCode::PutGymItemFailed)
            << int{place.PositionX};
    EXPECT_EQ(Item(Bag).PositionX, bag.PositionX);

    // An item can take the place of another one only if that one moves in the same request.
    const GymItemDTO same = See([&](Player& player) {
        GymItemDTO twin = Gyms::AddItem(player, bag.StorageItemId);
        return twin;
    });
    EXPECT_EQ(Refused(Operations::PutGymItemOp,
                      {.Items = {at({.Id = same.Id, .Rotation = bag.Rotation}, *bag.PositionX, *bag.PositionY)}}),
              CustomErrorCode::PutGymItemFailed);
    // The new item is listed before the bag moves away. The request therefore has to be judged by
    // where everything stands in the end, not one item after the other.
    Ask(manager, Operations::PutGymItemOp,
        {.Items = {at({.Id = same.Id, .Rotation = bag.Rotation}, *bag.PositionX, *bag.PositionY), at(bag, 9, 4)}});
    EXPECT_EQ(Item(same.Id).PositionX, bag.PositionX);
}

TEST_F(GymTest, ItemsThatDontFitIntoASmallerGymAreStoredUntilThePlayerComesBack) {
    // The veteran begins with an upgrade and a training under way; both are ended before the
    // moves.
    Ask(manager, Operations::FinishUpgradeGymItemOp, {.GymItemId = InUpgrade});
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Get<TrainingState>().Trainings.clear(); });
    const std::uint8_t home = See([](Player& player) { return player.Get<GymState>().Current; });
    // Copies of the positions at home, taken before the first move.
    const GymItemDTO atHome[] = {Item(1), Item(8)};
    Ask(manager, Operations::ChangeGymOp, {.StorageGymTypeId = 1});
    EXPECT_TRUE(Item(1).PositionX);
    // An item without a position is in storage. Item 1 still fits and stays placed.
    EXPECT_FALSE(Item(8).PositionX) << "the new gym is smaller";
    // Item 1 is now taken away in the small gym as well. On the way back its place must come from
    // the layout remembered for the old gym, or it would stay in storage.
    Ask(manager, Operations::UnPutGymItemOp, {.GymItemIds = {1}});
    Ask(manager, Operations::ChangeGymOp, {.StorageGymTypeId = home});
    for (const GymItemDTO& item : atHome) {
        EXPECT_EQ(Item(item.Id).PositionX, item.PositionX);
        EXPECT_EQ(Item(item.Id).PositionY, item.PositionY);
    }
}

TEST_F(GymTest, PaysPrestigeOnceForEachSource) {
    DeviceClock::Advance(TimeSpan::FromHours(5));
    const int before = Count(CurrencyType::Prestige);
    GymItemGenerateRequest request;
    // No item has the id 999. It is reported among the failed ones and doesn't keep the other two
    // from being collected.
    request.GymItemsCollected.Emplace() = {Dummy, Bag, 999};
    const auto response = Ask(manager, Operations::GymItemGenerateOp, request);
    EXPECT_EQ(std::vector<std::int64_t>(response.GymItemsCollected), (std::vector<std::int64_t>{Dummy, Bag}));
    EXPECT_EQ(std::vector<std::int64_t>(response.GymItemsFailedCollection), std::vector<std::int64_t>{999});
    const int after = Count(CurrencyType::Prestige);
    // What an item earns in five hours, cut to whole points for each item by itself: a rate of 2.5
    // an hour would give 12.
    const auto earned = [&](std::int64_t id) {
        return static_cast<int>(5 * Storage::GetGrid<ItemGSI>()->Get(Item(id).StorageItemId)->GeneratePrestige);
    };
    EXPECT_EQ(after - before, earned(Dummy) + earned(Bag));
    // No time has passed since the first collection, so the same request pays nothing.
    Ask(manager, Operations::GymItemGenerateOp, request);
    EXPECT_EQ(Count(CurrencyType::Prestige), after);

    DeviceClock::Advance(TimeSpan::FromHours(5));
    // Worked out before the sale, because Item can't find the bag afterwards.
    const int ofSold = earned(Bag);
    Ask(manager, Operations::SellGymItemOp, {.GymItemId = Bag});
    EXPECT_EQ(Count(CurrencyType::Prestige), after + ofSold) << "a sold item leaves what it has earned";
}

TEST_F(GymTest, CollectingOftenCostsNoPrestige) {
    // Collects what the bag has earned so far, so that only the visits below are measured.
    Ask(manager, Operations::GymItemGenerateOp, {.GymItemId = Bag});
    const int before = Count(CurrencyType::Prestige);
    const double perHour = Storage::GetGrid<ItemGSI>()->Get(Item(Bag).StorageItemId)->GeneratePrestige;
    // Sixty visits five minutes apart make five hours. The fractions between visits must be kept:
    // at 6 points an hour each visit brings 0.5, and cutting that off every time would pay nothing
    // at all.
    for (int visit = 0; visit < 60; ++visit) {
        DeviceClock::Advance(TimeSpan::FromMinutes(5));
        Ask(manager, Operations::GymItemGenerateOp, {.GymItemId = Bag});
    }
    EXPECT_NEAR(Count(CurrencyType::Prestige) - before, 5 * perHour, 1.5);
}

// Managers are ranked by their prestige, so rewards must not lift anybody above the limit either.
TEST_F(GymTest, HoldsPrestigeUpToTheLimit) {
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        // Two gifts of one point less than the limit are more than it allows together, so the
        // balance must stop exactly there. Points, the number in the profile, has to follow the
        // balance.
        const auto most = ConfigHelper::GetInt(ConfigTypes::prestige_max_cap);
        for (int i = 0; i < 2; ++i)
            Wallet::Give(player, {{CurrencyType::Prestige, most - 1}});
        EXPECT_EQ(Wallet::Count(player, CurrencyType::Prestige), most);
        EXPECT_EQ(player.Profile().Points, most);
    });
}

TEST_F(GymTest, TheStashPaysWholeUnitsAndKeepsTheRest) {
    Ask(manager, Operations::GetGymstashOp, {});
    DeviceClock::Advance(TimeSpan::FromHours(2));
    const auto full = Ask(manager, Operations::GetGymstashOp, {});
    // The stash is held in fractions and found by the number of the currency.
    const double cash = *full.Stash.Find(static_cast<std::int32_t>(CurrencyType::Cash));
    ASSERT_GT(cash, 1);
    const int before = Count(CurrencyType::Cash);
    // The refused boost must leave the stash alone, since the normal collection after it has to
    // pay the full amount.
    EXPECT_EQ(Refused(Operations::CollectGymstashOp, {.IsBoosted = true}), CustomErrorCode::CollectGymstashFailed);
    Ask(manager, Operations::CollectGymstashOp, {});
    // Only whole units are paid out. With 37.6 in the stash the player gets 37, and 0.6 stays for
    // the next time. The clock stands still in between, so nothing is added to the rest.
    EXPECT_EQ(Count(CurrencyType::Cash) - before, static_cast<int>(cash));
    const auto rest = Ask(manager, Operations::GetGymstashOp, {});
    EXPECT_NEAR(*rest.Stash.Find(static_cast<std::int32_t>(CurrencyType::Cash)), cash - std::floor(cash), 1e-6);
}

// Nobody can collect an empty stash, so its time must not run out while the gym earns nothing.
TEST_F(GymTest, AGymThatStoodEmptyForADayEarnsAgain) {
    manager = AddManager("newcomer");
    // A copy with the position and rotation, needed to put the item back after it was taken away.
    const GymItemDTO mat = Item(1);
    // Empties the stash, and taking both items away then leaves the gym without earnings.
    Ask(manager, Operations::CollectGymstashOp, {});
    Ask(manager, Operations::UnPutGymItemOp, {.GymItemIds = {1, 2}});
    DeviceClock::Advance(TimeSpan::FromHours(24));
    Ask(manager, Operations::PutGymItemOp,
        {.Items = {PutGymItemDTO{.GymItemId = mat.Id,
                                 .PositionX = *mat.PositionX,
                                 .PositionY = *mat.PositionY,
                                 .Rotation = *mat.Rotation}}});
    // One hour after the item was put back, but 25 hours after the last collection. The hour must
    // count in full, although the stash was empty for the day before.
    DeviceClock::Advance(TimeSpan::FromHours(1));
    const auto stash = Ask(manager, Operations::GetGymstashOp, {}).Stash;
    const double* const cash = stash.Find(static_cast<std::int32_t>(CurrencyType::Cash));
    // The entry may be missing, so the pointer is checked before its value is read.
    ASSERT_TRUE(cash);
    EXPECT_GE(*cash, 1);
}

TEST_F(GymTest, SharesOfTheStashMustBeTenthsThatAddUpToOne) {
    Ask(manager, Operations::GetGymstashOp, {});
    const auto share = [](CurrencyType first, double much, CurrencyType second, double rest) {
        SetGymstashPriorityRequest request;
        request.ItemPriority[static_cast<std::int32_t>(first)] = much;
        request.ItemPriority[static_cast<std::int32_t>(second)] = rest;
        return request;
    };
    using enum CurrencyType;
    // In order: a sum of 1.1, shares that aren't tenths, shares outside of 0 to 1 although they
    // add up to one, and a currency that the stash doesn't hold.
    for (const auto& wrong :
         {share(Cash, 0.7, CommonDisciplinePoints, 0.4), share(Cash, 0.55, CommonDisciplinePoints, 0.45),
          share(Cash, 1.1, CommonDisciplinePoints, -0.1), share(Cash, 0.5, Credits, 0.5),
          share(Cash, 0.5, LegendaryDisciplinePoints, 0.5)}) // only a better gym earns these
        EXPECT_EQ(Refused(Operations::SetGymstashPriorityOp, wrong), CustomErrorCode::SetGymstashPriorityFailed);
    // Neither 0.3 nor 0.7 can be held exactly in binary, yet both must count as tenths.
    EXPECT_EQ(Refused(Operations::SetGymstashPriorityOp, share(Cash, 0.3, CommonDisciplinePoints, 0.7)),
              CustomErrorCode::Ok);
}

TEST_F(GymTest, MovingToABiggerGymFinishesUpgradesAndTrainings) {
    constexpr std::uint8_t old = 3;
    // With an item in upgrade this move is refused. The move to the newly bought gym further down
    // starts with the same upgrade under way and is allowed.
    EXPECT_EQ(Refused(Operations::ChangeGymOp, {.StorageGymTypeId = old}),
              CustomErrorCode::CantChangeGymFinishItemUpgrading);
    std::uint8_t next = 0;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        // Leaves the manager with plenty of cash and no prestige, so that only the missing
        // prestige can be the reason for the first refusal.
        Wallet::Give(player, {{CurrencyType::Cash, 100'000'000}});
        Wallet::Pay(player, {{CurrencyType::Prestige, Wallet::Count(player, CurrencyType::Prestige)}});
        const auto gyms = Storage::GetGrid<GymTypeGSI>();
        // The first gym of a higher tier than any the player owns.
        next = gyms->First([&](const GymTypeGRSI& gym) { return gym.Tier > Gyms::HighestTier(player); })->InnerKey();
    });
    EXPECT_EQ(Refused(Operations::BuyGymOp, {.StorageGymTypeId = next}), CustomErrorCode::BuyGymFailed);
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Prestige, 400'000}}); });
    Ask(manager, Operations::BuyGymOp, {.StorageGymTypeId = next});
    // Buying a gym doesn't move the player into it; that takes a request of its own.
    EXPECT_NE(See([](Player& player) { return player.Get<GymState>().Current; }), next);
    EXPECT_EQ(Refused(Operations::BuyGymOp, {.StorageGymTypeId = next}), CustomErrorCode::GymAlreadyBought);
    Ask(manager, Operations::ChangeGymOp, {.StorageGymTypeId = next});
    EXPECT_EQ(See([](Player& player) { return player.Get<GymState>().Current; }), next);
    // The upgrade has ended with the move, without a request to finish it, and no training is
    // left.
    EXPECT_EQ(Item(InUpgrade).ReadyDate, std::nullopt);
    EXPECT_TRUE(See([](Player& player) { return player.Get<TrainingState>().Trainings.empty(); }));
}

TEST_F(GymTest, RingsAreSoldToBiggerGyms) {
    // Takes the first ring that the shop shows, so the test doesn't depend on a certain row.
    const auto ring = Storage::GetGrid<ItemGSI>()->First(
        [](const ItemGRSI& item) { return item.DisplayInShop && item.ItemCategory() == ItemCategory::Rings; });
    const BuyGymItemRequest request{.StorageGymItemId = static_cast<std::int16_t>(ring->InnerKey())};
    EXPECT_EQ(Refused(Operations::BuyGymItemOp, request), CustomErrorCode::Ok);
    manager = AddManager("beginner");
    // The beginner gets enough cash, so the refusal comes from the gym and not from the price.
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, 100'000'000}}); });
    EXPECT_EQ(Refused(Operations::BuyGymItemOp, request), CustomErrorCode::BuyGymItemFailed);
}

TEST_F(GymTest, RefusesAFourthItemOfTheSameKind) {
    // A row of the item table, unlike the fixture's Bag, which is the id of one item.
    constexpr std::int16_t bag = 2;
    // Counts by name, because an upgraded item is another row of the table but still of the same
    // kind.
    const auto owned = [&] {
        return See([](Player& player) {
            return std::ranges::count_if(player.Get<GymState>().Items, [](const GymItemDTO& item) {
                return Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId)->Name == "heavy_bag";
            });
        });
    };
    // Buys as many as are missing up to three. A refusal on the way would end the test by
    // exception instead of repeating the loop.
    while (owned() < 3)
        Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = bag});
    EXPECT_EQ(Refused(Operations::BuyGymItemOp, {.StorageGymItemId = bag}), CustomErrorCode::BuyGymItemFailed);
}

TEST_F(GymTest, PerksLowerPricesAndRaiseEarnings) {
    // Buys the same item each time and returns what it cost, so the prices with and without perks
    // can be compared.
    const auto buy = [&] {
        const int cash = Count(CurrencyType::Cash);
        Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 20});
        return cash - Count(CurrencyType::Cash);
    };
    // The prestige earnings as a quest counts them. The perk must raise this number too, not just
    // what is paid out.
    const auto countForQuest = [&] {
        return See(
            [](Player& player) { return Possession::All().at(QuestAction::HaveXPrestigeGeneration)(player, 0); });
    };
    const std::int32_t counted = countForQuest();
    const int full = buy();
    EXPECT_EQ(full, Storage::GetGrid<ItemGSI>()->Get(20)->Price.front().Count);
    // Writes both perks into the state directly. Quest count, price and earnings were without them
    // so far, and the checks below must show a change in each.
    Transact([&](Transaction& tx) {
        auto& perks = tx.PlayerOf(manager).Get<ManagerPerksState>().Perks;
        for (const ManagerPerks perk : {ManagerPerks::perk_dealmaker, ManagerPerks::perk_pr_expertise})
            perks.push_back({.PerkId = static_cast<std::int32_t>(perk), .LevelId = 1});
    });
    EXPECT_GT(countForQuest(), counted);
    EXPECT_LT(buy(), full);
    DeviceClock::Advance(TimeSpan::FromHours(5));
    const int before = Count(CurrencyType::Prestige);
    // Collects from the bag alone. Five hours at the plain rate of the table is the amount that
    // the perk has to exceed.
    Ask(manager, Operations::GymItemGenerateOp, {.GymItemId = Bag});
    EXPECT_GT(Count(CurrencyType::Prestige) - before,
              5 * Storage::GetGrid<ItemGSI>()->Get(Item(Bag).StorageItemId)->GeneratePrestige);
}

}
