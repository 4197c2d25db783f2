#include "shared/tables/PushMessagesGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(PushMessagesGRSI) {
    d.Member(0, "LocKey", &PushMessagesGRSI::LocKey)
        .Member(1, "IsEnabled", &PushMessagesGRSI::IsEnabled)
        .Member(2, "Offset", &PushMessagesGRSI::Offset)
        .Member(3, "UserSelection", &PushMessagesGRSI::UserSelection)
        .Member(4, "MaxCount", &PushMessagesGRSI::MaxCount);
}
GRID(PushMessagesGSI);

void PushMessagesGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "LocKey") LocKey = change.StringValue;
    if (change.Property == "IsEnabled") IsEnabled = change.IntValue() != 0;
}

}
