/*
 * Declares the inbox as a screen that takes no argument.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

namespace Screens {
inline constexpr Screen<> Social_Inbox{113};
}

}
