#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/EventInstance.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/GameEventType.h"

#include <vector>

namespace tolvex::server {

// Code that runs when a game event of this type begins or ends. Players are notified afterwards.
//
//   static const EventListener cup(GameEventType::OfficialTournament, EventMoment::Begins,
//                                  [](Transaction& tx, EventInstance& event) { … });
enum class EventMoment : bool { Begins, Ends };

class EventListener {
public:
    using Function = void (*)(Transaction& tx, EventInstance& event);

    EventListener(GameEventType type, EventMoment moment, Function hear);
    EventListener(EventMoment moment, Function hear) : EventListener(GameEventType{}, moment, hear) {} // for all types
    static void Tell(Transaction& tx, GameEventType type, EventMoment moment, EventInstance& event);

private:
    static std::vector<const EventListener*>& All();

    GameEventType type;
    EventMoment moment;
    Function hear;
};

// Collects the rewards of an event that a player has earned but not collected in time. Each feature adds its part, and
// the player gets them in a letter.
struct EventFarewell {
    const EventInstance& Event;
    ItemIdCounts Rewards{};
};

GameEventType EventTypeOf(const EventInstance& event);
// The running event of this type; null without one.
const EventInstance* RunningEvent(Transaction& tx, GameEventType type);
// The newest event that has begun, even if it is over: some rewards can be claimed until the next one.
const EventInstance* NewestEvent(Transaction& tx, GameEventType type);

}
