/*
 * Describes the product id and expiry minutes of a one-time offer row.
 */
#include "shared/tables/MJOTPDealsGSI.h"

namespace tolvex {

DESCRIBE(MJOTPDealsGRSI) {
    MEMBER(0, SpecialDealId);
    MEMBER(1, ExpireMinutes);
}
GRID(MJOTPDealsGSI);

}
