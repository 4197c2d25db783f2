/*
 * Returns the first group whose limit covers the revenue, so the rows must be in rising order of
 * EcpmMax.
 */
#include "shared/tables/AdsUserCohortsGSI.h"

namespace tolvex {

DESCRIBE(AdsUserCohortsGRSI) {
    MEMBER(0, EcpmMax);
}
GRID(AdsUserCohortsGSI);

std::int16_t AdsUserCohortsGSI::GetCohortId(float ecpm) const {
    std::int16_t last = 0;
    for (const auto& [key, row] : Values()) {
        last = key;
        if (ecpm <= row->EcpmMax) break;
    }
    return last;
}

}
