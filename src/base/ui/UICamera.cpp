/*
 * Turns the widgets of a camera's layers into one draw list and converts between pixels, world and
 * object coordinates. Paint checks the pixel grid and the glyph atlas, then Fill updates alphas
 * and clips, lets Refresh redraw the widgets that changed, and rebuilds the list if anything
 * differs. Each widget keeps its own quads between frames, so a still screen costs comparisons but
 * no drawing. Raising `view` makes those kept quads outdated.
 */
#include "base/ui/UICamera.h"

#include "base/core/Guarded.h"
#include "base/engine/Application.h"
#include "base/engine/Stage.h"
#include "base/engine/backend/GlyphAtlas.h"
#include "base/ui/Canvas.h"
#include "base/ui/Panel.h"
#include "base/ui/Pen.h"
#include "base/ui/Pointers.h"
#include "base/ui/ShapeStyle.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"

#include <algorithm>
#include <cstring>

namespace tolvex::ui {

namespace {

constexpr float CameraDistance = 1000;
const std::optional<UiClip> noClip;

bool AreSame(const std::optional<UiQuad>& a, const std::optional<UiQuad>& b) {
    return a.has_value() == b.has_value() && (!a || std::memcmp(&*a, &*b, sizeof(UiQuad)) == 0);
}

// Rects that share just an edge don't touch: 0 to 10 and 10 to 20 gives false.
bool Touching(const Rect& a, const Rect& b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}

}

DESCRIBE(UICamera, Camera) {}

UICamera::UICamera() {
    orthographic = true;
    nearest = 1;
    // From z = -1000, where Created puts the camera, the plane z = 0 lies about halfway between
    // the near and far limits.
    farthest = 2 * CameraDistance;
    clear = CameraClear::Nothing;
}

void UICamera::Created() {
    // Both names refer to the same list, so what Fill writes reaches the back end.
    widgets = list;
    // Moves the camera away from the plane of the widgets.
    SceneObject& object = Object();
    if (orthographic && object.LocalPosition().z == 0)
        object.SetLocalPosition(object.LocalPosition() - Vector3(0, 0, CameraDistance));
}

void UICamera::Shown() {
    // The window may have changed while the camera was hidden and not subscribed.
    FitScreen();
    Application::Get().OnScreenChanged += {this, &UICamera::FitScreen};
    Camera::Shown();
}

void UICamera::Hidden() {
    Application::Get().OnScreenChanged -= {this, &UICamera::FitScreen};
    Camera::Hidden();
}

void UICamera::FitScreen() {
    // The size is half the visible height: 1080 units give 540.
    if (orthographic) size = UIRoot::HeightOfScreen() / 2;
}

std::vector<UICamera*> UICamera::All() {
    std::vector<UICamera*> cameras;
    for (Camera* camera : Stage::Get().cameras)
        if (auto* found = dynamic_cast<UICamera*>(camera)) cameras.push_back(found);
    // Cameras of equal depth keep their order on the stage.
    std::ranges::stable_sort(cameras, {}, [](const UICamera* camera) { return camera->depth; });
    return cameras;
}

UICamera* UICamera::For(Layer layer) {
    for (Camera* camera : Stage::Get().cameras)
        if (auto* found = dynamic_cast<UICamera*>(camera); found && found->Sees(layer)) return found;
    return nullptr;
}

Rect UICamera::WorldRect() const {
    const Vector3 low = ViewportToWorld({0, 0, 1});
    const Vector3 high = ViewportToWorld({1, 1, 1});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float UICamera::PixelsPerUnit(Vector3 at) const {
    if (orthographic) return Pixels().pixelsPerUnit;
    const Vector3 up = Object().Rotation() * Vector3(0, 1, 0);
    return (WorldToScreen(at + up) - WorldToScreen(at)).Length();
}

std::optional<Vector2> UICamera::ToLocal(Vector2 pixel, const SceneObject& object) const {
    const Ray ray = ScreenToRay(pixel);
    const Vector3 facing = object.Forward();
    const float slope = Dot(ray.direction, facing);
    // A ray parallel to the plane has no meeting point, and the division below would blow up.
    if (std::abs(slope) < 1e-6F) return std::nullopt;
    // Distance along the ray to the plane: from z = -1000 straight towards an object at z = 0 it
    // is 1000 / 1. A negative one lies behind the ray's origin.
    const float distance = Dot(object.Position() - ray.origin, facing) / slope;
    if (distance < 0) return std::nullopt;
    return object.ToLocal(ray.origin + ray.direction * distance).XY();
}

const UiDrawList& UICamera::Paint() {
    const PixelGrid grid = Pixels();
    if (grid.pixelsPerUnit != lastGrid.pixelsPerUnit || grid.zero != lastGrid.zero) ++view;
    lastGrid = grid;

    // If the glyph atlas had to be cleared, everything drawn before is invalid and must be drawn again.
    const GlyphAtlas& atlas = GlyphAtlas::Get();
    // A second pass runs if drawing itself changed the atlas's generation. There is no third, so
    // text that keeps overfilling the atlas can't block the frame; the next Paint notices the
    // difference and draws again.
    for (int attempt = 0; attempt < 2; ++attempt) {
        if (std::exchange(glyphs, atlas.Generation()) != atlas.Generation()) ++view;
        Fill(grid);
        if (atlas.Generation() == glyphs) break;
    }
    return *list;
}

void UICamera::Fill(const PixelGrid& grid) {
    for (Area* area : Canvas::Get().Areas()) {
        // Relies on parents coming before their children in Areas(), or a child would use its
        // parent's alpha from the last frame. An alpha of 0.5 below a parent's 0.5 gives 0.25.
        area->finalAlpha = area->alpha * area->dimming * (area->above ? area->above->finalAlpha : 1);
        if (area->panel == area) area->panel->FindClip();
    }
    const std::vector<Widget*>& all = Canvas::Get().Widgets();
    const std::optional<UiQuad> newMark = SelectionMark();
    bool changed = !AreSame(mark, newMark) || order != Canvas::Get().DrawOrders();
    // Refresh stands to the left of ||, so it still runs for later widgets once a change is known.
    for (Widget* widget : all)
        if (Sees(widget->Object().GetLayer())) changed = Refresh(*widget, grid) || changed;
    // The back end only copies a list that has changed.
    if (!changed) return;
    mark = newMark;
    order = Canvas::Get().DrawOrders();
    list->Clear();
    for (Widget* widget : all) {
        const Widget::Drawn& drawn = widget->drawn;
        // A widget's quads may be left from another camera, or kept while it is hidden.
        if (drawn.camera != this || drawn.quads.empty() || !drawn.shown) continue;
        list->Add(drawn.state, drawn.quads);
    }
    // Added last, so that it lies over the widgets.
    if (mark) list->Add({}, {&*mark, 1});
}

std::optional<UiQuad> UICamera::SelectionMark() const {
    const Pointers& pointers = Pointers::Get();
    if (!pointers.ShowsSelection() || !Sees(pointers.SelectedObject()->GetLayer())) return std::nullopt;
    const auto* area = pointers.SelectedObject()->GetComponent<Area>();
    if (!area) return std::nullopt;
    constexpr float distance = 6;
    const ShapeStyle& style = *ShapeStyle::Find("keyFocus");
    const Rect own = area->LocalRect();
    const Rect around{own.x - distance, own.y - distance, own.width + 2 * distance, own.height + 2 * distance};
    const SceneObject& object = area->Object();
    const Vector3 scale = object.Scale();
    const UiFrame frame{object.Position(), {scale.x, 0, 0}, {0, scale.y, 0}};
    return MakeQuad(frame, {around, style.top, style.bottom, style.cut, style.cutCorners, style.line, style.lineColor});
}

// Draws a widget again if it has changed. True if the list must be rebuilt.
bool UICamera::Refresh(Widget& widget, const PixelGrid& grid) {
    const SceneObject& object = widget.Object();
    Widget::Drawn& drawn = widget.drawn;
    // Cleared first, so that the early returns leave the widget hidden. They return the old value:
    // the list is rebuilt when a widget disappears, but not while it stays away.
    const bool wasShown = std::exchange(drawn.shown, false);
    const float alpha = widget.finalAlpha;
    if (alpha < 0.001F) return wasShown;

    const Vector3 origin = object.Position(); // must be read so that the object counts its moves
    const std::optional<UiClip>& clip = widget.panel ? widget.panel->finalClip : noClip;
    const bool moved = drawn.camera != this || drawn.view != view || drawn.moves != object.MoveCount();
    // Clipped widgets are only drawn when they become visible.
    if (clip && moved && !Touching(widget.Surroundings(), clip->area)) return wasShown;
    const bool redrawn = widget.redraw || moved || drawn.alpha != alpha;
    if (redrawn) {
        widget.redraw = false;
        // Moving the quads out and back keeps their memory for the new drawing.
        drawn = {std::move(drawn.quads), {}, this, view, object.MoveCount(), alpha};
        drawn.quads.clear();
        const Quaternion rotation = object.Rotation();
        const Vector3 scale = object.Scale();
        const UiFrame frame{origin, rotation * Vector3(scale.x, 0, 0), rotation * Vector3(0, scale.y, 0)};
        Pen pen(frame, grid, alpha, drawn.quads, drawn.state);
        Guarded("the drawing of a widget", [&] { widget.Draw(pen); });
    }
    // A new clip changes the state alone, so the quads needn't be drawn again.
    const bool clippedAnew = drawn.state.clip != clip;
    if (clippedAnew) drawn.state.clip = clip;
    drawn.shown = !clip || Touching(widget.Surroundings(), clip->area);
    return redrawn || clippedAnew || drawn.shown != wasShown;
}

}
