#pragma once

#include "client/screens/PopupSystem.h"
#include "client/startup/DeepLinkData.h"

namespace tolvex {

// The destination of each link type. A new destination needs a line in this file's table.
class DeepLinkDestinations {
public:
    // The cover stays until the required server data is loaded. If the target no longer exists, the player sees a
    // message on the closest screen.
    static void Open(const DeepLinkData& link, const PopupSystem::LoadingCover& cover);
};

}
