#include "shared/tables/GladiatorUpgradeGSI.h"

namespace tolvex {

DESCRIBE(GladiatorUpgradeGRSI) {
    d.Member(0, "Cost", &GladiatorUpgradeGRSI::Cost)
        .Member(1, "Value", &GladiatorUpgradeGRSI::Value)
        .Member(2, "UpgradeType", &GladiatorUpgradeGRSI::UpgradeType)
        .Member(3, "UpgradeId", &GladiatorUpgradeGRSI::UpgradeId);
}
GRID(GladiatorUpgradeGSI);

}
