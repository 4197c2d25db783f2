/*
 * Answers questions about the screen from an exchangeable source and announces changes. Initialise
 * chooses the source by platform, and Update then compares its values with cached ones after each
 * frame's update.
 */
#include "client/device/display/DisplayService.h"

#include "client/device/display/EngineDisplayInformationSource.h"
#include "client/device/display/NotchTester.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SERVICE(IDisplayService, DisplayService);

Rect IDisplayService::FitSafeArea(Rect safe, int width, int height) {
    // The lower limit avoids a division by zero for an empty safe area.
    const float aspect = safe.height / std::max(safe.width, 0.001F);
    const float screenAspect = static_cast<float>(height) / static_cast<float>(width);
    if (aspect < screenAspect) {
        // Too wide, so the width shrinks: on a 1000x2000 screen, {0, 100, 1000, 1800} becomes {50,
        // 100, 900, 1800}.
        const float fitted = safe.height / screenAspect;
        return {safe.x + (safe.width - fitted) / 2, safe.y, fitted, safe.height};
    }
    if (aspect > screenAspect) {
        // Too tall, so the height shrinks: on a 2000x1000 screen, {100, 0, 1800, 1000} becomes
        // {100, 50, 1800, 900}.
        const float fitted = safe.width * screenAspect;
        return {safe.x, safe.y + (safe.height - fitted) / 2, safe.width, fitted};
    }
    return safe;
}

void DisplayService::Initialise() {
    const TargetPlatform platform = Constant::Platform().currentPlatform;
    const bool fakesNotches = platform == TargetPlatform::Editor || platform == TargetPlatform::Windows;
    if (fakesNotches) {
        displayInformationSource = std::make_shared<NotchTester>();
        SetDebugMode(true);
    } else {
        displayInformationSource = std::make_shared<EngineDisplayInformationSource>();
    }
    // Needs the source from above. Starting with the current values keeps the first Update from
    // announcing a change that didn't happen.
    cachedScreenOrientation = screenOrientation();
    cachedSafeArea = safeArea();
    Service::Get<IFrameHookService>().onLateUpdate += {this, &DisplayService::Update};
}

void DisplayService::Update() {
    const auto notice = [](auto& cached, auto now, auto& changed) {
        if (cached == now) return;
        // Stored before the event is raised, so an Update called from a handler wouldn't raise it
        // again.
        cached = now;
        changed.RaiseEach(now);
    };
    notice(cachedScreenOrientation, screenOrientation(), onScreenOrientationChanged);
    notice(cachedSafeArea, safeArea(), onSafeAreaChanged);
}

void DisplayService::SetDebugMode(bool enabled) {
    if (enabled && !safeAreaVisualizer)
        safeAreaVisualizer = SafeAreaVisualizer::Make();
    else if (!enabled && safeAreaVisualizer)
        safeAreaVisualizer->Object().Destroy();
}

}
