/*
 * Lists the text key and speaker columns of a dialogue line.
 */
#include "shared/tables/DialoguesGSI.h"

namespace tolvex {

DESCRIBE(DialoguesGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, CharacterId);
}
GRID(DialoguesGSI);

}
