/*
 * Declares the display service, whose getters pass each question on to the current source, while
 * the cached values serve only to detect changes.
 */
#pragma once

#include "client/device/display/IDisplayService.h"
#include "client/device/display/SafeAreaVisualizer.h"
#include "client/foundation/Service.h"

namespace tolvex {

class DisplayService : public IDisplayService, public IServiceBase {
public:
    void Initialise() override;

    int width() const override { return displayInformationSource->Width(); }
    float dpi() const override { return displayInformationSource->DPI(); }
    int height() const override { return displayInformationSource->Height(); }
    Rect screenArea() const override { return displayInformationSource->ScreenArea(); }
    Rect safeArea() const override { return displayInformationSource->SafeArea(); }
    std::vector<Rect> cutouts() const override { return displayInformationSource->Cutouts(); }
    ScreenOrientation screenOrientation() const override { return displayInformationSource->ScreenOrientation(); }
    void SetDebugMode(bool enabled) override;

private:
    void Update();

    /* Null until Initialise has run, so the getters must not be called earlier. */
    std::shared_ptr<IDisplayInformationSource> displayInformationSource;
    /* The values announced last; the getters don't use them and can already return newer ones. */
    ScreenOrientation cachedScreenOrientation{};
    Rect cachedSafeArea;
    Ref<SafeAreaVisualizer> safeAreaVisualizer;
};

}
