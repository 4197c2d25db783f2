#include "shared/tables/FighterAbilitiesGSI.h"

namespace tolvex {

DESCRIBE(FighterAbilitiesGRSI) {
    d.Member(0, "LocKey", &FighterAbilitiesGRSI::LocKey);
}
GRID(FighterAbilitiesGSI);

}
