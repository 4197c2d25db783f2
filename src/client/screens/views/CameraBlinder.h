#pragma once

#include "base/engine/Math.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

namespace ui {
class Sprite;
}

struct CameraBlindAdditionalSettings {
    float onSpeed = 0; // in full fades per second; 0: default
    float offSpeed = 0;
    bool autoBlindOff = true; // otherwise the caller must end it
    bool showLoadingWheel = false;
};

// Covers the whole view with one colour while something changes behind it, and blocks input. If the caller never ends
// it, it ends after a timeout and logs a message.
//   CameraBlinder::Instance().Blind({this, &CityMap::Enter}, {0, 0, 0, 1});
class CameraBlinder : public Singleton<CameraBlinder> {
public:
    // Creates it if necessary.
    static CameraBlinder& Instance();

    bool IsBlinding() const;
    // The callback runs when the view is fully covered. An earlier callback that still waits runs immediately.
    void Blind(const Delegate<>& callback, Color color, const CameraBlindAdditionalSettings& settings = {});
    // Drops a callback that still waits.
    void StopBlinding(float customBlindOffSpeed = 0);
    void KillBlindsInstantly();

    DESCRIBED(CameraBlinder)

private:
    Routine BlindOn(CameraBlindAdditionalSettings settings);
    Routine BlindOff(float offSpeed);
    void Call();

    float speed = 4;
    Delegate<> blindCallback;
    Ref<SceneObject> cover;
    Ref<ui::Sprite> blinder;
    Ref<SceneObject> loadingWheel;
};

}
