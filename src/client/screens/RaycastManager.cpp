/*
 * Finds out in each frame what the player touches, once with a ray into the gym and once among the
 * widgets, and keeps both results for the questions at the end. Popup events switch this on and
 * off through one flag, which Frame tests first. The questions cast no rays themselves; they only
 * judge the stored results by layer, tag and parents.
 */
#include "client/screens/RaycastManager.h"

#include "base/engine/physics/Collider.h"
#include "base/ui/DragScrollView.h"
#include "base/ui/Pointers.h"
#include "base/ui/ScrollView.h"
#include "base/ui/VekInput.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"

#include <limits>

namespace tolvex {

DESCRIBE(RaycastManager) {
    d.Base<Component>();
}

std::optional<RayHitDetails> RaycastManager::PerformRaycast(const Ray& ray, std::optional<float> maxDistance,
                                                            LayerMask layerMask) {
    const auto hit = Physics::RayCast(ray, maxDistance.value_or(std::numeric_limits<float>::max()), layerMask);
    if (!hit) return std::nullopt;
    SceneObject& object = hit->Object();
    return RayHitDetails{&object, hit->point, object.GetLayer(), object.Tag()};
}

bool RaycastManager::Is2DUILayer(Layer layer) {
    // Each layer is turned into a bit, so the result is nonzero exactly if the layer is one of
    // those listed.
    return MaskOf(layer) & MaskOf(Layer::WorldUi, Layer::BackgroundUI, Layer::SafeAreaUI, Layer::ForegroundUI);
}

bool RaycastManager::IsWorldLayer(Layer layer) {
    return MaskOf(layer) & MaskOf(Layer::Gym, Layer::Fight, Layer::SelectedGym, Layer::Fighter, Layer::GymGrid);
}

void RaycastManager::Created() {
    PopupSystem::Instance().OnPopupOpened += {this, &RaycastManager::HandlePopupOpened};
    PopupSystem::Instance().OnPopupClosed += {this, &RaycastManager::HandlePopupClosed};
}

void RaycastManager::HandlePopupOpened(PopupPanel& popup) {
    if (popup.BlocksRaycasting()) isRaycastingEnabled = false;
}

void RaycastManager::HandlePopupClosed(PopupPanel&) {
    // The popup that closed doesn't matter. If another one is open by now and blocks raycasting,
    // it stays off.
    const PopupPanel* open = PopupSystem::Instance().CurrentShowingPopup();
    if (!open || !open->BlocksRaycasting()) isRaycastingEnabled = true;
}

void RaycastManager::Frame() {
    if (!isRaycastingEnabled) return;
    // For a touch in frames 10 and 11, both frames renew the results. Frame 12 returns early and
    // keeps those of frame 11, and frame 13 clears them.
    const bool isTouched = ui::VekInput::isTouched() || ui::VekInput::GetMouseButton(0);
    // Whoever answers a tap asks in the frame in which the finger is gone.
    if (std::exchange(wasTouched, isTouched) && !isTouched) return;
    worldRaycast.reset();
    uiRootPositionRaycast.reset();
    if (!isTouched) return;

    // The gym result holds the point that the ray hits, but the widget result holds the position
    // of the touched object, not of the finger.
    const Vector2 pointer = ui::VekInput::mousePosition();
    if (const Camera* camera = GymCamera())
        worldRaycast = PerformRaycast(camera->ScreenToRay(pointer), maxRaycastDistance);
    // Widgets know by themselves what can be touched; they have no colliders.
    if (SceneObject* touched = ui::Pointers::Get().ObjectAt(pointer))
        uiRootPositionRaycast = RayHitDetails{touched, touched->Position(), touched->GetLayer(), touched->Tag()};
}

bool RaycastManager::Is2DUIUnderMouse() const {
    // The object is tested as well, because the result outlasts the frame in which it was found.
    // Zones for moving the camera don't count as user interface, although they may lie on its
    // layers.
    return uiRootPositionRaycast && uiRootPositionRaycast->sceneObject && Is2DUILayer(uiRootPositionRaycast->layer) &&
           !IsMoveCameraZone(*uiRootPositionRaycast->sceneObject);
}

bool RaycastManager::Is2DCurrencyIconUIUnderMouse() const {
    return Is2DUIUnderMouse() && uiRootPositionRaycast->tag == "CurrencyIcon";
}

bool RaycastManager::IsScrollViewUnderMouse() const {
    // Also ensures that the result and its object exist, which the next line relies on.
    if (!Is2DUIUnderMouse()) return false;
    const SceneObject& object = *uiRootPositionRaycast->sceneObject;
    return object.GetComponentInParent<ui::ScrollView>() || object.GetComponentInParent<ui::DragScrollView>();
}

// Ignores widgets: for a button in front of the gym, this and Is2DUIUnderMouse can both be true.
bool RaycastManager::IsWorldUnderMouse() const {
    return worldRaycast && worldRaycast->sceneObject && IsWorldLayer(worldRaycast->layer);
}

}
