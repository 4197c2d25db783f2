/*
 * Declares the service that holds the current graphics level and the frame counts by which it is
 * adjusted.
 */
#pragma once

#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/CountDownTimer.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"

#include <map>
#include <set>

namespace tolvex {

class AdaptiveQualityService : public IAdaptiveQualityService, public IServiceBase {
public:
    void Initialise() override;
    const GameQualitySettings& CurrentSettings() const override;
    void SetAutoQualityLevel(QualitySettingLevels level) override;
    void SetQualityLevel(QualitySettingLevels level) override;
    void HandleSceneTypeChanged(SceneType previous, SceneType next) override;
    void HandleGymShown(bool shown) override;

private:
    QualitySettingLevels CurrentLevel() const;
    QualitySettingLevels AutoLevel() const;
    void SetLevel(const IntPlayerPrefs& preference, const char* kind, QualitySettingLevels level);

    void StartMeasuring();
    void Measure();
    void StopMeasuring();
    void Adjust(SceneType scene);

    // Lacks a level whose resource couldn't be loaded.
    std::map<QualitySettingLevels, std::shared_ptr<const GameQualitySettings>> settings;
    SceneType scene = SceneType::Unknown;
    // Scenes that ran fast at the current level. SetLevel() empties it, and a scene leaves it when
    // its next mean is only middling.
    std::set<SceneType> fastScenes;
    std::map<QualitySettingLevels, int> falls; // how often each level was too slow
    double normalizedSum = 0;                  // of frame rates, relative to the target
    int frames = 0;
    // False during the wait before measuring, so Measure() can be called in each frame.
    bool isMeasuring = false;
    // Must be stopped together with the counters, or a late timer would start a measurement in the
    // wrong scene.
    CountDownTimer measuringStartTimer;
};

}
