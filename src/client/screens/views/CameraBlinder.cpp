/*
 * Fades a coloured cover in, runs a callback once the view is hidden, and fades out again. Blind
 * starts BlindOn, which continues with BlindOff or waits for StopBlinding until the timeout. The
 * active state of the cover tells whether blinding is in progress, and blindCallback holds the
 * change that still waits. Starting a fade first stops the running routines, so two never set the
 * alpha against each other.
 */
#include "client/screens/views/CameraBlinder.h"

#include "base/core/Guarded.h"
#include "base/engine/Template.h"
#include "base/ui/Sprite.h"
#include "client/screens/ScreensManager.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float MinBlindingSpeed = 0.05F;
constexpr double TimeoutDuration = 10; // seconds

}

DESCRIBE(CameraBlinder, Component) {
    FIELDS(speed, cover, blinder, loadingWheel);
}

CameraBlinder& CameraBlinder::Instance() {
    if (!TryInstance()) ScreensManager::AddUIObjectScaled(*Template::Get("GUI/ScreenElements/CameraBlinder"));
    return Singleton::Instance();
}

bool CameraBlinder::IsBlinding() const {
    return cover->ActiveSelf();
}

void CameraBlinder::Blind(const Delegate<>& callback, Color color, const CameraBlindAdditionalSettings& settings) {
    // This must come before the new callback is stored, or the earlier change would be lost.
    Call();
    blindCallback = callback;
    blinder->SetColor(color);
    blinder->SetAlpha(0);
    loadingWheel->SetActive(settings.showLoadingWheel);
    cover->SetActive(true);
    StopAllRoutines();
    StartRoutine(BlindOn(settings));
}

void CameraBlinder::Call() {
    // The field is emptied before the call, so a callback that calls Blind itself isn't run a
    // second time.
    Guarded("a change behind the cover", std::exchange(blindCallback, {})); // the cover must still go
}

Routine CameraBlinder::BlindOn(CameraBlindAdditionalSettings settings) {
    // The minimum keeps the step above 0, so the fade can finish: a speed of 4 takes a quarter of
    // a second, the minimum 20 seconds.
    const float step = std::max(settings.onSpeed > 0 ? settings.onSpeed : speed, MinBlindingSpeed);
    for (float progress = 0; progress < 1;) {
        co_await EndOfFrame();
        progress += step * World::Current().GetTime().Delta();
        // The last step may carry progress past 1, where the cosine turns negative and the alpha
        // would exceed 1.
        blinder->SetAlpha(std::clamp(1 - std::cos(progress * Pi / 2), 0.F, 1.F));
    }
    blinder->SetAlpha(1);
    Call();
    if (settings.autoBlindOff) {
        co_await BlindOff(settings.offSpeed);
        co_return;
    }
    co_await RealSeconds(TimeoutDuration);
    Log::e("The screen was covered for too long and is uncovered now.");
    KillBlindsInstantly();
}

Routine CameraBlinder::BlindOff(float offSpeed) {
    const float step = std::max(offSpeed > 0 ? offSpeed : speed, MinBlindingSpeed);
    co_await Seconds(0.1);
    for (float progress = 0; progress < 1;) {
        co_await EndOfFrame();
        progress += step * World::Current().GetTime().Delta();
        // Progress is capped because the sine falls again beyond a right angle, and the cover
        // would reappear for a frame.
        blinder->SetAlpha(std::clamp(1 - std::sin(std::min(progress, 1.F) * Pi / 2), 0.F, 1.F));
    }
    cover->SetActive(false);
}

void CameraBlinder::StopBlinding(float customBlindOffSpeed) {
    if (!IsBlinding()) return;
    blindCallback = {};
    StopAllRoutines();
    StartRoutine(BlindOff(customBlindOffSpeed));
}

void CameraBlinder::KillBlindsInstantly() {
    blindCallback = {};
    cover->SetActive(false);
    StopAllRoutines();
}

}
