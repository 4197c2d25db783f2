/*
 * Moves a scroll view's panel so that one child of this object ends up in the middle. When a drag
 * ends, Recenter picks the child nearest to where the momentum leads, and CenterOn starts a spring
 * towards it. Listeners of onCenter get null when a drag starts and the child when the spring
 * starts; onFinished follows when the spring ends.
 */
#include "base/ui/ChildCentering.h"

#include "base/ui/Pointers.h"
#include "base/ui/ScrollView.h"
#include "base/ui/SpringPanel.h"
#include "base/ui/Widget.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(ChildCentering, Component) {
    FIELDS(springStrength, nextPageThreshold);
    d.Field("finished", &ChildCentering::onFinished);
}

void ChildCentering::Started() {
    scrollView = Object().GetComponentInParent<ScrollView>();
    if (!scrollView) return;
    scrollView->onDragStarted += {this, &ChildCentering::HandleDragStarted};
    scrollView->onDragFinished += {this, &ChildCentering::Recenter};
}

void ChildCentering::HandleDragStarted() {
    onCenter.RaiseEach(nullptr);
}

std::vector<SceneObject*> ChildCentering::Pages() const {
    std::vector<SceneObject*> pages;
    for (SceneObject* child : Object().Children())
        if (child->ActiveSelf()) pages.push_back(child);
    return pages;
}

void ChildCentering::Recenter() {
    if (!scrollView) scrollView = Object().GetComponentInParent<ScrollView>();
    const std::vector<SceneObject*> pages = Pages();
    if (!scrollView || pages.empty()) return;
    const Panel* panel = scrollView->GetPanel();
    const Vector3 middle = panel->Object().ToWorld(panel->LocalCenter());
    // The position that the momentum would lead to.
    constexpr float glide = 0.15F;
    // The content would move with the momentum, so the child that would arrive in the middle now
    // lies the other way: at scale 1, a momentum of 1000 to the right means looking 150 units to
    // the left.
    const Vector3 ahead = middle - panel->Object().Scale() * Vector3(scrollView->Momentum() * glide);
    const auto distance = [&](const SceneObject* page) { return (page->Position() - ahead).Length(); };
    SceneObject* nearest = *std::ranges::min_element(pages, {}, distance);

    const Pointer* pointer = Pointers::Get().CurrentTouch();
    // Applies only if the drag was too short to bring another child nearer.
    if (nextPageThreshold > 0 && pointer && nearest == centered.Get()) {
        const Vector2 moved = pointer->totalDelta;
        const bool across = scrollView->movement == ScrollMovement::Horizontal;
        // Positive means onwards: with a threshold of 50, a drag of 80 to the left in a horizontal
        // view picks the next child, if there is one.
        const float way = across ? -moved.x : moved.y;
        const auto now = std::ranges::find(pages, nearest);
        if (way > nextPageThreshold && std::next(now) != pages.end()) nearest = *std::next(now);
        if (way < -nextPageThreshold && now != pages.begin()) nearest = *std::prev(now);
    }
    CenterOn(*nearest);
}

void ChildCentering::CenterOn(SceneObject& child) {
    if (!scrollView) scrollView = Object().GetComponentInParent<ScrollView>();
    if (!scrollView) return;
    centered = &child;
    const Panel* panel = scrollView->GetPanel();
    // A child with an area is centred by the middle of its rectangle, others by their position.
    const auto* widget = child.GetComponent<Area>();
    const Vector3 place = panel->Object().ToLocal(widget ? child.ToWorld(widget->LocalCenter()) : child.Position());
    Vector3 way = panel->LocalCenter() - place;
    way.z = 0;
    if (scrollView->movement == ScrollMovement::Horizontal) way.y = 0;
    if (scrollView->movement == ScrollMovement::Vertical) way.x = 0;
    // Otherwise the old momentum could keep moving the panel against the spring.
    scrollView->SetMomentum({});
    auto* spring = SpringPanel::Begin(panel->Object(), panel->Object().LocalPosition() + way, springStrength);
    spring->onFinished += {this, &ChildCentering::Finish};
    onCenter.RaiseEach(&child);
}

void ChildCentering::Finish() {
    onFinished.RaiseEach();
}

}
