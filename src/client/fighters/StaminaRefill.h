#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The subject of "RefillStaminaPopup": the fighter, and whether the player may choose another one.
struct StaminaRefill {
    FighterPointer fighter;
    bool mayChangeFighter = false;
};

}
