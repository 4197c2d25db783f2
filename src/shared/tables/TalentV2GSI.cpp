#include "shared/tables/TalentV2GSI.h"

namespace tolvex {

DESCRIBE(TalentV2GRSI) {
    d.Member(0, "LocKey", &TalentV2GRSI::LocKey).Member(1, "TalentLevel", &TalentV2GRSI::TalentLevel);
}
GRID(TalentV2GSI);

}
