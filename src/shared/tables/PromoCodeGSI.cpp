/*
 * Describes a promo code row, which has only the code.
 */
#include "shared/tables/PromoCodeGSI.h"

namespace tolvex {

DESCRIBE(PromoCodeGRSI) {
    MEMBER(0, Code);
}
GRID(PromoCodeGSI);

}
