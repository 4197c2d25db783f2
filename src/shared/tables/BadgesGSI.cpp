#include "shared/tables/BadgesGSI.h"

namespace tolvex {

DESCRIBE(BadgesGRSI) {
    d.Member(0, "LocKey", &BadgesGRSI::LocKey);
}
GRID(BadgesGSI);

}
