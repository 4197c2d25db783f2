/*
 * Shows the developer panel over the splash screen and holds back the caller until the developer
 * presses play. Open creates the panel, registers the caller's delegate and records the instance
 * for the whole process. Started hands the current settings to each child DevToolPanel. PlayGame
 * goes the other way: it collects the values from the children, applies them, and then lets the
 * caller go on.
 */
#include "client/devtools/views/DevToolsUI.h"

#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "client/devtools/scenarios/TestLoops.h"
#include "client/devtools/views/AccountToolUI.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/AccountManager.h"
#include "client/startup/DevToolsSettings.h"
#include "client/startup/LoadingManager.h"

namespace tolvex {

FILL_HOOK(OpenDevTools, &DevToolsUI::Open);
FILL_HOOK(AreDevToolsOpen, &DevToolsUI::IsDevToolsActive);

DESCRIBE(DevToolPanel, Component) {}
DESCRIBE(DevToolsUI, Component) {
    HANDLERS(PlayGame, SetDefaultSettings);
}

namespace {

struct Current {
    Ref<DevToolsUI> panel;
};

}

void DevToolsUI::Open(const Delegate<>& onClose) {
    if (TestLabManager::Get().IsTestingScenario()) return onClose(); // nobody would press its button
    const auto made = Template::Get("GUI/Screens/DevTools");
    // A missing template, a failed copy and a copy without this component all lead to a null
    // panel, so one check covers them.
    SceneObject* const shown = made ? made->Make(&ScreensManager::Instance().uiRoot()) : nullptr;
    auto* const panel = shown ? shown->GetComponent<DevToolsUI>() : nullptr;
    if (!panel) return onClose();
    panel->onClose += onClose;
    // IsDevToolsActive depends on this entry, and through it GameHotkeys ignores its shortcuts
    // while the panel is open.
    Process::Get<Current>().panel = panel;
    Application::Get().isReady = true;
}

bool DevToolsUI::IsDevToolsActive() {
    return static_cast<bool>(Process::Get<Current>().panel);
}

std::vector<DevToolPanel*> DevToolsUI::Panels() const {
    return Object().GetComponentsInChildren<DevToolPanel>();
}

void DevToolsUI::Started() {
    DevTools::CurrentSettings().deviceLoggingEnabled = true; // a developer who opens these tools wants the log
    ShowSettings();
    // Comes after ShowSettings, so filling the panels can't replace the ID written here.
    ApplyOverrideString();
}

// Starts with the account chosen on the command line or by an administrator.
void DevToolsUI::ApplyOverrideString() {
    auto* const account = Object().GetComponentInChildren<AccountToolUI>();
    if (account && AccountManager::IdOverrideEnabled())
        account->UpdateOverrideIDString(AccountManager::CustomSocialIDString());
}

void DevToolsUI::ShowSettings() {
    for (DevToolPanel* panel : Panels())
        panel->Show(DevTools::CurrentSettings());
}

void DevToolsUI::PlayGame() {
    for (DevToolPanel* panel : Panels())
        panel->Keep(DevTools::CurrentSettings());
    DevToolsSettings::Apply();
    // Cleared before the callbacks, so whatever they start already sees the tools as closed,
    // although the object still exists.
    Process::Get<Current>().panel = {};
    Object().SetActive(false);
    onClose.RaiseEach();
    // Destroyed last, because onClose belongs to this component and has to outlive its own
    // callbacks.
    Object().Destroy();
}

// The settings are saved only when the game starts with them.
void DevToolsUI::SetDefaultSettings() {
    DevTools::ResetSettings();
    // The panels hold their own copies of the values. Without showing them the reset ones,
    // PlayGame would write the old values back through Keep.
    ShowSettings();
}

}
