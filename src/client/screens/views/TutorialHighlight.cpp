#include "client/screens/views/TutorialHighlight.h"

#include "base/engine/ParticleEffect.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Panel.h"
#include "base/ui/Widget.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TutorialHighlight) {
    d.Base<Component>()
        .Field("frame", &TutorialHighlight::frame)
        .OptionalField("particleFitter", &TutorialHighlight::particleFitter)
        .OptionalField("zoomEffectTweeners", &TutorialHighlight::zoomEffectTweeners);
}

void TutorialHighlight::Init(ui::Widget& parentWidget, bool zoomEffect, int widthOffset, int heightOffset, int depth) {
    const Vector2 larger{static_cast<float>(widthOffset), static_cast<float>(heightOffset)};
    Surround(parentWidget.Object(), parentWidget.Size() + larger, {}, zoomEffect, depth);
    // Anchor to the sides, because the widget may change its size.
    GetComponent<ui::Widget>()->AnchorTo(&parentWidget.Object(), -larger.x / 2, -larger.y / 2, larger.x / 2,
                                         larger.y / 2);
}

void TutorialHighlight::Init(SceneObject& parentTransform, bool zoomEffect, int width, int height, Vector3 shiftVector,
                             int depth, bool checkDuplicates) {
    if (checkDuplicates)
        for (const SceneObject* child : parentTransform.Children())
            if (auto* other = child->GetComponent<TutorialHighlight>(); other && other != this) other->Hide();
    Surround(parentTransform, {static_cast<float>(width), static_cast<float>(height)}, shiftVector.XY(), zoomEffect,
             depth);
}

void TutorialHighlight::Surround(SceneObject& parent, Vector2 size, Vector2 shift, bool zoomEffect, int depth) {
    Object().SetLayerRecursively(parent.GetLayer());
    if (originalMeasurements == Vector2{}) {
        originalMeasurements = frame->Size();
        GetComponent<ui::Widget>()->OnResized += {this, &TutorialHighlight::FitFrame};
    }
    Object().SetParent(&parent);
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});

    // Anchored, it stays out of its target's layout.
    auto* own = GetComponent<ui::Widget>();
    own->excludeMe = frame->excludeMe = true;
    own->SetAnchor(ui::Side::Left, {&parent, 0.5F, shift.x - size.x / 2});
    own->SetAnchor(ui::Side::Right, {&parent, 0.5F, shift.x + size.x / 2});
    own->SetAnchor(ui::Side::Bottom, {&parent, 0.5F, shift.y - size.y / 2});
    own->SetAnchor(ui::Side::Top, {&parent, 0.5F, shift.y + size.y / 2});
    own->SetSize(size);
    FitFrame();

    if (depth > 0) SetDepth(depth);
    if (zoomEffect) AddZoomEffect();
    if (!particleFitter) return;
    const float part = particleFitter->LocalScale().x;
    for (auto* effect : particleFitter->GetComponentsInChildren<ParticleEffect>(Inactive::Include))
        effect->rate = std::min(effect->rate, effect->rate * part);
}

void TutorialHighlight::FitFrame() {
    const Vector2 size = GetComponent<ui::Widget>()->Size();
    frame->SetSize(size);
    if (particleFitter && originalMeasurements.x > 0 && originalMeasurements.y > 0)
        particleFitter->SetLocalScale({size.x / originalMeasurements.x, size.y / originalMeasurements.y, 1});
}

void TutorialHighlight::Show() {
    Object().SetActive(true);
}

void TutorialHighlight::Hide() {
    if (IsAlive()) Object().SetActive(false);
}

void TutorialHighlight::AddZoomEffect() {
    if (!zoomEffectTweeners) return;
    zoomEffectTweeners->ResetAll();
    zoomEffectTweeners->TweenAllForward();
}

void TutorialHighlight::ToggleParticles(bool active) {
    if (particleFitter) particleFitter->SetActive(active);
}

void TutorialHighlight::SetDepth(int depth) {
    if (auto* panel = GetComponent<ui::Panel>()) panel->Destroy();
    frame->SetDepth(depth);
}

}
