#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

class VekScreen;

// Chat, inbox and friends stand side by side, each behind its tab.
namespace SocialBundlesHelper {

// Without a wish the player comes back to where he was last.
VekScreen* OpenSocialBundles(VekScreen_Type startingScreen = Screens::NotDefined);
}

}
