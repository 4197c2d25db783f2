#pragma once

#include "client/screens/VekScreen_Type.h"

namespace tolvex {

class VekScreen;

// Chat, inbox and friends stand side by side, each behind its tab.
namespace SocialBundlesHelper {

// Without a wish the player comes back to where he was last.
VekScreen* OpenSocialBundles(VekScreen_Type startingScreen = VekScreen_Type::NotDefined);

}

}
