/*
 * Moves game events through their schedule and tells the rest of the server about it. One job per
 * event id ends what is running, begins a new instance if the schedule says so, and plans itself
 * for the next change. An instance is stored first, then the listeners hear of it, then the
 * players are notified. Listeners enter themselves in a shared list when they are constructed. The
 * lookups by type join the stored instances with the event data.
 */
#include "server/events/GameEvents.h"

#include "base/core/CustomDate.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "shared/data/Storage.h"
#include "shared/messages/GameEvents.h"
#include "shared/tables/GameEventGSI.h"

namespace tolvex::server {

EventListener::EventListener(GameEventType type, EventMoment moment, Function hear)
    : type(type), moment(moment), hear(hear) {
    // The list keeps the address, so a listener must live as long as the server runs, as a static
    // object does.
    All().push_back(this);
}

std::vector<const EventListener*>& EventListener::All() {
    // Created on first use, because static listeners in other source files may be constructed
    // before the statics of this one.
    static std::vector<const EventListener*> listeners;
    return listeners;
}

// Listeners run in the order in which they registered, within the caller's transaction. One with
// the empty type hears events of all types.
void EventListener::Tell(Transaction& tx, GameEventType type, EventMoment moment, EventInstance& event) {
    for (const EventListener* listener : All())
        if ((listener->type == type || listener->type == GameEventType{}) && listener->moment == moment)
            listener->hear(tx, event);
}

GameEventType EventTypeOf(const EventInstance& event) {
    return Storage::GetGrid<GameEventGSI>()->Get(event.EventId)->Type;
}

const EventInstance* RunningEvent(Transaction& tx, GameEventType type) {
    for (const EventInstance* event : tx.ReadAll<EventInstance>("WHERE NOT IsOver"))
        if (const auto row = Storage::GetGrid<GameEventGSI>()->Get(event->EventId); row && row->Type == type)
            return event;
    return nullptr;
}

const EventInstance* NewestEvent(Transaction& tx, GameEventType type) {
    // Takes the first row of this type; instances of further rows with the same type are not
    // considered.
    const auto row =
        Storage::GetGrid<GameEventGSI>()->First([&](const GameEventGRSI& one) { return one.Type == type; });
    if (!row) return nullptr;
    return tx.ReadFirst<EventInstance>("WHERE EventId = ? ORDER BY Ends DESC", row->InnerKey());
}

namespace {

void End(Transaction& tx, const GameEventGRSI& row, std::int32_t id) {
    for (const EventInstance* running : tx.ReadAll<EventInstance>("WHERE EventId = ? AND NOT IsOver", id)) {
        auto& event = *tx.Change<EventInstance>(running->Id);
        // Set before the listeners are told, so the instance they receive is already marked as
        // over.
        event.IsOver = true;
        EventListener::Tell(tx, row.Type, EventMoment::Ends, event);
        tx.PushToAll<GameEventEndDTO>(CustomEventCode::GameEventEnd, {id, event.Id});
    }
}

void Begin(Transaction& tx, const GameEventGRSI& row, std::int32_t id, DateTime now) {
    // Number is the count of earlier runs, so the first run of a repeating event has 0, like an
    // event that doesn't repeat.
    EventInstance& event = tx.Add(EventInstance{.EventId = id,
                                                .Number = row.IsRepeating ? row.GetPastEventsCount(now) : 0,
                                                .Starts = CustomDate::ToCustomDate(row.GetMostRecentInstance(now)),
                                                .Ends = CustomDate::ToCustomDate(row.GetMostRecentInstanceEnd(now))});
    EventListener::Tell(tx, row.Type, EventMoment::Begins, event);
    tx.PushToAll<GameEventStartDTO>(CustomEventCode::GameEventStart, {id, event.Id});
}

// Runs whenever an event begins or ends.
const JobKind turn("GameEventTurn", [](Transaction& tx, Job& job) {
    const auto id = static_cast<std::int32_t>(job.Subject);
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(id);
    if (!row) return;
    // Comes before the check for disabled events, so disabling an event also closes a running
    // instance at the next turn.
    End(tx, *row, id);
    if (row->IsDisabled) return;
    // The schedule is read at the time the job was due, not when it runs. A job due at 12:00 that
    // runs at 12:05 still finds the event that begins at 12:00.
    const DateTime now = CustomDate::ToDateTime(job.Due);
    const bool isOn = row->IsOngoing(now);
    if (isOn) Begin(tx, *row, id, now);
    const DateTime next = isOn ? row->GetMostRecentInstanceEnd(now) : row->GetNextInstance(now);
    // A time that is not later than now would make the job run again and again. After EndTime the
    // chain of jobs stops.
    if (next > now && next <= row->EndTime) turn.Plan(tx, CustomDate::ToCustomDate(next), id);
});

}

// An id with a planned job is left alone, or each restart would add a second chain of jobs for it.
// A new id gets its first turn at once.
static const Adds<ServerStart, Transaction> planEvents([](Transaction& tx, ServerStart&) {
    for (const std::int32_t id : Storage::GetGrid<GameEventGSI>()->Keys())
        if (!turn.IsPlanned(tx, id)) turn.Plan(tx, tx.Now(), id);
});

}
