#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A group of players by what their advertisements earn; its number is the key.
struct AdsUserCohortsGRSI : GridRowStorageItem {
    DESCRIBED(AdsUserCohortsGRSI)

    float EcpmMax = 0; // per thousand views, this value included
};

class AdsUserCohortsGSI : public ShortStaticGSI<StorageKeyType::AdsUserCohorts, AdsUserCohortsGRSI> {
public:
    // Whoever earns more than the last row says belongs to it. 0 when there are no rows.
    std::int16_t GetCohortId(float ecpm) const;
};

}
