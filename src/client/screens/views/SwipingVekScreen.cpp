/*
 * A screen that comes into view starts with a transparent top panel, which LateFrame then puts in
 * place and makes opaque.
 */
#include "client/screens/views/SwipingVekScreen.h"

#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(SwipingVekScreen) {
    d.Base<VekScreen>().OptionalField("topPanel", &SwipingVekScreen::topPanel);
}

void SwipingVekScreen::CullShow() {
    swiping = true;
    // The exchange lets only the first CullShow after a CullHide hide the panel.
    if (!std::exchange(centered, true) && topPanel) topPanel->SetAlpha(0);
    VekScreen::CullShow();
}

void SwipingVekScreen::CullHide() {
    VekScreen::CullHide();
    centered = false;
}

void SwipingVekScreen::SlideDone() {
    VekScreen::SlideDone();
    swiping = false;
}

void SwipingVekScreen::LateFrame() {
    if (!topPanel) return;
    topPanel->Object().SetLocalPosition({});
    topPanel->SetAlpha(1);
}

}
