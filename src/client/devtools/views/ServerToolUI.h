/*
 * Declares two groups of developer settings that DevToolsUI fills through Show and reads through
 * Keep. One writes its choices into the shared settings, the other applies its override directly.
 */
#pragma once

#include "client/devtools/views/DevToolsUI.h"

namespace tolvex {

class CohortsPanelUI;
namespace ui {
class DropDownGrid;
class Label;
class TextInput;
class Toggle;
struct DropDownItemData;
}

// Selects the game's servers and rules.
class ServerToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;
    void Frame() override;

    void OnCohortTests();

    DESCRIBED(ServerToolUI)

private:
    void OnServerBranchChanged(const ui::DropDownItemData& item, bool byPlayer);

    Ref<ui::DropDownGrid> branch;
    // Shown only while a particular server is chosen.
    Ref<SceneObject> storageRow;
    Ref<ui::DropDownGrid> storage;
    // Offers the same branches as storage except LocalHost.
    Ref<ui::DropDownGrid> assetDB;
    Ref<ui::Label> cohortSourceLabel;
    Ref<CohortsPanelUI> cohortTestsPanel;
};

// Overrides the average revenue of the player's advertisements.
class AverageEcpmOverrideUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    // Starting the game therefore applies the override even if the developer never pressed the
    // save button.
    void Keep(DevTools::ToolSettings&) override { Save(); }
    void Save();

    DESCRIBED(AverageEcpmOverrideUI)

private:
    Ref<ui::Toggle> checkbox;
    Ref<ui::TextInput> input;
};

}
