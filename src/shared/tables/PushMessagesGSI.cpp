#include "shared/tables/PushMessagesGSI.h"

namespace tolvex {

DESCRIBE(PushMessagesGRSI) {
    d.Member(0, "LocKey", &PushMessagesGRSI::LocKey)
        .Member(1, "IsEnabled", &PushMessagesGRSI::IsEnabled)
        .Member(2, "Offset", &PushMessagesGRSI::Offset)
        .Member(3, "UserSelection", &PushMessagesGRSI::UserSelection)
        .Member(4, "MaxCount", &PushMessagesGRSI::MaxCount);
}
GRID(PushMessagesGSI);

}
