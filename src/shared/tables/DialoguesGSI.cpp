#include "shared/tables/DialoguesGSI.h"

namespace tolvex {

DESCRIBE(DialoguesGRSI) {
    d.Member(0, "LocKey", &DialoguesGRSI::LocKey).Member(1, "CharacterId", &DialoguesGRSI::CharacterId);
}
GRID(DialoguesGSI);

}
