/*
 * Shows the daily gift button while the calendar has an entry for today, and its marker while a
 * gift can be claimed. User updates, reward updates and a timer all lead to Refresh, which reads
 * the current bonuses again.
 */
#include "client/hub/views/MainScreenDailyWebRewardButton.h"

#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "shared/data/Storage.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MainScreenDailyWebRewardButton, Component) {
    FIELDS(hasReward);
}

void MainScreenDailyWebRewardButton::Created() {
    UserController::OnUserUpdated() += {this, &MainScreenDailyWebRewardButton::HandleUser};
    // Stays hidden until there is both a user and loaded storage; if either is missing here, the
    // next user update does the first Refresh.
    Object().SetActive(false);
    if (UserController::HasUserData() && Storage::IsLoaded()) HandleUser(UserController::CurrentUserData());
}

void MainScreenDailyWebRewardButton::HandleUser(UserData& user) {
    const Delegate<> updated(this, &MainScreenDailyWebRewardButton::Refresh);
    user.UserBonuses.OnDailyWebRewardsUpdated -= updated;
    user.UserBonuses.OnDailyWebRewardsUpdated += updated;
    Refresh();
}

void MainScreenDailyWebRewardButton::Refresh() {
    const UserBonuses& bonuses = UserController::UserBonuses();
    const auto calendar = bonuses.DailyWebRewards();
    Object().SetActive(std::ranges::any_of(calendar, &DailyWebRewardData::Today));
    hasReward->SetActive(bonuses.AnyClaimableWebDailyReward());
    // Each Refresh sets the timer for the following one, a second after the given time so that it
    // falls clearly past the change.
    if (const auto next = bonuses.NextDailyWebReward())
        dayResetTimer.Start(*next + TimeSpan::FromSeconds(1), {this, &MainScreenDailyWebRewardButton::Refresh});
}

}
