#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

class SceneObject;

// Shows the build and the server on the splash screen, for developers.
HOOK(ShowDeveloperInfo, devtools, void(SceneObject& splash));
// Whether a developer is viewing a scene that the gym must not replace.
HOOK(StaysInScene, devtools, bool());

}
