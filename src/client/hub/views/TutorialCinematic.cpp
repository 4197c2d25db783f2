#include "client/hub/views/TutorialCinematic.h"

#include "client/hub/TutorialManager.h"

namespace tolvex {

DESCRIBE(TutorialCinematic) {
    d.Base<VekScreen>()
        .Field("skipTween", &TutorialCinematic::skipTween)
        .Handler("TapAnywhere", &TutorialCinematic::TapAnywhere)
        .Handler("TapSkip", &TutorialCinematic::TapSkip);
}

void TutorialCinematic::TapAnywhere() {
    skipButtonShowing = !skipButtonShowing;
    skipButtonShowing ? skipTween->PlayForward() : skipTween->PlayReverse();
}

void TutorialCinematic::TapSkip() {
    if (skipButtonShowing) TutorialManager::Instance().Skip();
}

}
