/*
 * Begin reuses the one spring of an object, drops its earlier listeners and enables it; LateFrame
 * then moves the panel through ScrollView until it is within half a unit, and disables the spring.
 */
#include "base/ui/SpringPanel.h"

#include "base/engine/World.h"
#include "base/ui/Panel.h"
#include "base/ui/ScrollView.h"

#include <cmath>

namespace tolvex::ui {

SpringPanel* SpringPanel::Begin(SceneObject& panel, Vector3 target, float strength) {
    auto* spring = panel.GetOrAddComponent<SpringPanel>();
    spring->target = target;
    spring->strength = strength;
    spring->onFinished.Clear();
    spring->SetEnabled(true);
    return spring;
}

void SpringPanel::Stop(SceneObject& panel) {
    if (auto* spring = panel.GetComponent<SpringPanel>()) spring->SetEnabled(false);
}

void SpringPanel::LateFrame() {
    constexpr float near = 0.5F;
    const Vector3 now = Object().LocalPosition();
    const Vector2 way = (target - now).XY();
    const bool arrived = way.Length() <= near;
    const float step = arrived ? 1 : 1 - std::exp(-strength * World::Current().GetTime().RealDelta());
    ScrollView::MovePanel(Object(), way * step);
    if (!arrived) return;
    // Disabled before the event, so that a movement started by a listener is not switched off
    // again.
    SetEnabled(false);
    onFinished.RaiseEach();
}

}
