#include "shared/tables/ClientConfigGSI.h"

namespace tolvex {

DESCRIBE(ClientConfigGRSI) {
    d.Member(0, "Value", &ClientConfigGRSI::Value);
}
GRID(ClientConfigGSI);

}
