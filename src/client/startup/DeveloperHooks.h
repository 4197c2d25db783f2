#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

class SceneObject;

// Which build and server this is, on the splash screen, for those whom it concerns.
HOOK(ShowDeveloperInfo, devtools, void(SceneObject& splash));
// Whether those who make the game look at something that its gym must not take away.
HOOK(StaysInScene, devtools, bool());

}
