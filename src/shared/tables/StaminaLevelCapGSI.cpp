#include "shared/tables/StaminaLevelCapGSI.h"

namespace tolvex {

DESCRIBE(StaminaLevelCapGRSI) {
    d.Member(0, "FighterLevel", &StaminaLevelCapGRSI::FighterLevel)
        .Member(1, "MaxStamina", &StaminaLevelCapGRSI::MaxStamina)
        .Member(2, "StaminaPerMinute", &StaminaLevelCapGRSI::StaminaPerMinute);
}
GRID(StaminaLevelCapGSI);

}
