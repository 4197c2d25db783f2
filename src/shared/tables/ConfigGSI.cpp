#include "shared/tables/ConfigGSI.h"

namespace tolvex {

DESCRIBE(ConfigGRSI) {
    d.Member(0, "Value", &ConfigGRSI::Value).Member(1, "StringValue", &ConfigGRSI::StringValue);
}
GRID(ConfigGSI);

}
