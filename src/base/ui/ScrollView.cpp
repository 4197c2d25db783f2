/*
 * Moves the panel's object and shifts its clipping the opposite way, so that the content passes
 * behind a fixed view. Drags, the wheel, scroll bars and code all end in MoveRelative, which marks
 * the measured bounds as outdated; Bounds measures again when next asked. LateFrame turns the drag
 * into momentum and lets it fade, then springs back if needed. Settle runs after the canvas's
 * layouts, where it carries out a pending reset, corrects resting content and updates the bars.
 */
#include "base/ui/ScrollView.h"

#include "base/core/Culture.h"
#include "base/engine/World.h"
#include "base/ui/Bounds.h"
#include "base/ui/Canvas.h"
#include "base/ui/ChildCentering.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/SpringPanel.h"
#include "base/ui/TouchArea.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

constexpr float RestoreStrength = 13;
// Content that is dragged beyond its end moves more slowly.
constexpr float Resistance = 0.4F;
constexpr float SlowestMomentum = 20;
constexpr float UsualMomentum = 35;

}

DESCRIBE(ScrollView, Component) {
    FIELDS(movement, contentPivot, restrictWithinPanel, disableDragIfFits, smoothDragStart, momentumAmount,
           scrollWheelFactor);
    OPTIONAL_FIELDS(horizontalScrollBar, verticalScrollBar);
    d.Field("dragStarted", &ScrollView::onDragStarted)
        .Field("dragFinished", &ScrollView::onDragFinished)
        .Field("stoppedMoving", &ScrollView::onStoppedMoving);
}

// The other methods rely on `panel`, so it is fetched or added here. Without clipping, content
// outside the view would be visible, hence the soft default.
void ScrollView::Created() {
    panel = Object().GetOrAddComponent<Panel>();
    if (panel->clipping == Clipping::None) panel->clipping = Clipping::Soft;
    Object().GetOrAddComponent<TouchArea>();
    for (const Ref<ProgressBar>& bar : {horizontalScrollBar, verticalScrollBar})
        if (bar) bar->onChange += {this, &ScrollView::FollowScrollBars};
}

void ScrollView::Shown() {
    boundsDue = true;
    Canvas::Get().OnArranged += {this, &ScrollView::Settle};
}

void ScrollView::Hidden() {
    Canvas::Get().OnArranged -= {this, &ScrollView::Settle};
    // Hiding ends a press, drag or glide without raising onDragFinished or onStoppedMoving.
    pressed = dragging = moving = false;
    momentum = {};
}

Rect ScrollView::View() const {
    Rect view = panel->LocalRect();
    if (panel->padsSoftBorder && panel->clipping == Clipping::Soft)
        view = {view.x + panel->softness.x, view.y + panel->softness.y, view.width - 2 * panel->softness.x,
                view.height - 2 * panel->softness.y};
    return view;
}

// Measures only when due. The flag is cleared first, so a handler of OnShouldMoveChanged can call
// this again without another measurement. Content must exceed the view by more than half a unit to
// count as larger: 400.3 in a view of 400 still fits.
Rect ScrollView::Bounds() {
    if (!boundsDue) return bounds;
    boundsDue = false;
    bounds = BoundsOf(Object()).value_or(Rect{});
    const Rect view = View();
    constexpr float tolerance = 0.5F;
    shouldMove = !disableDragIfFits || (MovesAcross() && bounds.width > view.width + tolerance) ||
                 (MovesUpwards() && bounds.height > view.height + tolerance);
    OnShouldMoveChanged.RaiseEach(shouldMove);
    return bounds;
}

bool ScrollView::ShouldMove() {
    Bounds();
    return shouldMove;
}

// The clip offset is relative to the object, so it must change by the opposite amount; otherwise
// the view would travel along with the content.
void ScrollView::MovePanel(SceneObject& object, Vector2 by) {
    if (by == Vector2{}) return;
    object.SetLocalPosition(object.LocalPosition() + Vector3(by));
    auto* moved = object.GetComponent<Panel>();
    if (moved) moved->SetClipOffset(moved->ClipOffset() - by);
}

