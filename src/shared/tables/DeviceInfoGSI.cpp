/*
 * Lists the value and switch columns of the device table.
 */
#include "shared/tables/DeviceInfoGSI.h"

namespace tolvex {

DESCRIBE(DeviceInfoGRSI) {
    MEMBER(0, Value);
    MEMBER(1, Enabled);
}
GRID(DeviceInfoGSI);

}
