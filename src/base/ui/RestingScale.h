#pragma once

#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// The scale for layouts: ignores temporary animations, so that the object keeps its space and position.
Vector3 RestingScale(const SceneObject& object);

}
