/*
 * Answers a gain of popularity, which is the prestige currency, with progress towards the next gym
 * and then with the gyms it unlocked. `Follow` subscribes to the currency, and each notification
 * queues an overlay that calls `ShowProgress` when its turn comes. Closing that popup ends the
 * overlay and leads to `ShowUnlocked`, which queues the progress again from just above the tier it
 * reported. The rounds end when no further gym has been reached.
 */
#include "client/gym/GymUnlocks.h"

#include "base/core/Process.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/GymOffer.h"
#include "client/gym/Screens.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "shared/tables/GymTierGSI.h"

#include <algorithm>

namespace tolvex {

TAKE_PART(LoginBatchReceived, FeatureStage::Gym,
          [](const LoginBatchResponse&) { Session::Get<GymUnlocks>().Follow(); });

namespace {

std::int32_t Popularity() {
    return UserController::UserEconomy().Prestige().Count;
}

PopupPanel* ProgressPopup() {
    return PopupSystem::Instance().GetPopup(Popups::GymUnlockProgressPopup);
}

// Gyms in the shop that the player doesn't own and that required more popularity than they had.
std::vector<std::uint8_t> StillShutAt(std::int32_t popularity, std::int32_t notAbove) {
    std::vector<std::uint8_t> gyms = GymOffer::All();
    std::erase_if(gyms, [&](std::uint8_t gym) {
        const GymOffer offer(gym);
        const auto tier = offer.TierRow();
        // The lower bound is exclusive and the upper one inclusive: from 100 to 300, a gym that
        // requires 100 is dropped and one that requires 300 stays. Gyms without a tier row are
        // dropped too, so `ShowUnlocked` can read the row of each result.
        return !tier || tier->RequiredPrestigeToUnlock <= popularity || tier->RequiredPrestigeToUnlock > notAbove ||
               offer.IsOwned();
    });
    return gyms;
}

}

// Has no upper bound, so the gym may already be reached or still be far away.
std::optional<std::uint8_t> GymUnlocks::GetFirstGymTierToUnlock(std::int32_t popularityBefore) {
    const auto gyms = StillShutAt(popularityBefore, INT32_MAX);
    return gyms.empty() ? std::nullopt : std::optional(gyms.front());
}

std::vector<std::uint8_t> GymUnlocks::GetAllGymTiersUnlocked(std::int32_t popularityBefore) {
    return StillShutAt(popularityBefore, Popularity());
}

void GymUnlocks::Follow() {
    const Delegate<std::int64_t> hear{this, &GymUnlocks::QueueGymUnlockProgressPopUp};
    // Removed first, so a repeated login leaves one subscription instead of two.
    UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::Prestige, hear);
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Prestige, hear);
}

void GymUnlocks::QueueGymUnlockProgressPopUp(std::int64_t popularityBefore) {
    const auto before = static_cast<std::int32_t>(popularityBefore);
    // Starting and resuming use the same callback and the same earlier popularity, so an
    // interrupted popup begins again with the whole gain.
    const Delegate<> show{this, [this, before] { ShowProgress(before); }};
    OverlayHandler::QueueOverlay(OverlayType::PrestigeProgressionTowardsGym, show, {this, &GymUnlocks::Interrupt}, show,
                                 {this, [this, before](bool) {
                                      const auto* const popup = ProgressPopup();
                                      if (popup && popup->IsActive()) ShowProgress(before);
                                  }});
}

// Reports unlocked gyms only after the overlay resumes.
void GymUnlocks::Interrupt() {
    // Set only while the popup is being hidden. Its close callback then returns early instead of
    // ending the overlay and reporting gyms.
    isInterrupted = true;
    if (auto* const popup = ProgressPopup()) popup->Hide();
    isInterrupted = false;
}

void GymUnlocks::ShowProgress(std::int32_t popularityBefore) {
    const auto gym = GetFirstGymTierToUnlock(popularityBefore);
    const bool knowsTheGame = UserController::User()->OnboardCompletionTime && !IsTutorialRunning();
    // The overlay must be reported as finished even if there is nothing to show, as it has already
    // had its turn in the queue.
    if (!knowsTheGame || !gym || Popularity() <= popularityBefore)
        return OverlayHandler::OverlayFinished(OverlayType::PrestigeProgressionTowardsGym);
    PopupSystem::Instance().Show(Popups::GymUnlockProgressPopup, GymProgress{popularityBefore, Popularity(), *gym},
                                 {this, [this, popularityBefore] {
                                      if (isInterrupted) return;
                                      // Ends this overlay first, because `ShowUnlocked` can lead
                                      // to another one of the same type.
                                      OverlayHandler::OverlayFinished(OverlayType::PrestigeProgressionTowardsGym);
                                      ShowUnlocked(popularityBefore);
                                  }});
}

// Then shows the progress towards the next gym.
void GymUnlocks::ShowUnlocked(std::int32_t popularityBefore) {
    std::vector<std::uint8_t> gyms = GetAllGymTiersUnlocked(popularityBefore);
    if (gyms.empty()) return;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ShopFacilities);
    const std::int32_t reached = GymOffer(gyms.front()).TierRow()->RequiredPrestigeToUnlock;
    // A higher tier gets its own popup after this one.
    std::erase_if(gyms,
                  [reached](std::uint8_t gym) { return GymOffer(gym).TierRow()->RequiredPrestigeToUnlock != reached; });
    // With a gain from 100 to 600 and tiers at 200 and 500, the first round reports the gyms for
    // 200. The next one starts from 201 and reports those for 500.
    PopupSystem::Instance().Show(Popups::GymsUnlockedPopup, gyms,
                                 {this, [this, reached] { QueueGymUnlockProgressPopUp(reached + 1); }});
}

}
