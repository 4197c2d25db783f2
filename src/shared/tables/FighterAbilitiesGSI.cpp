/*
 * Describes the ability row, whose one listed member is LocKey.
 */
#include "shared/tables/FighterAbilitiesGSI.h"

namespace tolvex {

DESCRIBE(FighterAbilitiesGRSI) {
    MEMBER(0, LocKey);
}
GRID(FighterAbilitiesGSI);

}
