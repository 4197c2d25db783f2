#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/player/WatchedAd.h"
#include "shared/data/Storage.h"
#include "shared/messages/Advertising.h"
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

    void PassUntil(DateTime moment) {
        DeviceClock::Advance(moment - CustomDate::ServerNow());
        CatchUp();
    }
    static DateTime EndOfNext(GameEventType type) {
        const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        return event->GetNextInstance() + event->Duration;
    }
    double Cash() {
        return *Ask(manager, Operations::GetGymstashOp, {}).Stash.Find(static_cast<std::int32_t>(CurrencyType::Cash));
    }
    // The last hour of a bonus brings as much as the one before, also for players who come afterwards.
    void ExpectCashUntil(DateTime end) {
        const TimeSpan hour = TimeSpan::FromHours(1);
        PassUntil(end - hour - hour);
        Ask(manager, Operations::CollectGymstashOp, {});
        PassUntil(end - hour);
        const double during = Cash();
        Ask(manager, Operations::CollectGymstashOp, {});
        PassUntil(end);
        EXPECT_GT(Cash(), 0.98 * during);
    }
};

}

TEST_F(GainsTest, TheStashKeepsTheCashOfAnEvent) {
    ExpectCashUntil(EndOfNext(GameEventType::GymCashBoost));
}

TEST_F(GainsTest, TheStashKeepsTheCashOfAPerk) {
    Ask(manager, Operations::TrackUserEcpmOp, {.Ecpm = 1.5F});
    for (int view = 0; view < 3; ++view) {
        Watch(*this, manager, VideoAd::AdPerk);
        Ask(manager, Operations::WatchPerkAdOp, {.PerkId = 3});
    }
    ExpectCashUntil(Ask(manager, Operations::GetAdPerkStatusOp, {}).ActivationDate + TimeSpan::FromDays(7));
}

TEST_F(GainsTest, FightersKeepTheStaminaOfAnEvent) {
    PassUntil(EndOfNext(GameEventType::GymPumpWeekend));
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        for (const Fighter* one : Roster::All(player)) {
            const double most = Roster::StaminaCap(player, FighterSkillHelper::GetFighterLevel(one->MaxSumSkills));
            EXPECT_TRUE(Roster::SpendStamina(tx, Roster::Find(player, one->Id), static_cast<std::int32_t>(1.9 * most)));
        }
    });
}

}
