#include "shared/tables/CurrencyScalingGSI.h"

namespace tolvex {

DESCRIBE(CurrencyScalingGRSI) {
    d.Member(0, "CurrencyId", &CurrencyScalingGRSI::CurrencyId)
        .Member(1, "Starting", &CurrencyScalingGRSI::Starting)
        .Member(2, "Default", &CurrencyScalingGRSI::Default)
        .Member(3, "A", &CurrencyScalingGRSI::A)
        .Member(4, "B", &CurrencyScalingGRSI::B)
        .Member(5, "C", &CurrencyScalingGRSI::C)
        .Member(6, "D", &CurrencyScalingGRSI::D);
}
GRID(CurrencyScalingGSI);

}
