#include "shared/tables/ItemRangeGSI.h"

namespace tolvex {

DESCRIBE(ItemRangeGRSI) {
    d.Member(0, "From", &ItemRangeGRSI::From).Member(1, "To", &ItemRangeGRSI::To);
}
GRID(ItemRangeGSI);

ItemType ItemRangeGSI::UnknownKey(std::string_view text) const {
    throw std::invalid_argument("There is no item type " + std::string(text) + ".");
}

}
