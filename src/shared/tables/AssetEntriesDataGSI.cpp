/*
 * Numbers the members of the rows that name assets.
 */
#include "shared/tables/AssetEntriesDataGSI.h"

namespace tolvex {

DESCRIBE(AssetEntriesDataGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, AssetId);
}
GRID(AssetEntriesDataGSI);

}
