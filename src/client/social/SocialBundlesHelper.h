#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

class VekScreen;

// Chat, inbox and friends are side by side, each with a tab.
namespace SocialBundlesHelper {

// By default the player returns to the last open tab.
VekScreen* OpenSocialBundles(VekScreen_Type startingScreen = Screens::NotDefined);
}

}
