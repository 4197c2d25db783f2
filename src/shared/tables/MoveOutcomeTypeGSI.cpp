#include "shared/tables/MoveOutcomeTypeGSI.h"

namespace tolvex {

DESCRIBE(MoveOutcomeTypeGRSI) {
    d.Member(0, "NameEN", &MoveOutcomeTypeGRSI::NameEN);
}
GRID(MoveOutcomeTypeGSI);

}
