#pragma once

#include "base/engine/Math.h"

namespace tolvex::Constants {

// How list entries and the items of a gym are marked.
inline const Color DEFAULT_BG_COLOR = Color::FromBytes(130, 130, 130, 220);
inline const Color DEFAULT_PRIMARY_COLOR = Color::FromBytes(246, 246, 244);
inline const Color RED_COLOR = Color::FromBytes(155, 0, 0);
inline const Color GYM_ITEM_SELECTION_INCORRECT_COLOR = RED_COLOR;
inline const Color GYM_ITEM_SELECTION_CORRECT_COLOR = Color::FromBytes(0, 155, 0);
inline const Color GYM_ITEM_DEFAULT_COLOR{};

}
