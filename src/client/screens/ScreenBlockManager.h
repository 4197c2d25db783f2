#pragma once

#include "base/ui/Area.h"

#include <vector>

namespace tolvex {

// Blocks all input except on the widgets that the player should use.
//   if (ScreenBlockManager::TryBlockScreen({fightButton})) …
namespace ScreenBlockManager {

// Returns false and changes nothing if one of the widgets is out of view.
bool TryBlockScreen(const std::vector<Ref<ui::Area>>& widgets);
void UnblockScreen();
bool IsBlocked();

}

}
