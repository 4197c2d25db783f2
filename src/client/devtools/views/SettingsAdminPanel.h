#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class DropDownGrid;
class Label;
class TextInput;
struct DropDownItemData;
}

// What those who look after the game change about it while it runs. Nobody else finds it.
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
    // Runs the chosen one of the prepared tests.
    void OnTestRunnerClicked();
    void OnStatsButtonClicked();
    void OnRunTestFight();
    // Everybody who plays reads it over their screen.
    void OnAnnounce();
    void ToggleOffersCooldownButton();
    void OnDayLater();
    // Logs, films and all else that the game keeps on this device.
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
    bool initialOverrideStatus = false; // as it opened
};

// What runs in the test runner, with the way to halt it or to go on.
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
