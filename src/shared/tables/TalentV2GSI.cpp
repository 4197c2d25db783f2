/*
 * Describes the talents and looks up their descriptions.
 */
#include "shared/tables/TalentV2GSI.h"

#include "shared/rules/StorageHelper.h"

namespace tolvex {

DESCRIBE(TalentV2GRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, TalentLevel);
}
GRID(TalentV2GSI);

// Calls StorageHelper directly to pass the extra arguments, which Name doesn't need.
std::string TalentV2GRSI::Description() const {
    return StorageHelper::Localise(TalentV2GSI::Table, LocKey, "Description", {}, true);
}

}
