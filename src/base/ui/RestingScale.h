#pragma once

#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// The scale that layouts count with: what swells or gives way for a moment keeps its room and its place.
Vector3 RestingScale(const SceneObject& object);

}
