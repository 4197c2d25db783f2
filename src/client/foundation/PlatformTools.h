#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

// What the game asks of the system around it, in the terms of a phone. On a desktop there is no background to go to,
// so that ends the program, and nobody has to permit anything.
namespace PlatformTools {

void RestartApp();
void QuitApp();
void MoveAppToBackground();

// From a system text like "Android OS 13 / API-33"; nothing on other systems.
std::optional<std::int32_t> GetApiLevel();
bool HasUserAuthorizedPermission(const std::string& permission);
// True when the permission is there already. `onResult` hears the answer, at once or later.
bool RequestUserPermission(const std::string& permission, Delegate<bool> onResult);

}

}
