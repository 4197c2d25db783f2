#pragma once

#include "server/Transaction.h"
#include "server/tables/EventInstance.h"
#include "shared/enums/GameEventType.h"

#include <vector>

namespace tolvex::server {

// What a type of game event does when one begins and when it ends. Players hear of it afterwards.
//
//   static const EventListener cup(GameEventType::OfficialTournament, EventMoment::Begins,
//                                  [](Transaction& work, EventInstance& event) { … });
enum class EventMoment : bool { Begins, Ends };

class EventListener {
public:
    using Function = void (*)(Transaction& work, EventInstance& event);

    EventListener(GameEventType type, EventMoment moment, Function hear);
    EventListener(EventMoment moment, Function hear) : EventListener(GameEventType{}, moment, hear) {} // of all types
    static void Tell(Transaction& work, GameEventType type, EventMoment moment, EventInstance& event);

private:
    static std::vector<const EventListener*>& All();

    GameEventType type;
    EventMoment moment;
    Function hear;
};

// The one of this type that is on; null without one.
const EventInstance* RunningEvent(Transaction& work, GameEventType type);
// The newest one that has begun, also when it is over: some have rewards that can be taken until the next one.
const EventInstance* NewestEvent(Transaction& work, GameEventType type);

}