void ScrollView::MoveRelative(Vector2 by) {
    MovePanel(Object(), by);
    boundsDue = true;
}

void ScrollView::ScrollTo(const Area& area, Way way, const Delegate<>& arrived) {
    Canvas::Get().Arrange();       // update the positions of objects that were shown in this frame
    if (resetDue) ResetPosition(); // later it would undo this
    momentum = {};
    boundsDue = true;
    const Rect content = Bounds();
    // There is nothing to scroll, but callers still get their `arrived`, at once.
    if (!shouldMove) {
        ResetPosition();
        return arrived();
    }
    const Vector2 center = Object().ToLocal(area.Object().ToWorld(area.LocalCenter())).XY();
    Vector2 offset = View().Center() - center;
    // The corners are passed as they would be after the move. The result is the correction that
    // keeps the view from going past the ends.
    offset += panel->ConstrainOffset(Vector2{content.x, content.y} + offset,
                                     Vector2{content.Right(), content.Top()} + offset);
    if (!MovesAcross()) offset.x = 0;
    if (!MovesUpwards()) offset.y = 0;
    if (way == Way::Glide) {
        SpringPanel::Begin(Object(), Object().LocalPosition() + Vector3(offset), RestoreStrength)->onFinished +=
            arrived;
        return;
    }
    SpringPanel::Stop(Object());
    MoveRelative(offset);
    arrived();
}

// Content 300 wide in a view of 100 has 200 to hide: x = 0.5 puts its left edge at (100 - 300) *
// 0.5 = -100 from the view's left edge. Vertically, y = 1 raises its top by 200 above the view's
// top.
void ScrollView::SetDragAmount(float x, float y) {
    SpringPanel::Stop(Object());
    const Rect content = Bounds();
    const Rect view = View();
    const float left = view.x + (view.width - content.width) * x;
    const float top = view.Top() - (view.height - content.height) * y;
    MoveRelative({MovesAcross() ? left - content.x : 0, MovesUpwards() ? top - content.Top() : 0});
    UpdateScrollBars();
}

void ScrollView::ResetPosition() {
    momentum = {};
    resetDue = false;
    boundsDue = true;
    Vector2 part = PlaceOf(contentPivot);
    // Horizontal content begins on the side where reading begins.
    if (movement == ScrollMovement::Horizontal && Culture::Current().IsRightToLeft()) part.x = 1 - part.x;
    // The pivot's height counts from the bottom, the drag amount from the top.
    SetDragAmount(part.x, 1 - part.y);
}

// Offsets below half a unit count as within the limits. The result is also true when the spring
// has only just begun, so the content may still be outside then.
bool ScrollView::RestrictWithinBounds(bool instant) {
    const Rect content = Bounds();
    Vector2 offset = panel->ConstrainOffset({content.x, content.y}, {content.Right(), content.Top()});
    if (!MovesAcross()) offset.x = 0;
    if (!MovesUpwards()) offset.y = 0;
    if (offset.Length() < 0.5F) return false;
    if (instant)
        MoveRelative(offset);
    else
        SpringPanel::Begin(Object(), Object().LocalPosition() + Vector3(offset), RestoreStrength);
    return true;
}

// Moves the content back into range after all layouts, since objects may have been added or removed.
void ScrollView::Settle() {
    if (layout != Canvas::Get().Arrangements()) boundsDue = true;
    layout = Canvas::Get().Arrangements();
    if (resetDue) ResetPosition();
    const auto* spring = GetComponent<SpringPanel>();
    // A finger, momentum or a spring may hold the content beyond its end for a while; an instant
    // correction would cut that short.
    const bool resting = !pressed && !moving && !(spring && spring->Enabled());
    if (boundsDue && resting && restrictWithinPanel) RestrictWithinBounds(true);
    Bounds();
    UpdateScrollBars();
}

