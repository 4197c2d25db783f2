#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/PushMessage.h"
#include "shared/enums/UserSelection.h"

namespace tolvex {

// A notification that the game's service sends.
struct PushMessagesGRSI : GridRowStorageItem {
    DESCRIBED(PushMessagesGRSI)

    std::string LocKey;
    bool IsEnabled = false;
    TimeSpan Offset; // from what triggers it
    tolvex::UserSelection UserSelection{};
    std::int32_t MaxCount = 0;

    void Override(const CohortOverrideGRSI& change);
};

class PushMessagesGSI : public EnumKeyGSI<StorageKeyType::PushMessages, PushMessage, PushMessagesGRSI> {};

}
