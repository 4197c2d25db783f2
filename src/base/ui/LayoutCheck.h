#pragma once

#include "base/engine/SceneObject.h"

#include <string>
#include <vector>

namespace tolvex::ui {

// Lists the texts that a player could not read as they stand now: cut off, written over another, too small, or beyond the
// edge of the screen. Texts that are meant to end in dots may do so.
std::vector<std::string> FindUnreadableTexts(const SceneObject& root);

}