// SetValue raises the bar's onChange, which calls FollowScrollBars. `settingBars` stops it there,
// otherwise showing a position would scroll the content in turn. With 200 units hidden and 50 of
// them passed, a bar gets 0.25.
void ScrollView::UpdateScrollBars() {
    const Rect content = bounds;
    const Rect view = View();
    settingBars = true;
    const auto show = [](ProgressBar* bar, float hidden, float passed) {
        if (!bar) return;
        if (auto* area = bar->GetComponent<Area>()) area->SetAlpha(hidden > 0.5F ? 1 : 0);
        bar->SetValue(hidden > 0.5F ? std::clamp(passed / hidden, 0.F, 1.F) : 0);
    };
    show(horizontalScrollBar.Get(), content.width - view.width, view.x - content.x);
    show(verticalScrollBar.Get(), content.height - view.height, content.Top() - view.Top());
    settingBars = false;
}

void ScrollView::FollowScrollBars() {
    // A bar also raises onChange when it starts. While a reset is pending, its value says nothing
    // about the wanted position.
    if (settingBars || resetDue) return;
    SetDragAmount(horizontalScrollBar ? horizontalScrollBar->Value() : 0,
                  verticalScrollBar ? verticalScrollBar->Value() : 0);
}

Vector2 ScrollView::Allowed(Vector2 delta) const {
    switch (movement) {
    case ScrollMovement::Horizontal:
        return {delta.x, 0};
    case ScrollMovement::Vertical:
        return {0, delta.y};
    case ScrollMovement::Unrestricted:
        return delta;
    }
    return delta;
}

// Touching the content catches it, in a glide or a spring. A release without a drag springs back
// from beyond the end; after a drag, LateFrame does this when the momentum has faded.
void ScrollView::Press(bool down) {
    if (!Enabled()) return;
    pressed = down;
    if (down) {
        momentum = {};
        SpringPanel::Stop(Object());
        return;
    }
    if (dragging) return;
    if (restrictWithinPanel) RestrictWithinBounds(false);
}

// At least 70% of the movement must run along the scroll direction, so that crossing drags are
// left to others. In a vertical view (30, 40) has length 50 and passes with 40 >= 35, while (40,
// 30) fails with 30.
bool ScrollView::WantsDrag(Vector2 moved) const {
    const Vector2 way = Allowed(moved);
    const bool alongMine =
        movement == ScrollMovement::Unrestricted || std::abs(way.x) + std::abs(way.y) >= moved.Length() * 0.7F;
    return shouldMove && alongMine;
}

void ScrollView::OnDragTaken() {
    dragging = true;
    skipsNextMove = smoothDragStart;
    movedThisFrame = {};
    onDragStarted.RaiseEach();
}

void ScrollView::Drag(Vector2 delta) {
    if (!Enabled()) return;
    if (std::exchange(skipsNextMove, false)) return;
    moving = true;
    Vector2 way = Allowed(delta);
    if (restrictWithinPanel) {
        const Rect content = Bounds();
        const Vector2 beyond = panel->ConstrainOffset({content.x, content.y}, {content.Right(), content.Top()});
        // `beyond` points back into range, so a product below 0 means moving further out. Content
        // 30 too far right gives -30: a drag of 10 to the right moves it by 4, one to the left by
        // the full 10.
        if (beyond.x * way.x < 0) way.x *= Resistance;
        if (beyond.y * way.y < 0) way.y *= Resistance;
    }
    MoveRelative(way);
    movedThisFrame += way;
}

void ScrollView::OnDragLeft() {
    dragging = false;
    if (momentumAmount <= 0) momentum = {};
    onDragFinished.RaiseEach();
}

