/*
 * Declares the screens that take a FighterVisit as their subject, which a forward declaration is
 * enough to name.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

struct FighterVisit;

namespace Screens {
inline constexpr Screen<FighterVisit> Fighter_History{35};
inline constexpr Screen<FighterVisit> Fighter_Information{36};
inline constexpr Screen<FighterVisit> Fighter_Skills{37};
inline constexpr Screen<FighterVisit> Fighter_Tactics_Tactics{38};
}

}
