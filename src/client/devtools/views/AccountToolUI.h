/*
 * Declares a developer panel that loads its inputs from the tool settings in Show and stores them
 * in Keep, with handlers that keep the inputs in agreement in between.
 */
#pragma once

#include "client/devtools/views/DevToolsUI.h"

namespace tolvex {

namespace ui {
class DropDownGrid;
class TextInput;
class Toggle;
struct DropDownItemData;
}

// Selects the account: the device's own, any other, or a new one.
class AccountToolUI : public DevToolPanel {
public:
    void Show(const DevTools::ToolSettings& settings) override;
    void Keep(DevTools::ToolSettings& settings) override;
    // Replaces the social id from outside the panel, with the same effects as typing it.
    void UpdateOverrideIDString(const std::string& id);

    void SocialCheckboxChanged();
    void SocialInputChanged();
    void WorldCheckboxChanged();
    void WorldInputChanged();
    void NewAccountChanged();
    void CrmChanged();

    DESCRIBED(AccountToolUI)

private:
    void OnLoginTypeChanged(const ui::DropDownItemData& item, bool byPlayer);
    void LogInByDevice();

    Ref<ui::DropDownGrid> loginType;
    Ref<ui::Toggle> socialCheckbox;
    Ref<ui::TextInput> socialInput;
    Ref<ui::Toggle> worldCheckbox;
    Ref<ui::TextInput> worldInput;
    Ref<ui::Toggle> newAccount;
    Ref<ui::Toggle> isCRM;
};

}
