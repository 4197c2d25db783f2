/*
 * Lists the text key of a discipline and looks up its description by card level.
 */
#include "shared/tables/DisciplineGSI.h"

#include "shared/rules/StorageHelper.h"

namespace tolvex {

DESCRIBE(DisciplineGRSI) {
    MEMBER(0, LocKey);
}
GRID(DisciplineGSI);

std::string DisciplineGRSI::Description(int level) const {
    // The level becomes part of the text's name, so level 3 reads DescriptionLevel3.
    return StorageHelper::Localise(DisciplineGSI::Table, LocKey, "DescriptionLevel" + std::to_string(level), {}, true);
}

}
