/*
 * Keeps a rectangle's size, pivot, alpha and four anchors, and turns the anchors into a position
 * and size. Created fills the anchors from the template's insets; Arrange runs UpdateAnchors,
 * which reads each target's rectangle in the parent's coordinates and hands the result to Place.
 * The setters and Place change the size through ChangeSize, which informs the canvas, the layout
 * above and listeners. The setters also call SizeGiven first, which marks the size as chosen by
 * the caller.
 */
#include "base/ui/Area.h"

#include "base/ui/Canvas.h"
#include "base/ui/Container.h"
#include "base/ui/Panel.h"
#include "base/ui/RestingScale.h"
#include "base/ui/UIRoot.h"

#include <algorithm>

namespace tolvex::ui {

DESCRIBE(Area, Component) {
    FIELDS(width, height, pivot, alpha, left, right, bottom, top, inset);
    OPTIONAL_FIELDS(anchorTo);
    d.Field("resized", &Area::OnResized);
}

void Area::Created() {
    // A side's own inset wins over the common `inset`. The order must match the values of Side,
    // because the index is cast to it.
    const std::array insets{left ? left : inset, right ? right : inset, bottom ? bottom : inset, top ? top : inset};
    for (std::size_t side = 0; side < insets.size(); ++side) {
        if (!insets[side]) continue;
        // Insets count inwards, anchors to the right or up, so right and top are mirrored: `right:
        // 20` becomes relative 1 and absolute -20, while `left: 50% - 8` becomes 0.5 and -8.
        const bool inwardsIsUp =
            side == static_cast<std::size_t>(Side::Left) || side == static_cast<std::size_t>(Side::Bottom);
        const Inset& in = *insets[side];
        SetAnchor(static_cast<Side>(side), inwardsIsUp ? Anchor{DefaultTarget(), in.part, in.units}
                                                       : Anchor{DefaultTarget(), 1 - in.part, -in.units});
    }
}

void Area::Shown() {
    Canvas::Get().Add(*this);
}

void Area::Hidden() {
    Canvas::Get().Remove(*this);
}

// `anchorTo` wins, then the area above, then the UI root. Null if there is none of them, which
// leaves the side without an anchor.
SceneObject* Area::DefaultTarget() const {
    if (anchorTo) return anchorTo.Get();
    if (const Area* area = ParentArea()) return &area->Object();
    const UIRoot* root = Root();
    return root ? &root->Object() : nullptr;
}

Area* Area::ParentArea() const {
    // Once the canvas has its order, the stored link replaces the search through the parents.
    if (canvas && canvas->IsOrdered()) return above;
    const SceneObject* parent = Object().Parent();
    return parent ? parent->GetComponentInParent<Area>() : nullptr;
}

Panel* Area::GetPanel() const {
    if (auto* own = GetComponent<Panel>()) return own;
    const Area* area = ParentArea();
    return area ? area->GetPanel() : nullptr;
}

// Asks every clipping panel on the way up, because an outer panel can hide what an inner one
// shows. A panel isn't tested against itself.
bool Area::IsVisible() const {
    if (!ActiveAndEnabled() || FinalAlpha() < 0.001F) return false;
    for (const Area* area = this; area; area = area->ParentArea()) {
        const auto* panel = area->AsPanel();
        if (panel && panel != this && panel->Clips() && !panel->Shows(*this)) return false;
    }
    return true;
}

UIRoot* Area::Root() const {
    return Object().GetComponentInParent<UIRoot>();
}

// For fields that are written directly, without the setters. It doesn't call SizeGiven or raise
// OnResized itself.
void Area::FieldChanged(const Member& member) {
    if (member.name == "alpha") return; // it is read again in each frame
    Resized();
    if (canvas) canvas->AreaChanged();
    AskForLayout();
}

void Area::SetWidth(float value) {
    // Only the width is reported as given, so a subclass can let the height go on following the
    // content.
    SizeGiven({.height = false});
    ChangeSize({value, height});
}

void Area::SetHeight(float value) {
    SizeGiven({.width = false});
    ChangeSize({width, value});
}

void Area::SetSize(Vector2 size) {
    SizeGiven({});
    ChangeSize(size);
}

void Area::ChangeSize(Vector2 size) {
    // Clamped before the comparison, so a negative size for an empty area counts as no change.
    size = {std::max(size.x, 0.F), std::max(size.y, 0.F)};
    // Without this, a layout that sets the same size again would ask for another layout each time.
    if (size == Size()) return;
    width = size.x;
    height = size.y;
    if (canvas) canvas->AreaChanged();
    Resized();
    AskForLayout();
    // Comes last, so that listeners find the new size in place and the layout already requested.
    OnResized.RaiseEach();
}

void Area::AskForLayout() {
    Area* next = canvas ? ParentArea() : nullptr;
    if (next) canvas->AskForLayout(*next);
}

void Area::SetPivot(tolvex::ui::Pivot value) {
    if (value == pivot) return;
    // In the object's own units. If the pivot goes from 0.5 to 0 across at width 100, the object
    // moves by -50 and its left side goes from -50 to 0 in its own coordinates, which is the same
    // spot.
    const Vector2 moved = (PlaceOf(value) - PlaceOf(pivot)) * Size();
    pivot = value;
    SceneObject& object = Object();
    // The position is in the parent's coordinates, so the offset needs the object's scale and
    // rotation first.
    object.SetLocalPosition(object.LocalPosition() + object.LocalRotation() * (object.LocalScale() * Vector3(moved)));
    Resized();
}

// The pivot is the origin: without a shift, a width of 100 and a pivot at 0.5 give a left side at
// -50.
Rect Area::LocalRect() const {
    const Vector2 corner = Shift() - PlaceOf(pivot) * Size();
    return {corner.x, corner.y, width, height};
}

Vector3 Area::LocalCenter() const {
    return Vector3(LocalRect().Center());
}

std::array<Vector3, 4> Area::LocalCorners() const {
    const Rect rect = LocalRect();
    return {Vector3(rect.x, rect.y), Vector3(rect.x, rect.Top()), Vector3(rect.Right(), rect.Top()),
            Vector3(rect.Right(), rect.y)};
}

std::array<Vector3, 4> Area::WorldCorners() const {
    std::array<Vector3, 4> corners = LocalCorners();
    for (Vector3& corner : corners)
        corner = Object().ToWorld(corner);
    return corners;
}

void Area::SetRect(Rect rect) {
    SizeGiven({});
    Place(*this, rect);
}

// Takes `rect` in the parent's coordinates and finds the size and position that fill it at the
// resting scale: 100 units at scale 0.5 need a width of 200. It doesn't call SizeGiven, so layouts
// can use it without fixing the size.
void Area::Place(Area& area, Rect rect) {
    SceneObject& object = area.Object();
    const Vector3 scale = RestingScale(object);
    // A mirrored axis still gets a positive size, and a scale of 0 gives size 0 instead of a
    // division by zero.
    const Vector2 size{scale.x != 0 ? rect.width / std::abs(scale.x) : 0,
                       scale.y != 0 ? rect.height / std::abs(scale.y) : 0};
    // The object sits at the pivot: a rectangle at x 10 with width 100 and pivot 0.5 puts it at
    // 60, less the scaled shift.
    const Vector2 place =
        Vector2{rect.x, rect.y} + PlaceOf(area.pivot) * Vector2{rect.width, rect.height} - area.Shift() * scale.XY();
    area.ChangeSize(size);
    const Vector3 target{place.x, place.y, object.LocalPosition().z};
    if (target == object.LocalPosition()) return;
    object.SetLocalPosition(target);
    if (area.canvas) area.canvas->AreaChanged();
}

float Area::FinalAlpha() const {
    // The factors multiply up the chain: alpha 0.5 and dimming 0.5 below an area with 0.5 give
    // 0.125.
    const Area* area = ParentArea();
    return alpha * dimming * (area ? area->FinalAlpha() : 1);
}

bool Area::IsAnchored() const {
    return std::ranges::any_of(anchors, [](const Anchor& anchor) { return static_cast<bool>(anchor.target); });
}

void Area::SetAnchor(Side side, Anchor anchor) {
    anchors[static_cast<std::size_t>(side)] = std::move(anchor);
    // Cached so that UpdateAnchors can return early; code that changes `anchors` must keep it up
    // to date.
    anchored = IsAnchored();
}

void Area::AnchorTo(SceneObject* target) {
    if (!target) return Detach();
    const std::optional<Rect> to = RectOfTarget(*target);
    if (!to) return;
    const Rect own = LocalRect();
    const SceneObject& object = Object();
    const Vector3 scale = RestingScale(object);
    const Vector2 corner = object.LocalPosition().XY() + Vector2{own.x, own.y} * scale.XY();
    // The distances reproduce the current rectangle: with a left side at 30 and the target's at
    // 10, `leftBy` is 20; with right sides at 90 and 110, `rightBy` is -20.
    AnchorTo(target, corner.x - to->x, corner.y - to->y, corner.x + own.width * scale.x - to->Right(),
             corner.y + own.height * scale.y - to->Top());
}

void Area::AnchorTo(SceneObject* target, float leftBy, float bottomBy, float rightBy, float topBy) {
    SetAnchor(Side::Left, {target, 0, leftBy});
    SetAnchor(Side::Bottom, {target, 0, bottomBy});
    SetAnchor(Side::Right, {target, 1, rightBy});
    SetAnchor(Side::Top, {target, 1, topBy});
}

void Area::Detach() {
    anchors = {};
    anchored = false;
}

// In the coordinates of this object's parent.
std::optional<Rect> Area::RectOfTarget(SceneObject& target) const {
    const SceneObject* parent = Object().Parent();
    const Area* next = ParentArea();
    // If the target is the area above, it is already known and needs no component lookup.
    const Area* area = next && &next->Object() == &target ? next : target.GetComponent<Area>();
    // The parent's rectangle is already in the wanted coordinates, so the way through the world is
    // skipped.
    if (area && &target == parent) return area->LocalRect();

    std::array<Vector3, 4> corners;
    if (area) {
        corners = area->WorldCorners();
    } else if (const auto* root = target.GetComponent<UIRoot>()) {
        const Rect screen = root->ScreenRect(Object().GetLayer());
        if (&target == parent) return screen;
        corners = {target.ToWorld({screen.x, screen.y}), target.ToWorld({screen.x, screen.Top()}),
                   target.ToWorld({screen.Right(), screen.Top()}), target.ToWorld({screen.Right(), screen.y})};
    } else {
        // A target with neither an area nor a root counts as a point. Its width and height are 0,
        // so `relative` has no effect.
        corners.fill(target.Position());
    }
    // A rotated target yields the upright box around its corners. Without a parent, world
    // coordinates are used as they are.
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    for (Vector3 corner : corners) {
        if (parent) corner = parent->ToLocal(corner);
        least = {std::min(least.x, corner.x), std::min(least.y, corner.y)};
        most = {std::max(most.x, corner.x), std::max(most.y, corner.y)};
    }
    return Rect{least.x, least.y, most.x - least.x, most.y - least.y};
}

void Area::UpdateAnchors() {
    if (!anchored) return;
    const SceneObject& object = Object();
    const Vector3 scale = RestingScale(object);
    const Rect own = LocalRect();

    // The new positions of the lower and upper side on each axis, if they are anchored.
    const auto place = [&](Side side) -> std::optional<float> {
        const Anchor& anchor = GetAnchor(side);
        if (!anchor.target) return std::nullopt;
        const std::optional<Rect> to = RectOfTarget(*anchor.target);
        if (!to) return std::nullopt;
        // For a target from x 100 to 300, relative 0.5 and absolute -8 give 100 + 200 * 0.5 - 8 =
        // 192.
        return side == Side::Left || side == Side::Right ? to->x + to->width * anchor.relative + anchor.absolute
                                                         : to->y + to->height * anchor.relative + anchor.absolute;
    };
    // Returns start and length. Two anchors stretch the area, and sides that cross give length 0;
    // one anchor moves it and keeps its length, so an upper side at 110 with length 30 starts at
    // 80. Without anchors the axis stays as it is.
    const auto span = [](std::optional<float> low, std::optional<float> high, float now, float length) {
        if (low && high) return Vector2{*low, std::max(*high - *low, 0.F)};
        if (low) return Vector2{*low, length};
        if (high) return Vector2{*high - length, length};
        return Vector2{now, length};
    };
    const Vector2 corner = object.LocalPosition().XY() + Vector2{own.x, own.y} * scale.XY();
    Vector2 across = span(place(Side::Left), place(Side::Right), corner.x, own.width * scale.x);
    // Mirrors the anchor if the row runs from right to left, for example for a badge at its end.
    const Area* next = ParentArea();
    const Container* row = next && &next->Object() == object.Parent() ? next->AsContainer() : nullptr;
    const bool followsRow =
        row && (GetAnchor(Side::Left).target == object.Parent() || GetAnchor(Side::Right).target == object.Parent());
    if (followsRow && row->RunsFromRight()) {
        const Rect around = row->LocalRect();
        // Reflects the span within the row: in a row from 0 to 200, an area from 180 to 210 goes
        // to 0 + 200 - 180 - 30 = -10, so it sticks out by 10 on the other side.
        across.x = around.x + around.Right() - across.x - across.y;
    }
    const Vector2 upwards = span(place(Side::Bottom), place(Side::Top), corner.y, own.height * scale.y);
    // Place rather than SetRect, since a size that comes from anchors must not count as given by
    // the caller.
    Place(*this, {across.x, upwards.x, across.y, upwards.y});
}

// Ignores the width limit; a plain area has no content that could wrap.
Vector2 Area::PreferredSize(float) {
    return Size();
}

void Area::Arrange() {
    UpdateAnchors();
}

}
