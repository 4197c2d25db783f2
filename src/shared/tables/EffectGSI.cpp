#include "shared/tables/EffectGSI.h"

namespace tolvex {

DESCRIBE(EffectGRSI) {
    d.Member(0, "Name", &EffectGRSI::Name);
}
GRID(EffectGSI);

}
