#pragma once

#include "shared/protocol/WireValue.h"
#include "shared/tables/TacticGSI.h"

#include <vector>

namespace tolvex {

// How much weight a fighter gives to a tactic.
struct TacticData {
    std::uint8_t ID = 0;
    std::uint8_t CurrentValue = 0;
    RowPointer<TacticGRSI> StorageData;
};

// As requests carry them.
ParameterDictionary ConvertToOperationDictionary(const std::vector<TacticData>& tactics);

}
