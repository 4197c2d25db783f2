#include "shared/tables/TalentV2GSI.h"

#include "shared/rules/StorageHelper.h"

namespace tolvex {

DESCRIBE(TalentV2GRSI) {
    d.Member(0, "LocKey", &TalentV2GRSI::LocKey).Member(1, "TalentLevel", &TalentV2GRSI::TalentLevel);
}
GRID(TalentV2GSI);

std::string TalentV2GRSI::Description() const {
    return StorageHelper::Localise(TalentV2GSI::Table, LocKey, "Description", {}, true);
}

}
