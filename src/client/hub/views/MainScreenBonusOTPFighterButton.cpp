/*
 * Shows a button with a countdown while the bonus fighter can still be earned, and without one as
 * soon as the fighter can be claimed. User updates and changes of the claim state both end in
 * Refresh, which works everything out again from the current user, so the component keeps no state
 * of its own. A click only opens the popup.
 */
#include "client/hub/views/MainScreenBonusOTPFighterButton.h"

#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/recruiting/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

namespace tolvex {

DESCRIBE(MainScreenBonusOTPFighterButton, Component) {
    HANDLERS(OnClick);
}

void MainScreenBonusOTPFighterButton::Created() {
    UserController::OnUserUpdated() += {this, &MainScreenBonusOTPFighterButton::HandleUser};
    if (UserController::HasUserData()) HandleUser(UserController::CurrentUserData());
}

void MainScreenBonusOTPFighterButton::HandleUser(UserData& user) {
    const Delegate<> claimChanged(this, &MainScreenBonusOTPFighterButton::Refresh);
    // User updates can bring the same object again. Removing the delegate before adding it keeps a
    // single subscription, so one change causes one Refresh.
    user.UserBonuses.OnBonusFighterClaimStateChanged -= claimChanged;
    user.UserBonuses.OnBonusFighterClaimStateChanged += claimChanged;
    Refresh();
}

void MainScreenBonusOTPFighterButton::Refresh() {
    const UserData& user = UserController::CurrentUserData();
    const auto begin = user.User.OnboardCompletionTime;
    const auto claim = user.UserBonuses.BonusFighterClaimState();
    const float seconds = ConfigHelper::Get(ConfigTypes::otp_bonus_fighter_validity_time);
    // Without a completion time this sum means nothing; it only gives the expression a value, and
    // both conditions below check begin first.
    const DateTime end = begin.value_or(DateTime()) + TimeSpan::FromSeconds(seconds);
    const bool isOffered =
        begin && claim == BonusFighterClaimState::Unclaimable && !ServerDateTime::TimeHasExpired(end);
    Object().SetActive(isOffered || (begin && claim == BonusFighterClaimState::Claimable));
    auto* timer = GetComponent<RealtimeTimer>();
    // Players who have earned the fighter can claim them at any time.
    if (!isOffered) return timer->ClearAndHide();
    // The timer gets Refresh as its callback, because the passing of time changes no user data and
    // so raises no event that would hide the button.
    timer->StartupNewCountdown(end, ScriptLocalization::Screens_Popup_BonusFighter::OfferExpiresIn,
                               {{0, {this, &MainScreenBonusOTPFighterButton::Refresh}}});
}

void MainScreenBonusOTPFighterButton::OnClick() {
    PopupSystem::Instance().Show(Popups::BonusFighterPopup);
}

}
