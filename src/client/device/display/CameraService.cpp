/*
 * Fits the three cameras of the user interface to the safe area. Changes of the safe area and
 * scene loads both lead to OnSafeAreaChanged, which looks for the cameras if it has none. The
 * reference to the safe area camera serves as the sign that they were found.
 */
#include "client/device/display/CameraService.h"

#include "base/engine/Application.h"
#include "base/engine/TransformExtensions.h"
#include "base/engine/World.h"
#include "client/device/display/IDisplayService.h"
#include "client/foundation/Constant.h"
#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SERVICE(ICameraService, CameraService);

void CameraService::Initialise() {
    auto& display = Service::Get<IDisplayService>();
    display.onSafeAreaChanged += {this, &CameraService::OnSafeAreaChanged};
    // The cameras are in a scene that is loaded after the services have started.
    SceneLoader::Get().OnSceneLoaded += {this, &CameraService::HandleScene};
    // Covers the case that the cameras exist already; otherwise this call has no effect.
    OnSafeAreaChanged(display.safeArea());
}

void CameraService::HandleScene(Scene&, SceneLoader::Mode) {
    // Once the camera is known, further scene loads change nothing here.
    if (!safeAreaUICamera) OnSafeAreaChanged(Service::Get<IDisplayService>().safeArea());
}

void CameraService::LocateCameras() {
    using TransformExtensions::SafeFind;
    const SceneObject* const container = World::Current().FindWithTag(Constant::Tag::uiCameraContainer);
    if (!container) return;
    backgroundUICamera = SafeFind<ScaledUICamera>(*container, "backgroundUICamera", true);
    safeAreaUICamera = SafeFind<SafeAreaUICamera>(*container, "safeAreaUICamera", true);
    foregroundUICamera = SafeFind<ScaledUICamera>(*container, "foregroundUICamera", true);
}

void CameraService::OnSafeAreaChanged(Rect safeArea) {
    if (!safeAreaUICamera) LocateCameras();
    // The scene with the cameras may not be loaded yet; HandleScene tries again later.
    if (!safeAreaUICamera) return;
    const auto& display = Service::Get<IDisplayService>();
    const Rect fitted = IDisplayService::FitSafeArea(safeArea, display.width(), display.height());
    // The outer two cameras are optional, and all three get the same rectangle so that their
    // pictures line up.
    if (backgroundUICamera) backgroundUICamera->UpdateCamera(fitted);
    safeAreaUICamera->UpdateCamera(fitted);
    if (foregroundUICamera) foregroundUICamera->UpdateCamera(fitted);
}

}
