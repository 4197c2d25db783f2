#include "shared/tables/MJOTPDealsGSI.h"

namespace tolvex {

DESCRIBE(MJOTPDealsGRSI) {
    d.Member(0, "SpecialDealId", &MJOTPDealsGRSI::SpecialDealId)
        .Member(1, "ExpireMinutes", &MJOTPDealsGRSI::ExpireMinutes);
}
GRID(MJOTPDealsGSI);

}
