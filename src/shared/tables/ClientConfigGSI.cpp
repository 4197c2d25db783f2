/*
 * Lists the single text column of the client configuration table.
 */
#include "shared/tables/ClientConfigGSI.h"

namespace tolvex {

DESCRIBE(ClientConfigGRSI) {
    MEMBER(0, Value);
}
GRID(ClientConfigGSI);

}
