#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/foundation/DevTools.h"

namespace tolvex {

// A group of developer settings that are changed together.
class DevToolPanel : public Component {
public:
    virtual void Show(const DevTools::ToolSettings& settings) = 0;
    virtual void Keep(DevTools::ToolSettings& settings) = 0;

    DESCRIBED(DevToolPanel)
};

// Selects the account, the server and the developer aids. Covers the splash screen before the game connects.
class DevToolsUI : public Component {
public:
    // Calls back when the game may continue; immediately if the panel can't be shown.
    static void Open(const Delegate<>& onClose);
    static bool IsDevToolsActive();

    Event<> onClose;

    void PlayGame();
    void SetDefaultSettings();

    void Started() override;

    DESCRIBED(DevToolsUI)

private:
    std::vector<DevToolPanel*> Panels() const;
    void ShowSettings();
    void ApplyOverrideString();
};

}
