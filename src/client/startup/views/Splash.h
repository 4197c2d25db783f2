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

// Covers everything while the game starts or loads anew. It comes when it is first needed and goes when the gym stands;
// everybody may speak to it, also when it is not there.
class Splash : public Component {
public:
    static bool visible();
    static void StartLoadingRoutine();
    // The progress is counted in tenths of the bar.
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
