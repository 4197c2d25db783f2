/*
 * Lists the single text column of the word table.
 */
#include "shared/tables/CurseWordGSI.h"

namespace tolvex {

DESCRIBE(CurseWordGRSI) {
    MEMBER(0, Word);
}
GRID(CurseWordGSI);

}
