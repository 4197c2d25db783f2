#include "shared/tables/GenderGroupGSI.h"

namespace tolvex {

DESCRIBE(GenderGroupGRSI) {
    d.Member(0, "NameEN", &GenderGroupGRSI::NameEN).Member(1, "IsMale", &GenderGroupGRSI::IsMale);
}
GRID(GenderGroupGSI);

}
