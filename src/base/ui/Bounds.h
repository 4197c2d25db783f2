#pragma once

#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// The rectangle around all widgets of an object and below it, in the space of `relativeTo` (the object itself when there
// is none). Widgets that layouts leave out count as points; empty when there is no widget.
std::optional<Rect> BoundsOf(const SceneObject& content, const SceneObject* relativeTo = nullptr,
                             Inactive inactive = Inactive::Skip);

}
