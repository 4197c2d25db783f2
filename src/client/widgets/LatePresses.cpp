/*
 * Makes its area visible for 0.8 seconds, then invisible, so presses reach what lies beneath
 * again.
 */
#include "client/widgets/LatePresses.h"

#include "base/ui/Area.h"

namespace tolvex {

DESCRIBE(LatePresses, Component) {}

void LatePresses::Shown() {
    Begin();
}

void LatePresses::Begin() {
    constexpr double moment = 0.8;
    GetComponent<ui::Area>()->SetAlpha(1);
    // Without this, a restart after 0.5 seconds would still end at 0.8 instead of 1.3.
    CancelCall({this, &LatePresses::End});
    CallLater({this, &LatePresses::End}, moment);
}

void LatePresses::End() {
    GetComponent<ui::Area>()->SetAlpha(0); // invisible areas can't be touched
}

}
