/*
 * Checks that gains made during an event or a perk aren't lost when it ends, and that absent
 * players don't pile them up. The fixture opens a world with one experienced manager and moves the
 * clock to chosen moments. Most tests compare what is collected in the last two hours of a bonus,
 * through the same requests a player would send.
 */
#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/gym/Gym.h"
#include "server/player/WatchedAd.h"
#include "shared/data/Storage.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Gym.h"
#include "shared/messages/GymStash.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/GameEventGSI.h"

namespace tolvex::server {

namespace {

struct GainsTest : StoredWorld {
    std::int64_t manager = 0;

    GainsTest() {
        Open();
        manager = AddManager("veteran");
    }

    // The clock takes a distance, so the target is measured from the server's present time.
    // CatchUp follows each jump, before a test looks at the result.
    void PassUntil(DateTime moment) {
        DeviceClock::Advance(moment - CustomDate::ServerNow());
        CatchUp();
    }
    static DateTime EndOfNext(GameEventType type) {
        const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        return event->GetNextInstance() + event->Duration;
    }
    // Returns the growth of the purse, not the amounts in the answers. The stash comes first, then
    // each item of the gym, so one call empties both sources whichever currency is asked for.
    std::int32_t Collect(CurrencyType currency) {
        const std::int32_t before = Owned(manager, currency);
        Ask(manager, Operations::CollectGymstashOp, {});
        for (const auto& item : Ask(manager, Operations::GetGymItemsOp, {}).GymItems)
            Ask(manager, Operations::GymItemGenerateOp, {.GymItemId = item->Id});
        return Owned(manager, currency) - before;
    }
    // As after a change of gyms.
    void LeaveOnePointInEachItem() {
        // Overwrites whatever the items held, so they start from one point and not from zero.
        Transact([&](Transaction& tx) {
            for (GymItemDTO& item : tx.PlayerOf(manager).Get<GymState>().Items)
                item.UnCollectedPrestige = 1;
        });
    }
    // The last hour of a bonus brings as much as the one before, also for players who come afterwards.
    void ExpectGainsUntil(DateTime end, CurrencyType currency) {
        const TimeSpan hour = TimeSpan::FromHours(1);
        PassUntil(end - hour - hour);
        // The result is ignored: this only empties stash and items, so that the next call measures
        // a single hour.
        Collect(currency);
        PassUntil(end - hour);
        const std::int32_t during = Collect(currency);
        LeaveOnePointInEachItem();
        PassUntil(end);
        // Two percent of leeway: if the earlier hour brought 1000, 990 is enough and 970 is not.
        EXPECT_GT(Collect(currency), 0.98 * during);
    }
};

}

TEST_F(GainsTest, TheStashKeepsTheCashOfAnEvent) {
    ExpectGainsUntil(EndOfNext(GameEventType::GymCashBoost), CurrencyType::Cash);
}

TEST_F(GainsTest, ItemsKeepThePrestigeOfAnEvent) {
    ExpectGainsUntil(EndOfNext(GameEventType::ItemPrestigeBoost), CurrencyType::Prestige);
}

TEST_F(GainsTest, ItemsOfAbsentPlayersGainNoMoreWithEachEvent) {
    LeaveOnePointInEachItem();
    const auto kept = [&] {
        PassUntil(EndOfNext(GameEventType::ItemPrestigeBoost));
        std::int32_t sum = 0;
        // Subtracts the point each item started with, so that only the gain counts.
        for (const auto& item : Ask(manager, Operations::GetGymItemsOp, {}).GymItems)
            sum += item->UnCollectedPrestige - 1;
        return sum;
    };
    const std::int32_t once = kept();
    EXPECT_GT(once, 0);
    // Nothing is collected between the two calls, so an equal sum means that the second event
    // added nothing to what the first had left.
    EXPECT_EQ(kept(), once);
}

TEST_F(GainsTest, TheStashKeepsTheCashOfAPerk) {
    Ask(manager, Operations::TrackUserEcpmOp, {.Ecpm = 1.5F});
    for (int view = 0; view < 3; ++view) {
        Watch(*this, manager, VideoAd::AdPerk);
        Ask(manager, Operations::WatchPerkAdOp, {.PerkId = 3});
    }
    // The perk's end is reckoned from the activation date the server reports, seven days later,
    // and is read before the clock moves.
    ExpectGainsUntil(Ask(manager, Operations::GetAdPerkStatusOp, {}).ActivationDate + TimeSpan::FromDays(7),
                     CurrencyType::Cash);
}

TEST_F(GainsTest, FightersKeepTheStaminaOfAnEvent) {
    PassUntil(EndOfNext(GameEventType::GymPumpWeekend));
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        for (const Fighter* one : Roster::All(player)) {
            const double most = Roster::StaminaCap(player, FighterSkillHelper::GetFighterLevel(one->MaxSumSkills));
            // With a cap of 100, 190 points must be spendable at once after the event has ended.
            // That works only if the stamina above the cap was kept.
            EXPECT_TRUE(Roster::SpendStamina(tx, Roster::Find(player, one->Id), static_cast<std::int32_t>(1.9 * most)));
        }
    });
}

}
