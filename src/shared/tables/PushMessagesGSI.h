/*
 * Defines push messages, keyed by PushMessage, with a delay, a user selection and a maximum count.
 */
#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/PushMessage.h"
#include "shared/enums/UserSelection.h"

namespace tolvex {

// A push notification that the server sends.
struct PushMessagesGRSI : GridRowStorageItem {
    DESCRIBED(PushMessagesGRSI)

    std::string LocKey;
    bool IsEnabled = false;
    TimeSpan Offset; // delay after the trigger
    // The member has the name of its type, so the type needs its namespace.
    tolvex::UserSelection UserSelection{};
    std::int32_t MaxCount = 0;

    void Override(const CohortOverrideGRSI& change);
};

class PushMessagesGSI : public EnumKeyGSI<StorageKeyType::PushMessages, PushMessage, PushMessagesGRSI> {};

}
