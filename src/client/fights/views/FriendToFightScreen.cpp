/*
 * Lists the player's friends to pick one for a friendly fight, and switches the privacy of the
 * player's own fighters. RefreshScreen asks for the friends, and the answer fills the list in
 * ShowFriends. A press on a row goes through FriendClicked to FriendlyFights. The privacy toggle
 * moves first and the user's data follows only once the request has settled.
 */
#include "client/fights/views/FriendToFightScreen.h"

#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/fights/FriendlyFights.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserSocials.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/SocialBundlesHelper.h"
#include "client/social/friends/Screens.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FriendToFightScreen, VekScreen) {
    FIELDS(friends, fightersArePrivate);
    HANDLERS(ToggleFightersPrivacy, ShowPrivacyPopup, GoToFriends);
}

void FriendToFightScreen::Init() {
    VekScreen::Init();
    // Set silently, because this is the stored setting and not a choice by the player that has to
    // be sent.
    fightersArePrivate->SetValueSilently(UserController::User()->FightersArePrivate);
    friends->OnPressed += {this, &FriendToFightScreen::FriendClicked};
}

void FriendToFightScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::friendlyFight);
    Ask(Operations::FriendsOp, {.UserId = UserController::CurrentOrLastUserID()},
        {.answered = {this, &FriendToFightScreen::ShowFriends},
         .failed = {this, &FriendToFightScreen::CloseAfterError},
         .failure = Failure::IsSilent,
         .during = PopupSystem::Instance().CoverWithLoading()});
}

void FriendToFightScreen::ShowFriends(const FriendsResponse& response) {
    friends->Show(FriendsAmong(response.List));
}

void FriendToFightScreen::FriendClicked(ui::ListRow& row) {
    // The exchange sets the latch and returns its old value, so the first press passes and further
    // ones are dropped until the callback below clears it.
    if (std::exchange(friendClickLatch, true)) return;
    const std::int64_t friendId = friends->EntryAt<FriendRelationDTO>(row.Index()).UserId;
    FriendlyFights::ChooseFighterOf(friendId, {this, [this] { friendClickLatch = false; }});
}

void FriendToFightScreen::ToggleFightersPrivacy() {
    const bool wanted = fightersArePrivate->Value();
    // The value is captured when the request is sent, so the user's data gets what was asked for
    // even if the toggle has moved since.
    const auto settled = [wanted] { UserController::User()->FightersArePrivate = wanted; };
    // A failure puts the toggle back to the opposite of the value sent, silently, so that this
    // doesn't count as another change.
    const auto failed = [this, wanted](std::int16_t) { fightersArePrivate->SetValueSilently(!wanted); };
    Ask(Operations::SetFightersToPrivateOp, {.IsPrivate = wanted},
        {.settled = {this, settled}, .failed = {this, failed}});
}

void FriendToFightScreen::ShowPrivacyPopup() {
    PopupSystem::Instance().ShowMessagePopup(Screens_Sparring_FriendlyFight::SetPrivateFightersDescription);
}

void FriendToFightScreen::GoToFriends() {
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Friends);
}

}
