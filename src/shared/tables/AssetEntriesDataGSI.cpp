#include "shared/tables/AssetEntriesDataGSI.h"

namespace tolvex {

DESCRIBE(AssetEntriesDataGRSI) {
    d.Member(0, "LocKey", &AssetEntriesDataGRSI::LocKey).Member(1, "AssetId", &AssetEntriesDataGRSI::AssetId);
}
GRID(AssetEntriesDataGSI);

}
