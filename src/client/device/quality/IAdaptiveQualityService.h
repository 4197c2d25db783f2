#pragma once

#include "base/core/Event.h"
#include "client/device/quality/GameQualitySettings.h"
#include "client/foundation/SceneType.h"

namespace tolvex {

// How much the game asks of the device: as the player wants it or else as the frame rate allows.
class IAdaptiveQualityService : public Trackable {
public:
    // With the settings that count now.
    Event<const GameQualitySettings&> OnQualityChanged;

    virtual const GameQualitySettings& CurrentSettings() const = 0;
    virtual void SetAutoQualityLevel(QualitySettingLevels level) = 0;
    // The player's choice, which ends the automatic one.
    virtual void SetQualityLevel(QualitySettingLevels level) = 0;

    // The scene service, the hub and the arena tell what is seen: only there it is measured, and judged afterwards.
    virtual void HandleSceneTypeChanged(SceneType previous, SceneType next) = 0;
    virtual void HandleSceneActive(bool active) = 0;
};

}