void ScrollView::LateFrame() {
    const float seconds = World::Current().GetTime().RealDelta();
    // The speed below is divided by this time, so it must not be 0.
    if (seconds <= 0) return;
    if (dragging) {
        // Blends the speed over several frames, so that one uneven frame doesn't decide the throw.
        // At 60 frames per second a third of the new speed is taken; from 0.05 seconds per frame
        // on, all of it.
        momentum = Lerp(momentum, movedThisFrame * (1 / seconds), std::min(seconds * 20, 1.F));
        movedThisFrame = {};
        return;
    }
    const auto* spring = GetComponent<SpringPanel>();
    if (!moving || pressed || (spring && spring->Enabled())) return;

    // The usual amount of 35 gives a friction of 3 per second, which leaves about 5% of the speed
    // after a second. An amount of 70 halves the friction.
    const float friction = 3 * UsualMomentum / std::max(momentumAmount, 1.F);
    MoveRelative(momentum * seconds);
    const Rect content = Bounds();
    const bool beyond =
        restrictWithinPanel &&
        panel->ConstrainOffset({content.x, content.y}, {content.Right(), content.Top()}).Length() > 0.5F;
    // The exponential makes the glide fade equally at different frame rates. Beyond an end it
    // fades six times faster and stops at 200 instead of 20 units per second, so that the spring
    // takes over early.
    momentum = momentum * std::exp(-(beyond ? 6 * friction : friction) * seconds);
    if (momentum.Length() > (beyond ? 10 * SlowestMomentum : SlowestMomentum)) return;
    momentum = {};
    // It only stops after springing back.
    if (restrictWithinPanel && RestrictWithinBounds(false)) return;
    // `moving` stays set while the content springs back, so a later frame gets here and raises the
    // event once.
    moving = false;
    onStoppedMoving.RaiseEach();
}

bool ScrollView::OnScroll(Vector2 steps) {
    if (!Enabled() || !ShouldMove()) return false;
    SpringPanel::Stop(Object());
    // A view that only scrolls sideways uses the ordinary wheel, mirrored for languages read from
    // the right. A step of (0, 1) moves vertical content by -90 with the usual factor.
    const bool onlyAcross = !MovesUpwards() && steps.x == 0;
    const float onwards = Culture::Current().IsRightToLeft() ? -steps.y : steps.y;
    const Vector2 way = Allowed(onlyAcross ? Vector2{onwards, 0} : -steps);
    MoveRelative(way * scrollWheelFactor);
    RestrictWithinBounds(true);
    return true;
}

// Compares the shares of the content hidden on both sides. With a width of 1000, a view of 400 and
// 150 hidden on the left, 450 remain on the right: 0.15 / (0.15 + 0.45) = 0.25. If the content
// fits, the free space on each side is compared instead.
float ScrollView::GetCurrentScrollPosition() {
    const Rect content = Bounds();
    if (content.width <= 0) return currentScrollPos;
    const Rect view = panel->LocalRect();
    // Rounds the width of the view to an even number of units.
    const float soft = panel->clipping == Clipping::Soft ? panel->softness.x : 0;
    const float half = static_cast<float>(std::lrint(view.width) & ~1L) / 2 - soft;
    const float beforeView = (view.Center().x - half - content.x) / content.width;
    const float afterView = (content.Right() - view.Center().x - half) / content.width;
    const bool fits = 2 * half >= content.width;
    const float before = fits ? -beforeView : beforeView;
    const float total = fits ? before - afterView : before + afterView;
    return total > 0.0001F ? before / total : 0;
}

float ScrollView::GetHorizontalScrollValue() const {
    return horizontalScrollBar ? horizontalScrollBar->Value() : 0;
}

ChildCentering* ScrollView::CenterOnChild() {
    // Looks again on later calls as long as none was found. Inactive children count too.
    if (!centerOnChild) centerOnChild = Object().GetComponentInChildren<ChildCentering>(Inactive::Include);
    return centerOnChild.Get();
}

}
