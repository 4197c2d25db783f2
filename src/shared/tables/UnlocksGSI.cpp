#include "shared/tables/UnlocksGSI.h"

namespace tolvex {

DESCRIBE(UnlocksGRSI) {
    d.Member(0, "LocKey", &UnlocksGRSI::LocKey)
        .Member(1, "Default", &UnlocksGRSI::Default)
        .Member(2, "Hidden", &UnlocksGRSI::Hidden);
}
GRID(UnlocksGSI);

}
