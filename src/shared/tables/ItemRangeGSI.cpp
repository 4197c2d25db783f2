/*
 * Describes the id ranges of item types and rejects unknown type names with a FormatError.
 */
#include "shared/tables/ItemRangeGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(ItemRangeGRSI) {
    MEMBER(0, From);
    MEMBER(1, To);
}
GRID(ItemRangeGSI);

ItemType ItemRangeGSI::UnknownKey(std::string_view text) const {
    throw FormatError("There is no item type " + std::string(text) + ".");
}

}
