// Lets players keep the cash and stamina that an event has brought them, also if they come back after its end.
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Jobs.h"
#include "server/gym/Gym.h"

namespace tolvex::server {

namespace {

// The stash and stamina are calculated with the bonuses of the moment, so this runs while the event still counts.
const JobKind keepGains("KeepEventGains", [](Transaction& tx, Job& job) {
    job.ForEachPlayer(tx, [](Player& player) {
        Gyms::Stash(player);
        for (const Fighter* one : Roster::All(player)) {
            Fighter& fighter = Roster::Find(player, one->Id);
            Roster::SpendStamina(player.Tx, fighter, 0);
            Roster::Changed(player, fighter);
        }
    });
});

const EventListener gainsBegin(EventMoment::Begins, [](Transaction& tx, EventInstance& event) {
    constexpr std::int32_t lastSeconds = 10;
    const GameEventType type = EventTypeOf(event);
    if (type == GameEventType::GymCashBoost || type == GameEventType::GymPumpWeekend)
        keepGains.Plan(tx, event.Ends - lastSeconds, event.Id);
});

}

}
