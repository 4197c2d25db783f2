#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

class ReportButton;
namespace ui {
class Label;
class Panel;
class ProgressBar;
class Widget;
}

// Covers everything while the game starts or reloads. It is created when first needed and disappears when the gym is
// ready. The static functions are safe to call without a splash screen.
class Splash : public Component {
public:
    static bool visible();
    static void StartLoadingRoutine();
    // `progress`: tenths of the bar.
    static void ChangeStatusText(const std::string& text, int progress, bool overwrite);
    static void ToggleProgressBar(bool active);
    static void SetServerName();
    static void StartShowingLatency();
    static void Destroy();

    void Created() override;
    void Shown() override;
    void Frame() override;
    void Destroyed() override;

    DESCRIBED(Splash)

private:
    static Splash* Instance();

    void Init();
    void UpdateLabels();
    void HandleGymLoaded();
    void HandleFullLoaded();
    void ShowLatency();

    Ref<ui::ProgressBar> progressBar;
    Ref<ui::Label> status;
    Ref<ui::Label> tipLabel;
    Ref<ui::Label> versionLabel;
    Ref<ui::Label> serverName;
    Ref<ui::Label> latency;
    Ref<ReportButton> reportButton;
    bool badLatency = false;
    bool inited = false;
};

}
