#include "shared/tables/TacticGroupGSI.h"

namespace tolvex {

DESCRIBE(TacticGroupGRSI) {
    d.Member(0, "LocKey", &TacticGroupGRSI::LocKey);
}
GRID(TacticGroupGSI);

}
