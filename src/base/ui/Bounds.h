#pragma once

#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// The bounding rectangle of all widgets in an object and below it, in the coordinates of `relativeTo` (by default the
// object itself). Widgets that layouts ignore count as points; empty without widgets.
std::optional<Rect> BoundsOf(const SceneObject& content, const SceneObject* relativeTo = nullptr,
                             Inactive inactive = Inactive::Skip);

}
