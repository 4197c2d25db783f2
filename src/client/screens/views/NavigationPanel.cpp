/*
 * Shows, hides or destroys a navigation bar and gives it its drawing depth on first opening.
 */
#include "client/screens/views/NavigationPanel.h"

#include "base/ui/Label.h"
#include "base/ui/Panel.h"

namespace tolvex {

namespace {

constexpr int Depth = 1000;

}

DESCRIBE(NavigationPanel) {
    d.Base<Component>().Field("title", &NavigationPanel::title);
}

void NavigationPanel::Open() {
    Object().SetActive(true);
    Init();
}

void NavigationPanel::Init() {
    // Runs once per panel, so a depth set later through SetDepth survives closing and reopening.
    if (std::exchange(isInited, true)) return;
    SetDepth(Depth);
}

void NavigationPanel::SetDepth(int value) {
    if (auto* panel = GetComponent<ui::Panel>()) panel->SetDepth(value);
}

void NavigationPanel::Close(bool destroy) {
    if (destroy)
        Object().Destroy();
    else
        Object().SetActive(false);
}

}
