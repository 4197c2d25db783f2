#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A group of players with similar ad revenue. The key is the group's number.
struct AdsUserCohortsGRSI : GridRowStorageItem {
    DESCRIBED(AdsUserCohortsGRSI)

    float EcpmMax = 0; // revenue per thousand views, inclusive
};

class AdsUserCohortsGSI : public ShortStaticGSI<StorageKeyType::AdsUserCohorts, AdsUserCohortsGRSI> {
public:
    // Values above the last row belong to it. 0 when there are no rows.
    std::int16_t GetCohortId(float ecpm) const;
};

}
