#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class DropDownGrid;
class Label;
class TextInput;
struct DropDownItemData;
}

// Lets administrators change the running game. Hidden from everybody else.
class SettingsAdminPanel : public PopupPanel {
public:
    void Refresh() override;
    void Hide() override;

    void OpenStore();
    void OnCleanupResources();
    void OpenAdsTester();
    void OnOverrideDeviceIdEnabledClicked();
    void OnCustomDeviceIdChanged();
    void OnDevToolsButtonClicked();
    // Runs the selected test.
    void OnTestRunnerClicked();
    void OnStatsButtonClicked();
    void OnRunTestFight();
    // All online players see the message over their screen.
    void OnAnnounce();
    void ToggleOffersCooldownButton();
    void OnDayLater();
    // Opens the folder with logs, recordings and other files of the game.
    void OnOpenFiles();

    DESCRIBED(SettingsAdminPanel)

private:
    void ShowStates();
    void ShowArenas();
    void HandleArena(const ui::DropDownItemData& arena, bool byPlayer);

    Ref<ui::Label> deviceIDOverrideEnabledLabel;
    Ref<ui::Label> statsEnabledLabel;
    Ref<ui::Label> advertisingIdentifier;
    Ref<ui::Label> devToolsEnabledLabel;
    Ref<ui::TextInput> deviceIDCustomID;
    Ref<ui::TextInput> testFightID;
    Ref<ui::TextInput> announcement;
    Ref<ui::DropDownGrid> changeArenaDropdown;
    Ref<ui::DropDownGrid> testsDropdown;
    Ref<SceneObject> aging;
    bool initialOverrideStatus = false; // when the panel opened
};

// Shows the actions in the test runner, with buttons to pause and resume.
class TestActionsRunnerPanel : public Component {
public:
    static void ShowSharedPanel();

    void OnTogglePausePressed();
    void OnFinishPressed();
    void Hide();
    void Frame() override;

    DESCRIBED(TestActionsRunnerPanel)

private:
    Ref<ui::Label> lastTestName;
    Ref<SceneObject> togglePause;
    Ref<SceneObject> pauseTick;
    Ref<SceneObject> finish;
};

}
