/*
 * Describes the upgrade rows with their cost, points, type and id.
 */
#include "shared/tables/GladiatorUpgradeGSI.h"

namespace tolvex {

DESCRIBE(GladiatorUpgradeGRSI) {
    MEMBER(0, Cost);
    MEMBER(1, Value);
    MEMBER(2, UpgradeType);
    MEMBER(3, UpgradeId);
}
GRID(GladiatorUpgradeGSI);

}
