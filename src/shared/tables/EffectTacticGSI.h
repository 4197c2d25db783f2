#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/TacticEffectGroup.h"

namespace tolvex {

// How much each tactic adds to the effect in the row's key.
struct EffectTacticGRSI : GridRowStorageItem {
    DESCRIBED(EffectTacticGRSI)

    OrderedMap<std::uint8_t, std::int32_t> TacticIdValue; // by tactic
};

class EffectTacticGSI : public EnumKeyGSI<StorageKeyType::EffectTactics, TacticEffectGroup, EffectTacticGRSI> {};

}
