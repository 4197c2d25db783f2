/*
 * Picks the graphics level and moves it up or down by the frame rate, unless the player has chosen
 * one. Scene changes and the gym's pages drive it: StartMeasuring() waits a few seconds, Measure()
 * then adds up frames, and Adjust() judges the sum when the scene is left. A new level goes
 * through SetLevel(), which stores it, tells listeners, applies it and resets the counters. The
 * two stored preferences decide which level is current, the manual one first.
 */
#include "client/device/quality/AdaptiveQualityService.h"

#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SERVICE(IAdaptiveQualityService, AdaptiveQualityService);

namespace {

using enum QualitySettingLevels;

// At 30 frames per second this is ten seconds of measuring; a shorter visit changes nothing.
constexpr int FewestFrames = 300;
constexpr float SecondsBeforeMeasuring = 3;
// Both limits are shares of the target frame rate: with a target of 30, a mean below 18 is too
// slow and one above 28.5 is fast. In between, the level stays.
constexpr double SlowBelow = 0.6;
constexpr double FastAbove = 0.95;
// A level that was too slow this many times isn't tried again, so that the picture doesn't keep changing.
constexpr int MostFalls = 2;

const IntPlayerPrefs& Manual() {
    static const IntPlayerPrefs preference("ManualQualitySettings");
    return preference;
}
const IntPlayerPrefs& Automatic() {
    static const IntPlayerPrefs preference("AutoQualitySettings");
    return preference;
}

// -1 is not a defined level, so LevelOf() rejects it and CurrentLevel() falls back to the
// automatic level.
bool IsAutomatic() {
    return !Manual().Exists() || Manual().GetValue() == -1;
}

std::optional<QualitySettingLevels> LevelOf(const IntPlayerPrefs& preference) {
    const auto level = static_cast<QualitySettingLevels>(preference.GetValue());
    return Enumeration::IsDefined(level) ? std::optional(level) : std::nullopt;
}

bool IsMeasured(SceneType scene) {
    return scene == SceneType::Gym || scene == SceneType::FightArena;
}

}

// Settings must be loaded before CurrentSettings() looks them up. Measure() is only hooked up if
// the choice is automatic at this moment.
void AdaptiveQualityService::Initialise() {
    for (const QualitySettingLevels level : {LOW, MEDIUM, HIGH})
        if (auto found = GameQualitySettings::Load(level)) settings[level] = std::move(found);
    CurrentSettings().Apply();
    if (IsAutomatic()) Service::Get<IFrameHookService>().onUpdate += {this, &AdaptiveQualityService::Measure};
}

QualitySettingLevels AdaptiveQualityService::AutoLevel() const {
    if (const auto level = LevelOf(Automatic())) return *level;
    // Without a graphics card only the lowest level is fast enough.
    const QualitySettingLevels first = GameQualitySettings::DrawsWithProcessor() ? LOW : HIGH;
    // The first guess is stored although the method is const, so later calls return it.
    Automatic().SetValue(static_cast<std::int32_t>(first));
    return first;
}

QualitySettingLevels AdaptiveQualityService::CurrentLevel() const {
    const auto chosen = LevelOf(Manual());
    return chosen ? *chosen : AutoLevel();
}

// A level whose resource was missing gets the default values of GameQualitySettings, such as 30
// frames per second. The fallback is static because a reference to it is returned.
const GameQualitySettings& AdaptiveQualityService::CurrentSettings() const {
    static const GameQualitySettings usual;
    const auto found = settings.find(CurrentLevel());
    return found == settings.end() ? usual : *found->second;
}

void AdaptiveQualityService::SetAutoQualityLevel(QualitySettingLevels level) {
    SetLevel(Automatic(), "Auto", level);
}

void AdaptiveQualityService::SetQualityLevel(QualitySettingLevels level) {
    SetLevel(Manual(), "Manual", level);
}

void AdaptiveQualityService::SetLevel(const IntPlayerPrefs& preference, const char* kind, QualitySettingLevels level) {
    // Read before the preference is written, because the comparison below needs the old level:
    // HIGH to MEDIUM keeps the icons, MEDIUM to LOW deletes them.
    const QualitySettingLevels before = CurrentLevel();
    const auto number = static_cast<std::int32_t>(level);
    if (!preference.Exists() || preference.GetValue() != number) {
        preference.SetValue(number);
        Log::i(Format("Setting New {0} quality level: {1}", kind, Enumeration::Name(level)));
        // Listeners run before Apply() below, so they must take the new values from the argument,
        // not from the Stage.
        OnQualityChanged.RaiseEach(CurrentSettings());
    }
    // Icons have a lower resolution at the lowest level.
    if ((CurrentLevel() == LOW) != (before == LOW))
        DirectoryExtension::DeleteDirectory(Application::Get().dataFolder / "Icons");
    CurrentSettings().Apply();
    StopMeasuring();
    fastScenes.clear();
}

void AdaptiveQualityService::HandleSceneTypeChanged(SceneType previous, SceneType next) {
    // The old scene is judged first, since StartMeasuring() sets the counters to zero.
    Adjust(previous);
    scene = next;
    Stage::Get().restsWithoutFocus = next != SceneType::FightArena && next != SceneType::FightClubVoid;
    StartMeasuring();
}

void AdaptiveQualityService::HandleGymShown(bool shown) {
    if (scene != SceneType::Gym) return; // the main screen may close after an arena has replaced the gym
    if (shown) return StartMeasuring();
    Adjust(scene);
}

void AdaptiveQualityService::StartMeasuring() {
    StopMeasuring();
    if (!IsAutomatic() || !IsMeasured(scene)) return;
    measuringStartTimer.StartInSeconds(SecondsBeforeMeasuring, {this, [this] { isMeasuring = true; }});
}

void AdaptiveQualityService::Measure() {
    const Application& application = Application::Get();
    if (!isMeasuring || application.IsPaused() || !application.IsFocused()) return; // few frames are drawn then
    const float seconds = World::Current().GetTime().RealDelta();
    // A zero delta would make the division below infinite and spoil the whole sum.
    if (seconds <= 0) return;
    ++frames;
    // A frame of 0.04 seconds is 25 per second; with a target of 30 it adds 0.83.
    normalizedSum += 1 / seconds / static_cast<float>(application.targetFrameRate);
}

void AdaptiveQualityService::StopMeasuring() {
    measuringStartTimer.StopTimer();
    isMeasuring = false;
    frames = 0;
    normalizedSum = 0;
}

void AdaptiveQualityService::Adjust(SceneType measured) {
    // Copied because StopMeasuring() clears both values. With no frames the divisor is 1, which
    // avoids 0 / 0.
    const int counted = frames;
    const double mean = normalizedSum / std::max(counted, 1);
    StopMeasuring();
    if (counted < FewestFrames) return;
    const QualitySettingLevels level = AutoLevel();
    if (mean < SlowBelow) {
        ++falls[level];
        SetAutoQualityLevel(level == HIGH ? MEDIUM : LOW);
    } else if (mean > FastAbove && !GameQualitySettings::DrawsWithProcessor()) {
        fastScenes.insert(measured);
        const QualitySettingLevels next = level == LOW ? MEDIUM : HIGH;
        // Only two scenes are measured, so 2 means that both the gym and the arena were fast at
        // this level. Once HIGH has been too slow twice, falls[HIGH] is 2 and MEDIUM no longer
        // rises to it.
        if (fastScenes.size() == 2 && falls[next] < MostFalls) SetAutoQualityLevel(next);
    } else {
        fastScenes.erase(measured);
    }
}

}
