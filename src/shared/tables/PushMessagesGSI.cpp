/*
 * Describes a push message row and applies cohort overrides to it.
 */
#include "shared/tables/PushMessagesGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(PushMessagesGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, IsEnabled);
    MEMBER(2, Offset);
    MEMBER(3, UserSelection);
    MEMBER(4, MaxCount);
}
GRID(PushMessagesGSI);

// Changes the row in place; a change to another property, such as MaxCount, has no effect.
void PushMessagesGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "LocKey") LocKey = change.StringValue;
    // Any nonzero number enables the message.
    if (change.Property == "IsEnabled") IsEnabled = change.IntValue() != 0;
}

}
