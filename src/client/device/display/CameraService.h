/*
 * Declares the service that finds the interface cameras and updates them on events.
 */
#pragma once

#include "base/engine/SceneLoader.h"
#include "client/device/display/ICameraService.h"
#include "client/device/display/SafeAreaUICamera.h"
#include "client/foundation/Service.h"

namespace tolvex {

class CameraService : public ICameraService, public IServiceBase, public Trackable {
public:
    void Initialise() override;

private:
    void LocateCameras();
    void HandleScene(Scene&, SceneLoader::Mode);
    void OnSafeAreaChanged(Rect safeArea);

    /* The references are empty until LocateCameras finds the tagged container, so test them before
       use. */
    Ref<ScaledUICamera> backgroundUICamera;
    Ref<SafeAreaUICamera> safeAreaUICamera;
    Ref<ScaledUICamera> foregroundUICamera;
};

}
