/*
 * Shows the player what is being waited for, in one of three sections that exclude each other: a
 * bar, a wheel or the countdown to a fight. Download progress arrives through a static method that
 * looks up the current screen, so its caller needs no reference to it. WaitForFight switches to
 * the countdown and hands the rest to the timer.
 */
#include "client/screens/views/LoadingScene.h"

#include "base/core/Format.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/device/audio/AudioManager.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/FightCountdown.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

DESCRIBE(LoadingScene, VekScreen) {
    FIELDS(cancelButton, loadingTitle, loadingBarLabel, progressBar, loadWithBarSection, loadWithWheelSection,
           waitingForFightSection, loadingTimer, backButton);
    HANDLERS(CancelClicked);
}

void LoadingScene::UpdateWithDownloadProgress(float downloadedMB, float targetMB, const Delegate<>& cancelAction) {
    auto* screen = dynamic_cast<LoadingScene*>(ScreensManager::Instance().CurrentScreen());
    // Progress is dropped if another screen is open. The target is a divisor, so it must be above
    // 0.
    if (!screen || targetMB <= 0) return;
    const float percentage = downloadedMB / targetMB * 100;
    // At 0 the section in sight stays, because SetLoadingProgress would switch to the bar. 25 of
    // 200 MB gives 12.5, shown as 12.5% with the bar at 0.125.
    if (percentage > 0) screen->SetLoadingProgress(percentage);
    screen->SetCancelAction(cancelAction);
}

void LoadingScene::ShowSection(const Ref<SceneObject>& section) {
    for (const Ref<SceneObject>& each : {loadWithBarSection, loadWithWheelSection, waitingForFightSection})
        each->SetActive(each == section);
}

void LoadingScene::SetLoadingProgress(float percentageDownload) {
    ShowSection(loadWithBarSection);
    loadingBarLabel->SetText(Format("{0:F1}%", percentageDownload));
    progressBar->SetValue(percentageDownload / 100);
}

void LoadingScene::SetCancelAction(const Delegate<>& cb) {
    cancelCallback = cb;
    // An empty delegate hides the button, so it is visible only when there is something to call.
    cancelButton->SetActive(static_cast<bool>(cb));
}

// The back key does what the button in sight does.
void LoadingScene::CloseOnBackButton() {
    MayLeave() ? OnBack() : CancelClicked();
}

void LoadingScene::WaitForFight(DateTime timeForFinish, const Delegate<>& onTimeUp) {
    ShowSection(waitingForFightSection);
    loadingTitle->Object().SetActive(false);
    backButton->SetActive(true);
    const Delegate<> announce(this, [this, timeForFinish] { BundleScreens()->ActivateCountdown(timeForFinish); });
    // One timer serves both moments: the announcement at FightCountdown::Seconds and onTimeUp at
    // 0.
    loadingTimer->StartupNewCountdown(ServerDateTime(timeForFinish), {},
                                      {{FightCountdown::Seconds, announce}, {0, onTimeUp}});
}

void LoadingScene::Started() {
    AudioManager::Instance().PlaySound(UISound::SceneChange);
}

void LoadingScene::ReturnTo() {
    VekScreen::ReturnTo();
    ScreensManager& screens = ScreensManager::Instance();
    // Read before the previous bundle screen opens, since that can change the stack.
    const bool isLast = screens.StackedBundles() == 1;
    screens.OpenPreviousBundleScreen();
    // There is no screen below, so open the main screen.
    if (isLast) screens.OpenMainScreen();
}

}
