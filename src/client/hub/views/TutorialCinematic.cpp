/*
 * Makes skipping take two steps: a tap or the back button reveals the skip button, and TapSkip
 * works only while it shows. Another tap hides it again.
 */
#include "client/hub/views/TutorialCinematic.h"

#include "client/hub/TutorialManager.h"

namespace tolvex {

DESCRIBE(TutorialCinematic, VekScreen) {
    FIELDS(skipTween);
    HANDLERS(TapAnywhere, TapSkip);
}

void TutorialCinematic::TapAnywhere() {
    skipButtonShowing = !skipButtonShowing;
    skipButtonShowing ? skipTween->PlayForward() : skipTween->PlayReverse();
}

void TutorialCinematic::TapSkip() {
    if (skipButtonShowing) TutorialManager::Instance().Skip();
}

}
