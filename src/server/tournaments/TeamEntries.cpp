// In a team event, each fighter scores for the team in a limited number of tournaments. The count starts anew with
// every event and with every level.
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Transaction.h"

namespace tolvex::server {

namespace {

const JobKind startAnew("TeamEntriesStartAnew", [](Transaction& tx, Job& job) {
    // Subject holds the event type as a number, as StartAnew stored it. It selects which of the
    // two counters this run clears, so the other event's count stays untouched.
    const auto joins = static_cast<GameEventType>(job.Subject) == GameEventType::TeamFightclub
                           ? &Fighter::TeamFightClubJoins
                           : &Fighter::TeamOfficialTournamentJoins;
    job.ForEachPlayer(tx, [&](Player& player) {
        for (const Fighter* seen : Roster::All(player)) {
            // Fighters already at 0 are skipped, which spares a write and a change notice for each
            // of them.
            if (seen->*joins == 0) continue;
            Fighter& fighter = *tx.Change<Fighter>(seen->Id);
            fighter.*joins = 0;
            Roster::Changed(player, fighter);
        }
    });
});

// Only plans the job, due at once, so the event's start doesn't have to go through all players
// itself.
void StartAnew(Transaction& tx, GameEventType event) {
    startAnew.Plan(tx, tx.Now(), static_cast<std::int64_t>(event));
}

// Each event type has its own listener, so the beginning of one never resets the joins counted for
// the other.
const EventListener teamClubsBegin(GameEventType::TeamFightclub, EventMoment::Begins,
                                   [](Transaction& tx, EventInstance&) {
                                       StartAnew(tx, GameEventType::TeamFightclub);
                                   });
const EventListener teamCupBegins(GameEventType::TeamOfficialTournament, EventMoment::Begins,
                                  [](Transaction& tx, EventInstance&) {
                                      StartAnew(tx, GameEventType::TeamOfficialTournament);
                                  });

}

}
