/*
 * Gives the game one place for its deep link handler and for leaving or suspending the app; it
 * logs each exit before passing it on.
 */
#include "client/startup/ApplicationController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "client/foundation/PlatformTools.h"

namespace tolvex {

void ApplicationController::Initialize() {
    // Called only so that the handler exists from the start.
    DeepLinkHandler();
    Application::Get().OnQuit += [] { Log::i("OnApplicationQuit"); };
}

DeepLinkHandler& ApplicationController::DeepLinkHandler() {
    return Process::Get<tolvex::DeepLinkHandler>();
}

void ApplicationController::QuitApplication() {
    Log::i("Quitting application");
    PlatformTools::QuitApp();
}

void ApplicationController::SuspendApplication() {
    Log::i("Suspending application");
    PlatformTools::MoveAppToBackground();
}

}
