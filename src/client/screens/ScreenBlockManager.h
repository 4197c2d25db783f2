#pragma once

#include "base/ui/Area.h"

#include <vector>

namespace tolvex {

// Lets the player touch nothing but the one thing to which he is led.
//   if (ScreenBlockManager::TryBlockScreen({fightButton})) …
namespace ScreenBlockManager {

// False when one of them is out of view: then nothing changes. `isDark`: the rest of the screen is dimmed.
bool TryBlockScreen(const std::vector<Ref<ui::Area>>& widgets, bool isDark = true, float padding = 15);
void UnblockScreen();
bool IsBlocked();

}

}
