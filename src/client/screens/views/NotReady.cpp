/*
 * Closes the navigation bar while this screen is open, and on closing reopens the bar before going
 * back to the previous bundle screen.
 */
#include "client/screens/views/NotReady.h"

#include "client/screens/ScreensManager.h"

namespace tolvex {

DESCRIBE(NotReady) {
    d.Base<VekScreen>().Handler("OnClose", &NotReady::OnClose);
}

void NotReady::Open() {
    ScreensManager::Instance().CloseCurrentNavigationPanel(false, false);
    VekScreen::Open();
}

void NotReady::OnClose() {
    ScreensManager& screens = ScreensManager::Instance();
    screens.OpenCurrentNavigationPanel();
    screens.OpenPreviousBundleScreen(true);
}

}
