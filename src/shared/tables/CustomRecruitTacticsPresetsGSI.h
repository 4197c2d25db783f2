/*
 * Declares presets that give a fight style its values by tactic. The style is a column separate
 * from the row's key, so a key must not be passed off as a FightStyleId.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

struct CustomRecruitTacticsPresetsGRSI : GridRowStorageItem {
    DESCRIBED(CustomRecruitTacticsPresetsGRSI)

    std::uint8_t FightStyleId = 0;
    OrderedMap<std::uint8_t, std::int32_t> TacticsIdValues; // by tactic
};

class CustomRecruitTacticsPresetsGSI
    : public ByteStaticGSI<StorageKeyType::CustomRecruitTacticsPresets, CustomRecruitTacticsPresetsGRSI> {};

}
