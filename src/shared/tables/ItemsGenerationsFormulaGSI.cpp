#include "shared/tables/ItemsGenerationsFormulaGSI.h"

namespace tolvex {

DESCRIBE(ItemsGenerationsFormulaGRSI) {
    d.Member(0, "CurrencyID", &ItemsGenerationsFormulaGRSI::CurrencyID)
        .Member(1, "ConstantA", &ItemsGenerationsFormulaGRSI::ConstantA)
        .Member(2, "ConstantB", &ItemsGenerationsFormulaGRSI::ConstantB)
        .Member(3, "ConstantC", &ItemsGenerationsFormulaGRSI::ConstantC);
}
GRID(ItemsGenerationsFormulaGSI);

}
