/*
 * Describes the currency id and three constants of each stash income formula.
 */
#include "shared/tables/ItemsGenerationsFormulaGSI.h"

namespace tolvex {

DESCRIBE(ItemsGenerationsFormulaGRSI) {
    MEMBER(0, CurrencyID);
    MEMBER(1, ConstantA);
    MEMBER(2, ConstantB);
    MEMBER(3, ConstantC);
}
GRID(ItemsGenerationsFormulaGSI);

}
