#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A one-time offer of the manager's story.
struct MJOTPDealsGRSI : GridRowStorageItem {
    DESCRIBED(MJOTPDealsGRSI)

    std::int32_t SpecialDealId = 0; // the product
    std::int32_t ExpireMinutes = 0;
};

class MJOTPDealsGSI : public IntStaticGSI<StorageKeyType::MJOTPDeals, MJOTPDealsGRSI> {};

}
