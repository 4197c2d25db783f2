#include "shared/tables/DefaultCountableItemDGSI.h"

namespace tolvex {

DESCRIBE(DefaultCountableItemGRSI) {
    d.Member(0, "Count", &DefaultCountableItemGRSI::Count);
}
GRID(DefaultCountableItemDGSI);

}
