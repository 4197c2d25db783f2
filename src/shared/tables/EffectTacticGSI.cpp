/*
 * Describes the row's single member, the map from tactic to amount.
 */
#include "shared/tables/EffectTacticGSI.h"

namespace tolvex {

DESCRIBE(EffectTacticGRSI) {
    MEMBER(0, TacticIdValue);
}
GRID(EffectTacticGSI);

}
