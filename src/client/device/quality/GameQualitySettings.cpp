/*
 * Loads the settings of a quality level from a JSON resource and writes them to the application,
 * the stage and the clock of the current world.
 */
#include "client/device/quality/GameQualitySettings.h"

#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Resources.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GameQualitySettings) {
    FIELDS(qualityLevel, targetFrameRate, targetHeight, maximumDeltaTime, fixedTimeStep, dynamicShadows,
           iconRenderTexturesScale, crowdsEnabled);
}

bool GameQualitySettings::DrawsWithProcessor() {
    const std::string& device = Application::Get().graphicsDevice;
    // llvmpipe and softpipe are the software renderers of Mesa; their name may be only a part of
    // the device text, hence the search.
    return device.find("llvmpipe") != std::string::npos || device.find("softpipe") != std::string::npos;
}

void GameQualitySettings::Apply() const {
    ApplyFramerateOnly();
    // The default of -1 becomes 0, which stands for the height of the window.
    Stage::Get().renderHeight = std::max(targetHeight, 0);
    Stage::Get().pictureScale = iconRenderTexturesScale;
    Stage::Get().dynamicShadows = dynamicShadows;
    Stage::Get().plain = qualityLevel == QualitySettingLevels::LOW;
    // Needs both conditions: with dynamic shadows on, this stays false even without a graphics
    // card.
    Stage::Get().plainScenery = !dynamicShadows && DrawsWithProcessor();
    Time& time = World::Current().GetTime();
    time.SetFixedDelta(fixedTimeStep);
    time.SetMaximumDelta(maximumDeltaTime);
}

void GameQualitySettings::ApplyFramerateOnly() const {
    Application::Get().targetFrameRate = targetFrameRate;
}

std::shared_ptr<const GameQualitySettings> GameQualitySettings::Load(QualitySettingLevels level) {
    const auto text = Resources::Get().ReadText("QualitySettingLevels." + Enumeration::Name(level));
    if (text) return std::make_shared<const GameQualitySettings>(FromJson<GameQualitySettings>(Json::Parse(*text)));
    Log::e("Can't find the settings for quality level: " + Enumeration::Name(level));
    return nullptr;
}

}
