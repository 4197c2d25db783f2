#pragma once

#include "client/startup/DeepLinkHandler.h"

namespace tolvex {

// How the game ends, and with which link it began.
class ApplicationController {
public:
    // Once, when the game starts.
    static void Initialize();
    static tolvex::DeepLinkHandler& DeepLinkHandler();

    static void QuitApplication();
    static void SuspendApplication();
};

}
