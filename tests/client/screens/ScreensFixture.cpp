#include "client/screens/ScreensFixture.h"

#include "client/link/PropertyChanges.h"

namespace tolvex {

DESCRIBE(TestScreen) {
    d.Base<VekScreen>().Handler("Pressed", &TestScreen::Pressed);
}

DESCRIBE(TestPopup) {
    d.Base<PopupPanel>();
}

// The main screen lies over a gym.
STAND_IN_FOR(HasGym, [] { return true; });

}
