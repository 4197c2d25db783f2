#include "server/tables/EventInstance.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(EventInstance) {
    d.Field("Id", &EventInstance::Id)
        .Field("EventId", &EventInstance::EventId)
        .Field("Number", &EventInstance::Number)
        .Field("Starts", &EventInstance::Starts)
        .Field("Ends", &EventInstance::Ends)
        .Field("IsOver", &EventInstance::IsOver);
}
DESCRIBE(EventParticipant) {
    d.Field("Id", &EventParticipant::Id)
        .Field("InstanceId", &EventParticipant::InstanceId)
        .Field("UserId", &EventParticipant::UserId)
        .Field("Score", &EventParticipant::Score)
        .Field("Partition", &EventParticipant::Partition)
        .Field("Board", &EventParticipant::Board)
        .Field("Claimed", &EventParticipant::Claimed)
        .Field("ClaimedPremium", &EventParticipant::ClaimedPremium)
        .Field("Counts", &EventParticipant::Counts)
        .Field("Periods", &EventParticipant::Periods)
        .Field("StageRewards", &EventParticipant::StageRewards);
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
