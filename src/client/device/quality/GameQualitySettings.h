#pragma once

#include "base/core/Describe.h"

#include <memory>

namespace tolvex {

ENUMERATION(QualitySettingLevels, std::int32_t, LOW = 1, MEDIUM = 2, HIGH = 3);

// The settings of one quality level, from the resources "QualitySettingLevels.LOW" and so on.
struct GameQualitySettings {
    QualitySettingLevels qualityLevel{};
    std::int32_t targetFrameRate = 30;
    std::int32_t targetHeight = -1; // pixels on the shorter side of the 3D picture; below 1: as many as the window has
    float maximumDeltaTime = 0.1F;
    float fixedTimeStep = 0.02F;
    bool dynamicShadows = false;
    float iconRenderTexturesScale = 1;
    bool crowdsEnabled = false;

    QualitySettingLevels QualityLevel() const { return qualityLevel; }
    bool CrowdsEnabled() const { return crowdsEnabled; }

    // Whether this machine has no graphics card.
    static bool DrawsWithProcessor();

    void Apply() const;
    void ApplyFramerateOnly() const;

    // Null, and logged, when there are none.
    static std::shared_ptr<const GameQualitySettings> Load(QualitySettingLevels level);

    DESCRIBED(GameQualitySettings)
};

}
