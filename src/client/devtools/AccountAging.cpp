/*
 * Makes the account older by asking the server to move its creation time back. Both methods
 * calculate the new time from the current user's Created value and go on when the response
 * arrives: LetADayPass shows a popup that leads to a reload, while Proceed syncs the game's time
 * and passes `done` along.
 */
#include "client/devtools/AccountAging.h"

#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/GameManager.h"
#include "client/startup/LoadingManager.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"

namespace tolvex {

void AccountAging::LetADayPass() {
    // Ten seconds less than the 86,400 of a full day.
    constexpr std::int32_t almostADay = 86390;
    PopupSystem& popups = PopupSystem::Instance();
    const auto restart = [&popups](const AdminAccountResponse&) {
        popups.ShowMessagePopup("Aging successful. Game will now restart.",
                                {&LoadingManager::Instance(), &LoadingManager::SplashReloadGame});
    };
    Ask(Operations::AdminAccountOp,
        {.UserCreatedAt = UserController::User()->Created - almostADay, .ForceNewDayForUser = true},
        {.answered = {&popups, restart}});
}

void AccountAging::Proceed(TimeSpan time, const Delegate<>& done) {
    GameManager& game = GameManager::Instance();
    const auto passed = [&game, done](const AdminAccountResponse&) { game.SyncTime(done, {}); };
    // The cast drops fractions of a second; 1.5 hours moves the creation time back by 5400.
    Ask(Operations::AdminAccountOp,
        {.UserCreatedAt = UserController::User()->Created - static_cast<std::int32_t>(time.TotalSeconds())},
        {.answered = {&game, passed}});
}

}
