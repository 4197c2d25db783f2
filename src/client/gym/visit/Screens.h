#pragma once

#include "client/screens/Screen.h"

#include <memory>

namespace tolvex {

class GymVisitScreenInfo;

namespace Screens {
inline constexpr Screen<std::shared_ptr<const GymVisitScreenInfo>> Social_GymVisit{84};
}

}
