/*
 * Defines talents by a text key and a level; their effects are kept in rows of another table.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct TalentV2GRSI : GridRowStorageItem {
    DESCRIBED(TalentV2GRSI)

    std::string LocKey;
    std::int32_t TalentLevel = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }

    // Contains placeholders for numbers.
    std::string Description() const;
};

class TalentV2GSI : public IntStaticGSI<StorageKeyType::TalentV2, TalentV2GRSI> {};

}
