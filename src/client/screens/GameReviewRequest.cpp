/*
 * Decides when to ask for a store rating and leads the player through the questions. Successes set
 * a pending flag, QueueIfNeeded reserves an overlay if the flag, the rated mark and the cooldown
 * permit, and RequestReviewIfNeeded checks again when its turn comes. On Android the player is
 * first asked about enjoying the game: a yes leads to the rating question, a no to a message about
 * getting help. Each of these paths ends in Finish, which releases the overlay.
 */
#include "client/screens/GameReviewRequest.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/core/ValueText.h"
#include "base/ui/Markup.h"
#include "client/foundation/BuildManifest.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserOperations.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/WebPage.h"
#include "shared/tables/GymTypeGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

FILL_HOOK(HandleSpecialDealChestClaimed, &GameReviewRequest::PutOnPendingStoreReviewOnIntroMilestone);

namespace {

constexpr double cooldownBetweenReviewRequests = 48; // hours
constexpr int WinsInARow = 11;

// Unlike State, these two are stored in the player preferences.
const BoolPlayerPrefs playerRated("VekRated");
const StringPlayerPrefs lastTimeShownPopup("VekRateLastShow");

// Pending requests are lost when the game closes.
struct State {
    bool pendingStoreReview = false;
    // Lets only the first move to a bigger gym in a session count.
    bool sessionBiggerGymChanged = false;
    int fightWinStrike = 0;
};
State& Get() {
    return Process::Get<State>();
}

bool IsLongAgo() {
    const auto shown = lastTimeShownPopup.GetValue();
    // No stored time means that the player was never asked.
    if (!shown) return true;
    if (!ReadText<std::int64_t>(*shown)) {
        lastTimeShownPopup.Remove(); // the stored time is unreadable, so the cooldown would never end
        return true;
    }
    // After 47.5 hours the answer is still no, from 48 hours on it is yes.
    return ServerDateTime::FromFileTimeUtc(*shown).TimePassed().TotalHours() >= cooldownBetweenReviewRequests;
}

// Has to be called on every way out, or the overlay stays reserved.
void Finish() {
    OverlayHandler::OverlayFinished(OverlayType::StoreReviewPopup);
}

void OpenStore() {
    // Going to the store is what counts. Whether a rating was given is not known here.
    playerRated.SetValue(true);
    WebPage::Open("market://details?id=" + BuildManifest::Current().Cloud.bundleId);
    Finish();
}

void AskForRating() {
    const UserInfo* const user = UserController::User();
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::RateUs(user ? ui::Markup::Escape(user->ManagerName) : ""), &OpenStore, &Finish,
        {.highLightConfirmation = false});
}

void RegretTrouble() {
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::ContactIfProblems, &Finish);
}

void RequestAndroidReview() {
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::EnjoyingGamePrompt, &AskForRating, &RegretTrouble,
                                                  {.highLightConfirmation = false, .yesNo = true});
}

}

void GameReviewRequest::PutOnPendingStoreReviewOnIntroMilestone(ChestType milestone) {
    if (milestone == ChestType::SevenDayQuest_2 || milestone == ChestType::SevenDayQuest_4)
        Get().pendingStoreReview = true;
}

void GameReviewRequest::PutOnPendingStoreReviewOnGymChange(const GymTypeGRSI& previousGymType,
                                                           const GymTypeGRSI& currentGymType) {
    // Only a higher tier is a success: going from 2 to 3 counts, while 3 to 2 or 3 to 3 does not.
    if (Get().sessionBiggerGymChanged || previousGymType.Tier >= currentGymType.Tier) return;
    Get().pendingStoreReview = Get().sessionBiggerGymChanged = true;
}

void GameReviewRequest::PutOnPendingStoreReviewAfterFightResult(FightResult fightResult) {
    int& wins = Get().fightWinStrike;
    // Any result other than RedWinner breaks the streak. Ten wins and a loss give 0, while the
    // eleventh win in a row sets the flag and starts the count afresh, so the next request needs
    // eleven more.
    wins = fightResult == FightResult::RedWinner ? wins + 1 : 0;
    if (wins < WinsInARow) return;
    wins = 0;
    Get().pendingStoreReview = true;
}

bool GameReviewRequest::ShouldRequestReview() {
    return Get().pendingStoreReview && !playerRated.GetValue() && IsLongAgo();
}

void GameReviewRequest::QueueIfNeeded() {
    // The same function serves for starting and for resuming. Once the question has been asked,
    // the cooldown makes the second run merely release the overlay.
    if (ShouldRequestReview())
        OverlayHandler::QueueOverlay(OverlayType::StoreReviewPopup, &RequestReviewIfNeeded, {}, &RequestReviewIfNeeded);
}

void GameReviewRequest::RequestReviewIfNeeded() {
    // Checked again because time may have passed in the queue and the conditions may no longer
    // hold.
    if (!ShouldRequestReview()) return Finish();
    const TargetPlatform platform = Constant::Platform().currentPlatform;
    if (platform == TargetPlatform::iOS) {
        Get().pendingStoreReview = false; // this platform's store asks by itself
        return Finish();
    }
    // Stored before the platform test, so an unsupported platform also waits out the cooldown
    // instead of logging the warning each time. The pending flag stays set there.
    lastTimeShownPopup.SetValue(ServerDateTime::Now().FileTimeUtc());
    if (platform != TargetPlatform::Android) {
        Log::w("Request review not supported on platform: " + Enumeration::Name(platform));
        return Finish();
    }
    // Cleared before the dialogue opens, so one success leads to one request, whatever the player
    // answers.
    Get().pendingStoreReview = false;
    RequestAndroidReview();
}

}
