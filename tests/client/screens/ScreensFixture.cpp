#include "client/screens/ScreensFixture.h"

#include "client/link/PropertyChanges.h"

namespace tolvex {

DESCRIBE(TestScreen, VekScreen) {
    HANDLERS(Pressed);
}

DESCRIBE(TestPopup, PopupPanel) {}

// The main screen lies over a gym.
STAND_IN_FOR(HasGym, [] { return true; });

}
