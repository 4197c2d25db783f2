/*
 * Declares packages that hold an amount of one currency and are priced in countable items.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

struct GrandChampionPackagesGRSI : BaseItemGRSI {
    DESCRIBED(GrandChampionPackagesGRSI)

    ItemIdCounts PriceInCountableItems;
    CurrencyType Type{}; // the currency in the package
    double Value = 0;
};

class GrandChampionPackagesGSI
    : public ByteStaticGSI<StorageKeyType::GrandChampionPackages, GrandChampionPackagesGRSI> {
public:
    // Gives just the first match, so a second package of the same currency isn't found here; null
    // if there is none.
    RowPointer<GrandChampionPackagesGRSI> GetTypeData(CurrencyType type) const {
        return First(&GrandChampionPackagesGRSI::Type, type);
    }
};

}
