#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

namespace Screens {
inline constexpr Screen<> Fight_Campaign_Index{17};
}

}
