#include "shared/tables/DeviceInfoGSI.h"

namespace tolvex {

DESCRIBE(DeviceInfoGRSI) {
    d.Member(0, "Value", &DeviceInfoGRSI::Value).Member(1, "Enabled", &DeviceInfoGRSI::Enabled);
}
GRID(DeviceInfoGSI);

}
