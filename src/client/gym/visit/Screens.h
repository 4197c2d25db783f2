/*
 * Gives the screens of a gym visit their numbers and subject types, for which forward declarations
 * are enough.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>
#include <optional>

namespace tolvex {

struct FighterChoice;
class GymVisitScreenInfo;

namespace Screens {
inline constexpr Screen<std::shared_ptr<const GymVisitScreenInfo>> Social_GymVisit{84};
inline constexpr Screen<std::optional<FighterChoice>> VisitFighterSelect{108};
}

}
