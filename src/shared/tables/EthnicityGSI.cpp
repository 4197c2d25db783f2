#include "shared/tables/EthnicityGSI.h"

namespace tolvex {

DESCRIBE(EthnicityGRSI) {
    d.Member(0, "LocKey", &EthnicityGRSI::LocKey).Member(1, "SkinTypes", &EthnicityGRSI::SkinTypes);
}
GRID(EthnicityGSI);

}
