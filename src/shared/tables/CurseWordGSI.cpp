#include "shared/tables/CurseWordGSI.h"

namespace tolvex {

DESCRIBE(CurseWordGRSI) {
    d.Member(0, "Word", &CurseWordGRSI::Word);
}
GRID(CurseWordGSI);

}
