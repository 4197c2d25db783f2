/*
 * Copies developer settings between a ToolSettings record and the controls of four panels. Show
 * fills the controls from the record and Keep reads them back into it, so a new setting has to be
 * added to both. Show sets values silently, which means that change handlers don't run and their
 * effects have to be applied by hand. Handlers keep the tutorial controls consistent or switch a
 * debugging aid at once; the record itself changes only in Keep.
 */
#include "client/devtools/views/SwitchTools.h"

#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/device/display/IDisplayService.h"
#include "client/devtools/views/EventSystemDebugger.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"

#include <charconv>

namespace tolvex {

DESCRIBE(TutorialToolUI, DevToolPanel) {
    FIELDS(skipOnboarding, skipTutorial, forceTutorial, tutorialStep, syncingDisabled);
    HANDLERS(SkipChanged, ForceChanged, StepChanged);
}
DESCRIBE(DebugToolUI, DevToolPanel) {
    FIELDS(performanceMonitor, serverLagPanel, showNotchBounds, eventSystemDebug);
    HANDLERS(NotchChanged, EventDebugChanged);
}
DESCRIBE(MiscToolUI, DevToolPanel) {
    FIELDS(deviceLogging, showAllAssets);
}
DESCRIBE(ToolsToolUI, DevToolPanel) {
    FIELDS(hideUI, recordGif, byPassMaintenance);
}

void TutorialToolUI::Show(const DevTools::ToolSettings& settings) {
    skipOnboarding->SetValueSilently(settings.skipOnboarding);
    skipTutorial->SetValueSilently(settings.skipTutorial);
    forceTutorial->SetValueSilently(settings.forceTutorial);
    tutorialStep->SetValueSilently(std::to_string(settings.tutorialStep));
    // ForceChanged doesn't run after a silent change, so the note is matched to the toggle here.
    syncingDisabled->SetActive(settings.forceTutorial);
}

// Ignores a step that isn't a number from 0 to 255.
void TutorialToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.skipOnboarding = skipOnboarding->Value();
    settings.skipTutorial = skipTutorial->Value();
    settings.forceTutorial = forceTutorial->Value();
    const std::string& text = tutorialStep->Value();
    std::uint8_t step = 0;
    // The whole text has to parse: "12" gives 12, but "300" overflows the byte, "12a" stops before
    // the end and an empty text is an error. In those cases, or when the tutorial isn't forced,
    // the record keeps its earlier step.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), step);
    if (forceTutorial->Value() && error == std::errc() && end == text.data() + text.size())
        settings.tutorialStep = step;
}

void TutorialToolUI::ShowLocalStep() {
    tutorialStep->SetValueSilently(std::to_string(TutorialManager::LocalTutorialStep()));
}

// Skipping and forcing exclude each other. Switching the skip off leaves the rest as it is.
void TutorialToolUI::SkipChanged() {
    if (!skipTutorial->Value()) return;
    forceTutorial->SetValueSilently(false);
    ShowLocalStep();
    syncingDisabled->SetActive(false);
}

void TutorialToolUI::ForceChanged() {
    // Comes before the early return, so that switching the toggle off also hides the note.
    syncingDisabled->SetActive(forceTutorial->Value());
    if (!forceTutorial->Value()) return;
    skipTutorial->SetValueSilently(false);
    ShowLocalStep();
}

// Entering a step implies forcing it. Unlike ForceChanged, this leaves the field alone, or the
// local step would replace the entered one.
void TutorialToolUI::StepChanged() {
    skipTutorial->SetValueSilently(false);
    forceTutorial->SetValueSilently(true);
    syncingDisabled->SetActive(true);
}

void DebugToolUI::Show(const DevTools::ToolSettings& settings) {
    performanceMonitor->SetValueSilently(settings.performanceMonitor);
    serverLagPanel->SetValueSilently(settings.serverLagPanel);
    showNotchBounds->SetValueSilently(settings.showNotchBounds);
    eventSystemDebug->SetValueSilently(settings.eventSystemDebug);
    NotchChanged();
    EventDebugChanged();
}

void DebugToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.performanceMonitor = performanceMonitor->Value();
    settings.serverLagPanel = serverLagPanel->Value();
    settings.showNotchBounds = showNotchBounds->Value();
    settings.eventSystemDebug = eventSystemDebug->Value();
}

void DebugToolUI::EventDebugChanged() {
    EventSystemDebugger::ToggleDebugging(eventSystemDebug->Value());
}

void DebugToolUI::NotchChanged() {
    // Without a display service the toggle has no effect here, but Keep still stores it.
    if (auto* const display = Service::TryGet<IDisplayService>()) display->SetDebugMode(showNotchBounds->Value());
}

void MiscToolUI::Show(const DevTools::ToolSettings& settings) {
    deviceLogging->SetValueSilently(settings.deviceLoggingEnabled);
    showAllAssets->SetValueSilently(settings.showAllAssets);
}

void MiscToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.deviceLoggingEnabled = deviceLogging->Value();
    settings.showAllAssets = showAllAssets->Value();
}

void ToolsToolUI::Show(const DevTools::ToolSettings& settings) {
    hideUI->SetValueSilently(settings.hideUIGesture);
    recordGif->SetValueSilently(settings.RecordFavroGif);
    byPassMaintenance->SetValueSilently(settings.ByPassMaintenance);
}

void ToolsToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.hideUIGesture = hideUI->Value();
    settings.RecordFavroGif = recordGif->Value();
    settings.ByPassMaintenance = byPassMaintenance->Value();
}

}
