#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What "RefillStaminaPopup" is about: who gets new strength, and whether the player may give it to another one instead.
struct StaminaRefill {
    FighterPointer fighter;
    bool mayChangeFighter = false;
};

}
