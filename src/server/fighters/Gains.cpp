/*
 * Settles what a player has gained so far, and plans this for shortly before a cash, pump or
 * prestige boost ends. When such an event begins, the listener plans one job, which then runs
 * KeepGains for each player.
 */
#include "server/fighters/Gains.h"

#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Jobs.h"
#include "server/gym/Gym.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

namespace tolvex::server {

void KeepGains(Player& player) {
    Gyms::Stash(player);
    const PrestigeBonuses bonuses = Gyms::BonusesOf(player);
    for (GymItemDTO& item : player.Get<GymState>().Items) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId);
        // Or items of absent players would earn more and more.
        if (!row || item.UnCollectedPrestige >= ItemGRSIExt::GetPrestigeLimit(*row, bonuses)) continue;
        Gyms::KeepPrestige(player, item);
        Gyms::Changed(player, item);
    }
    for (const Fighter* one : Roster::All(player)) {
        // All gives read-only rows; Find returns the same fighter for writing.
        Fighter& fighter = Roster::Find(player, one->Id);
        // A cost of 0 takes nothing away: it stores the stamina recovered so far and restarts the
        // count from now.
        Roster::SpendStamina(player.Tx, fighter, 0);
        Roster::Changed(player, fighter);
    }
}

namespace {

const JobKind keepGains("KeepEventGains", [](Transaction& tx, Job& job) { job.ForEachPlayer(tx, KeepGains); });

const EventListener gainsBegin(EventMoment::Begins, [](Transaction& tx, EventInstance& event) {
    // An event that ends at 1000 is settled at 990, with its bonus still running.
    constexpr std::int32_t lastSeconds = 10;
    const GameEventType type = EventTypeOf(event);
    if (type == GameEventType::GymCashBoost || type == GameEventType::GymPumpWeekend ||
        type == GameEventType::ItemPrestigeBoost)
        keepGains.Plan(tx, event.Ends - lastSeconds, event.Id);
});

}

}
