#include "shared/tables/EffectTacticGSI.h"

namespace tolvex {

DESCRIBE(EffectTacticGRSI) {
    d.Member(0, "TacticIdValue", &EffectTacticGRSI::TacticIdValue);
}
GRID(EffectTacticGSI);

}
