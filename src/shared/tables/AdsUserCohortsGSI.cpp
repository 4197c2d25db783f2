#include "shared/tables/AdsUserCohortsGSI.h"

namespace tolvex {

DESCRIBE(AdsUserCohortsGRSI) {
    d.Member(0, "EcpmMax", &AdsUserCohortsGRSI::EcpmMax);
}
GRID(AdsUserCohortsGSI);

}
