#pragma once

#include "client/screens/PopupSystem.h"
#include "client/startup/DeepLinkData.h"

namespace tolvex {

// Where each kind of link leads. Whoever builds a screen that has none yet gives it its line in the table of this file.
class DeepLinkDestinations {
public:
    // The cover stays until what it needs of the server is there. Where a thing is gone the player hears so, on the screen
    // that is closest to it.
    static void Open(const DeepLinkData& link, const PopupSystem::LoadingCover& cover);
};

}
