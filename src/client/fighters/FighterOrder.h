#pragma once

#include "client/fighters/FighterChoice.h"
#include "client/screens/Screen.h"

namespace tolvex {

// The order of fighter lists. The player chooses it for each list.
namespace FighterOrder {

FighterSelectSorting Saved(VekScreen_Type screen, FighterSelectMode mode);
void Save(VekScreen_Type screen, FighterSelectMode mode, FighterSelectSorting sorting);

std::vector<FighterPointer> Sorted(std::vector<FighterPointer> fighters, FighterSelectSorting sorting);

}

}
