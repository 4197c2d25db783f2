#pragma once

#include "base/core/Event.h"
#include "client/device/quality/GameQualitySettings.h"
#include "client/foundation/SceneType.h"

namespace tolvex {

// The graphics quality: chosen by the player, or else by the frame rate.
class IAdaptiveQualityService : public Trackable {
public:
    // With the new settings.
    Event<const GameQualitySettings&> OnQualityChanged;

    virtual const GameQualitySettings& CurrentSettings() const = 0;
    virtual void SetAutoQualityLevel(QualitySettingLevels level) = 0;
    // The player's choice, which disables the automatic one.
    virtual void SetQualityLevel(QualitySettingLevels level) = 0;

    // The scene service and the pages of the gym report what is visible. The frame rate is only measured in the gym
    // and the arena, and evaluated afterwards.
    virtual void HandleSceneTypeChanged(SceneType previous, SceneType next) = 0;
    virtual void HandleGymShown(bool shown) = 0;
};

}
