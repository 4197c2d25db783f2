#pragma once

#include "base/engine/SceneObject.h"

#include <string>
#include <vector>

namespace tolvex::ui {

// Lists the texts that players can't read: clipped, too small, outside the screen, or overlapping other texts or the
// edge of a button. Texts that may end in an ellipsis are allowed to.
std::vector<std::string> FindUnreadableTexts(const SceneObject& root);

}
