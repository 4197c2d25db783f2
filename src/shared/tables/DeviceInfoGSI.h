/*
 * Declares one row per DeviceFeature, with a text and a switch that is off unless the data sets
 * it.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/DeviceFeature.h"

namespace tolvex {

struct DeviceInfoGRSI : GridRowStorageItem {
    DESCRIBED(DeviceInfoGRSI)

    std::string Value;
    bool Enabled = false;
};

class DeviceInfoGSI : public EnumKeyGSI<StorageKeyType::DeviceFeature, tolvex::DeviceFeature, DeviceInfoGRSI> {};

}
