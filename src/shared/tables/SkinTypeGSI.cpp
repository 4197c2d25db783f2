#include "shared/tables/SkinTypeGSI.h"

namespace tolvex {

DESCRIBE(SkinTypeGRSI) {
    d.Member(0, "Enabled", &SkinTypeGRSI::Enabled);
}
GRID(SkinTypeGSI);

}
