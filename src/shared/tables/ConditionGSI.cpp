#include "shared/tables/ConditionGSI.h"

namespace tolvex {

DESCRIBE(ConditionGRSI) {
    d.Member(0, "Name", &ConditionGRSI::Name);
}
GRID(ConditionGSI);

}
