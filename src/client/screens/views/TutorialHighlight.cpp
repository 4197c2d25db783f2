/*
 * Places a frame around a target and keeps it there. Both Init overloads go through Surround,
 * which makes the highlight a child of the target, anchors it around the target's centre and
 * subscribes FitFrame, so that the frame takes each new size. For a widget, Init then replaces
 * these anchors with ones at its sides.
 */
#include "client/screens/views/TutorialHighlight.h"

#include "base/ui/MultiTweener.h"
#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(TutorialHighlight, Component) {
    FIELDS(frame);
    OPTIONAL_FIELDS(zoomEffectTweeners);
}

void TutorialHighlight::Init(ui::Widget& parentWidget, const HighlightOptions& options) {
    const Vector2 larger{static_cast<float>(options.widthOffset), static_cast<float>(options.heightOffset)};
    // A widget of 200 by 80 with offsets 20 and 10 gives 220 by 90, and the anchors below leave 10
    // at the left and right and 5 above and below.
    Surround(parentWidget.Object(), parentWidget.Size() + larger, {}, options.zoomEffect);
    // Anchor to the sides, because the widget may change its size.
    GetComponent<ui::Widget>()->AnchorTo(&parentWidget.Object(), -larger.x / 2, -larger.y / 2, larger.x / 2,
                                         larger.y / 2);
}

void TutorialHighlight::Init(SceneObject& parentTransform, const HighlightOptions& options, Vector3 shiftVector) {
    // The offsets are the whole size here, since there is no widget size to add them to.
    const Vector2 size{static_cast<float>(options.widthOffset), static_cast<float>(options.heightOffset)};
    Surround(parentTransform, size, shiftVector.XY(), options.zoomEffect);
}

void TutorialHighlight::Surround(SceneObject& parent, Vector2 size, Vector2 shift, bool zoomEffect) {
    Object().SetLayerRecursively(parent.GetLayer());
    Object().SetParent(&parent);
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});

    // Anchored, it stays out of its target's layout.
    auto* own = GetComponent<ui::Widget>();
    own->excludeMe = frame->excludeMe = true;
    // With a width of 100 and a shift of 10, left is at -40 and right at 60 from the target's
    // centre.
    own->SetAnchor(ui::Side::Left, {&parent, 0.5F, shift.x - size.x / 2});
    own->SetAnchor(ui::Side::Right, {&parent, 0.5F, shift.x + size.x / 2});
    own->SetAnchor(ui::Side::Bottom, {&parent, 0.5F, shift.y - size.y / 2});
    own->SetAnchor(ui::Side::Top, {&parent, 0.5F, shift.y + size.y / 2});
    own->SetSize(size);
    own->OnResized += {this, &TutorialHighlight::FitFrame};
    // Fits at once, without waiting for a resize.
    FitFrame();

    if (zoomEffect) AddZoomEffect();
}

void TutorialHighlight::FitFrame() {
    frame->SetSize(GetComponent<ui::Widget>()->Size());
}

void TutorialHighlight::Show() {
    Object().SetActive(true);
}

void TutorialHighlight::Hide() {
    // The caller may still hold a highlight that is already destroyed.
    if (IsAlive()) Object().SetActive(false);
}

void TutorialHighlight::AddZoomEffect() {
    if (!zoomEffectTweeners) return;
    zoomEffectTweeners->ResetAll();
    zoomEffectTweeners->TweenAllForward();
}

}
