/*
 * Describes event runs and their participants and maps both to tables. The lists and maps of a
 * participant stay in Rest, where they take no space while they equal those of a new participant.
 */
#include "server/tables/EventInstance.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(EventInstance) {
    FIELDS(Id, EventId, Number, Starts, Ends, IsOver);
}
DESCRIBE(EventParticipant) {
    FIELDS(Id, InstanceId, UserId, Score, Partition, Board, Claimed, ClaimedPremium, Counts, Periods, StageRewards);
}

const Table& EventInstance::Rows() {
    static const Table table("eventInstances", Description::Of<EventInstance>(), {"EventId", "Ends", "IsOver"});
    return table;
}

const Table& EventParticipant::Rows() {
    static const Table table("eventParticipants", Description::Of<EventParticipant>(),
                             {"InstanceId", "UserId", "Score", "Partition", "Board"});
    return table;
}

}
