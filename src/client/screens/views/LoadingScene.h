#pragma once

#include "base/core/DateTime.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class ProgressBar;
}

// Shown while a scene or a fight loads.
class LoadingScene : public VekScreen, public ICloseOnBackButton {
public:
    // Shows download progress in megabytes. Does nothing while another screen is shown.
    static void UpdateWithDownloadProgress(float downloadedMB, float targetMB, const Delegate<>& cancelAction);

    void SetLoadingProgress(float percentageDownload);
    // An empty action hides the button.
    void SetCancelAction(const Delegate<>& cb);
    void CancelClicked() { cancelCallback(); }
    void CloseOnBackButton() override;
    // Counts down to a time on the server's clock.
    void WaitForFight(DateTime timeForFinish, const Delegate<>& onTimeUp);

    bool MayLeave() const override { return backButton->ActiveSelf(); } // while waiting for a fight
    bool FeedMessageAllowed(EFeedEventType) const override { return false; }
    // Leaves the screen again when the player returns to it.
    void ReturnTo() override;
    void Started() override;

    DESCRIBED(LoadingScene)

private:
    void ShowSection(const Ref<SceneObject>& section);

    Ref<SceneObject> cancelButton;
    Ref<ui::Label> loadingTitle;
    Ref<ui::Label> loadingBarLabel;
    Ref<ui::ProgressBar> progressBar;
    Ref<SceneObject> loadWithBarSection;
    Ref<SceneObject> loadWithWheelSection;
    Ref<SceneObject> waitingForFightSection;
    Ref<RealtimeTimer> loadingTimer;
    Ref<SceneObject> backButton;
    Delegate<> cancelCallback;
};

}
