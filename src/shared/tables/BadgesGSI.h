/*
 * Holds the text key of each badge, with the enum value as row key.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/Badges.h"

namespace tolvex {

struct BadgesGRSI : GridRowStorageItem {
    DESCRIBED(BadgesGRSI)

    std::string LocKey;
};

class BadgesGSI : public EnumKeyGSI<StorageKeyType::Badges, tolvex::Badges, BadgesGRSI> {};

}
