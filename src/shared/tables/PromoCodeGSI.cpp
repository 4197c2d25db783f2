#include "shared/tables/PromoCodeGSI.h"

namespace tolvex {

DESCRIBE(PromoCodeGRSI) {
    d.Member(0, "Code", &PromoCodeGRSI::Code);
}
GRID(PromoCodeGSI);

}
