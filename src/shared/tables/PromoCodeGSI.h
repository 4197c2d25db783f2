/*
 * Defines the codes alone; rewards are in PromoCodeRewardGRSI rows, which refer to a code by
 * CodeId.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A code that players redeem.
struct PromoCodeGRSI : GridRowStorageItem {
    DESCRIBED(PromoCodeGRSI)

    std::string Code;
};

class PromoCodeGSI : public IntStaticGSI<StorageKeyType::PromoCodes, PromoCodeGRSI> {};

}
