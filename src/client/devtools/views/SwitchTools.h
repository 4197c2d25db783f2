/*
 * Declares four developer panels that share one pattern: Show loads the controls from the
 * settings, Keep stores the controls into them, and the other public methods respond to changes of
 * single controls. The controls hold the edited values between the two calls.
 */
#pragma once

#include "client/devtools/views/DevToolsUI.h"

namespace tolvex {

namespace ui {
class TextInput;
class Toggle;
}

// Selects the first lesson of the tutorial, or skips it.
class TutorialToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;
    void SkipChanged();
    void ForceChanged();
    // Turns forcing on and skipping off, so that Keep accepts a typed step without another click.
    void StepChanged();

    DESCRIBED(TutorialToolUI)

private:
    // Replaces the number in the field by the step from TutorialManager, without calling
    // StepChanged.
    void ShowLocalStep();

    Ref<ui::Toggle> skipOnboarding;
    Ref<ui::Toggle> skipTutorial;
    Ref<ui::Toggle> forceTutorial;
    Ref<ui::TextInput> tutorialStep;
    Ref<SceneObject> syncingDisabled; // the note that progress isn't saved
};

// Options that help to debug the game.
class DebugToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;
    // Show calls this as well, to apply the loaded value.
    void NotchChanged();
    void EventDebugChanged();

    DESCRIBED(DebugToolUI)

private:
    Ref<ui::Toggle> performanceMonitor;
    Ref<ui::Toggle> serverLagPanel;
    Ref<ui::Toggle> showNotchBounds;
    Ref<ui::Toggle> eventSystemDebug;
};

class MiscToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;

    DESCRIBED(MiscToolUI)

private:
    Ref<ui::Toggle> deviceLogging;
    Ref<ui::Toggle> showAllAssets;
};

class ToolsToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;

    DESCRIBED(ToolsToolUI)

private:
    Ref<ui::Toggle> hideUI;
    Ref<ui::Toggle> recordGif;
    Ref<ui::Toggle> byPassMaintenance;
};

}
