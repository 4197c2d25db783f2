#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The daily income of a stash is A * priority * ln(B * power of the items) + C.
struct ItemsGenerationsFormulaGRSI : GridRowStorageItem {
    DESCRIBED(ItemsGenerationsFormulaGRSI)

    std::int32_t CurrencyID = 0;
    double ConstantA = 0;
    double ConstantB = 0;
    double ConstantC = 0;
};

class ItemsGenerationsFormulaGSI
    : public DynamicGSI<StorageKeyType::ItemsGenerationsFormula, std::int16_t, ItemsGenerationsFormulaGRSI> {
public:
    RowPointer<ItemsGenerationsFormulaGRSI> GetItem(std::int32_t currencyType) const {
        return First(&ItemsGenerationsFormulaGRSI::CurrencyID, currencyType);
    }
};

}
