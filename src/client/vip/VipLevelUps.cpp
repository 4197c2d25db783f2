/*
 * Reacts to a rise in VIP points by showing a progress popup and, for a level that was reached, an
 * unlock popup, one level after the other. HandlePoints notes where the rise began, and Queue asks
 * the overlay queue for a turn. ShowProgress then shows the way from `told` to the next level, and
 * HandleProgressSeen moves `told` up to that level and queues again, until Finish resets it.
 * Following starts with the login batch.
 */
#include "base/core/Process.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/vip/Screens.h"
#include "client/vip/views/VipPopups.h"
#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"

namespace tolvex {

namespace {

std::int32_t PointsNow() {
    return UserController::UserEconomy().VIPPoints().Count;
}

std::int32_t LevelAt(std::int32_t points) {
    return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(points);
}

// Shows the player each VIP level they have reached, and the progress to the next one. Only one sequence runs at a
// time, and it includes points that arrive meanwhile.
class VipLevelUps : public Trackable {
public:
    ~VipLevelUps() { EndLife(); }

    void Follow() {
        // Unsubscribing first keeps a single subscription when another login batch arrives in the
        // same session.
        const Delegate<std::int64_t> hear{this, &VipLevelUps::HandlePoints};
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::VipPoints, hear);
        UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::VipPoints, hear);
    }

private:
    void HandlePoints(std::int64_t before) {
        const auto old = static_cast<std::int32_t>(before);
        // Ignores a loss of points and a player who was at the top level before the change. The
        // old level is tested, so the rise that reaches the top is still shown.
        if (PointsNow() <= old || LevelAt(old) >= Storage::GetGrid<VipLevelGSI>()->GetMaxLevel()) return;
        // A running sequence keeps its starting point. Later points are picked up because the
        // steps read PointsNow afresh.
        if (told < 0) told = old;
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::VIPRewardUnclaimed);
        Queue();
    }

    void Queue() {
        const Delegate<> show{this, &VipLevelUps::ShowProgress};
        OverlayHandler::QueueOverlay(OverlayType::VIPProgress, show, {this, &VipLevelUps::Interrupt}, show);
    }

    void ShowProgress() {
        isInterrupted = false;
        const auto next = Storage::GetGrid<VipLevelGSI>()->Get(LevelAt(told) + 1);
        // There is nothing left to show at the top level, or when the points end exactly on the
        // level just announced.
        if (!next || told >= PointsNow()) return Finish();
        // With levels at 100, 200 and 400 points, a rise from 50 to 250 shows 50 to 250 of 100,
        // then 100 to 250 of 200, then 200 to 250 of 400.
        const VipProgress progress{told, PointsNow(), static_cast<std::int32_t>(next->Points), LevelAt(told) + 1};
        if (!PopupSystem::Instance().Show(Popups::VipUnlockProgressPopup, progress,
                                          {this, &VipLevelUps::HandleProgressSeen}))
            Finish();
    }

    // The popup returns later with the same progress.
    void Interrupt() {
        // Set before the popup is hidden, so that HandleProgressSeen does nothing if hiding calls
        // it, and `told` stays where it was.
        isInterrupted = true;
        PopupSystem::Instance().HidePopup(Popups::VipUnlockProgressPopup);
    }

    void HandleProgressSeen() {
        if (isInterrupted) return;
        const std::int32_t level = LevelAt(told) + 1;
        // The next level is still out of reach, so the progress popup was the last one.
        if (LevelAt(PointsNow()) < level) return Finish();
        // Continues from the threshold of the level, not from the current points; otherwise
        // further levels reached by the same rise would be skipped.
        told = static_cast<std::int32_t>(Storage::GetGrid<VipLevelGSI>()->Get(level)->Points);
        OverlayHandler::OverlayFinished(OverlayType::VIPProgress);
        // Closing the unlock popup queues the next step. If it can't be shown, the step is queued
        // directly, so the sequence doesn't stop halfway.
        if (!PopupSystem::Instance().Show(Popups::VipUnlockedPopup, level, {this, &VipLevelUps::Queue})) Queue();
    }

    void Finish() {
        told = -1;
        OverlayHandler::OverlayFinished(OverlayType::VIPProgress);
    }

    std::int32_t told = -1; // the points shown so far; -1 while there is nothing to show
    bool isInterrupted = false;
};

}

TAKE_PART(LoginBatchReceived, FeatureStage::Shop,
          [](const LoginBatchResponse&) { Session::Get<VipLevelUps>().Follow(); });

}
