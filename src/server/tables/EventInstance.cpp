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

const Table& EventInstance::Rows() {
    static const Table table("eventInstances", Description::Of<EventInstance>(), {"EventId", "Ends", "IsOver"});
    return table;
}

}
