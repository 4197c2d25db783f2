#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/GladiatorUpgradeType.h"

namespace tolvex {

struct GladiatorUpgradeGRSI : GridRowStorageItem {
    DESCRIBED(GladiatorUpgradeGRSI)

    std::int32_t Cost = 0;
    std::int32_t Value = 0; // points from the upgrade
    GladiatorUpgradeType UpgradeType{};
    std::int32_t UpgradeId = 0; // id of the skill, talent, ...
};

class GladiatorUpgradeGSI : public IntStaticGSI<StorageKeyType::GladiatorUpgrades, GladiatorUpgradeGRSI> {};

}
