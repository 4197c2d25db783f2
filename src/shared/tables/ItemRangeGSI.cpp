#include "shared/tables/ItemRangeGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(ItemRangeGRSI) {
    d.Member(0, "From", &ItemRangeGRSI::From).Member(1, "To", &ItemRangeGRSI::To);
}
GRID(ItemRangeGSI);

ItemType ItemRangeGSI::UnknownKey(std::string_view text) const {
    throw FormatError("There is no item type " + std::string(text) + ".");
}

}
