/*
 * Both requests end in the application's Quit, since the second calls the first.
 */
#include "client/foundation/PlatformTools.h"

#include "base/engine/Application.h"

namespace tolvex {

void PlatformTools::QuitApp() {
    Application::Get().Quit();
}

void PlatformTools::MoveAppToBackground() {
    QuitApp();
}

}
