#pragma once

#include "client/startup/DeepLinkHandler.h"

namespace tolvex {

// Handles the game's exit, and the link that opened the game.
class ApplicationController {
public:
    // Call this once, when the game starts.
    static void Initialize();
    static tolvex::DeepLinkHandler& DeepLinkHandler();

    static void QuitApplication();
    static void SuspendApplication();
};

}
