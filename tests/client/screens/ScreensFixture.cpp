#include "client/screens/ScreensFixture.h"

namespace tolvex {

DESCRIBE(TestScreen) {
    d.Base<VekScreen>().Handler("Pressed", &TestScreen::Pressed);
}

DESCRIBE(TestPopup) {
    d.Base<PopupPanel>();
}

}
