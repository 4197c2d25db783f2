#pragma once

#include "base/engine/Math.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

namespace ui {
class Sprite;
}

struct CameraBlindAdditionalSettings {
    float onSpeed = 0; // in views a second; 0: the usual one
    float offSpeed = 0;
    bool autoBlindOff = true; // else whoever began it ends it
    bool showLoadingWheel = false;
};

// Covers the whole view in one colour while something changes behind it:
//   CameraBlinder::Instance().Blind({this, &CityMap::Enter}, {0, 0, 0, 1});
// Nobody can press anything meanwhile. One that is never ended ends by itself after some seconds, with a word in the log.
class CameraBlinder : public Singleton<CameraBlinder> {
public:
    // Makes it when there is none.
    static CameraBlinder& Instance();

    bool IsBlinding() const;
    // The call comes when nothing can be seen any more. One that still waits from before comes at once.
    void Blind(const Delegate<>& callback, Color color, const CameraBlindAdditionalSettings& settings = {});
    // A call that still waits never comes.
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
