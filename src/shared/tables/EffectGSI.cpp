/*
 * Lists Name as the one described member of an effect row.
 */
#include "shared/tables/EffectGSI.h"

namespace tolvex {

DESCRIBE(EffectGRSI) {
    MEMBER(0, Name);
}
GRID(EffectGSI);

}
