/*
 * Fills the panel with the player's profile: avatar, names, team tag, server, gym picture and the
 * gym's output. Refresh rebuilds all of it from the current user and gym, and runs again after
 * user updates and once missing team data has arrived. The buttons hand over to other popups or
 * services and change no player data themselves.
 */
#include "client/hub/views/MemberInfo.h"

#include "base/core/Numbers.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/gym/Gym.h"
#include "client/gym/GymStashController.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/StashPopups.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserQuests.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/settings/NameKind.h"
#include "client/social/profiles/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/startup/DeepLinkShare.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamTag.h"
#include "shared/rules/NameGuru.h"
#include "texts/Common.h"
#include "texts/Gym.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MemberInfo, PopupPanel) {
    FIELDS(managerAvatar, managerNameLabel, gymNameLabel, userIDLabel, serverName, gymSprite, prestigeGeneration,
           stashGenerationPowerLabel, changeNameContainer, managerNameCost, gymNameCost);
    HANDLERS(OnChangeAvatar, OnManagerNameChange, OnGymNameChange, OnGymStash, OnShareGymLink);
}

namespace {

// Unlocked by a quest of the manager's journey.
bool MayChangeName() {
    // One completed quest with this action is enough; without any story quests the result is
    // false.
    return std::ranges::any_of(UserController::UserQuests().GetQuests(QuestType::Story), [](const auto& quest) {
        return quest->ActionCode() == QuestAction::ChangeName && quest->IsCompleted();
    });
}

}

void MemberInfo::Created() {
    UserController::OnUserUpdated() += {this, [this](UserData&) {
                                            // User updates also arrive while the panel is closed,
                                            // when there is nothing to redraw.
                                            if (IsActive()) Refresh();
                                        }};
}

void MemberInfo::Refresh() {
    // Needs a logged-in user with gym data and a current gym, because the code below dereferences
    // all three.
    const UserInfo& user = *UserController::User();
    managerAvatar->SetTexture(user.SelectedAvatarID());
    // Players choose this name, so markup in it has to appear as plain text.
    managerNameLabel->SetText(ui::Markup::Escape(user.ManagerName));
    const auto& team = UserController::UserTeam().UserTeamData();
    team ? gymNameLabel->Init(user.GymName, team->TeamId(), team->Tag()) : gymNameLabel->Init(user.GymName);
    // The team's data is loaded later than the membership.
    if (!team && UserController::UserTeam().IsOnTeam())
        TeamsController::Instance().LoadUserTeamData({this, [this](bool isLoaded) {
                                                          // The answer may come after the panel was closed. A
                                                          // failed load must not refresh, because Refresh
                                                          // would find the team still missing and start the
                                                          // next load at once.
                                                          if (isLoaded && IsActive()) Refresh();
                                                      }});
    userIDLabel->SetText(Screens_GymInfo::UserID(user.Id));
    serverName->SetText(Game_Common::ServerName(UserController::CurrentOrLastUserWorld()));
    gymSprite->SetSpriteName("GymPreRenders_" + std::to_string(UserController::UserGymData()->CurrentGymId));
    changeNameContainer->SetActive(MayChangeName());
    // Both names cost the same. The check against the player's currencies comes after Init because
    // it concerns the amount set there.
    for (SingleCurrencyDisplay* const cost : {managerNameCost.Get(), gymNameCost.Get()}) {
        cost->Init(NameGuru::NameChangeCost());
        cost->ValidateAmountAgainstUserCurrencies();
    }

    double prestige = 0;
    // Counts only items that stand in the gym and have a table row; stored ones add nothing.
    for (const auto& [id, item] : Gym::Current()->Items())
        if (const auto row = item->ItemGRSI(); row && item->IsOnGym()) prestige += ItemGSIExt::GetPrestigePerHour(*row);
    using Formatter = GlobalizationServiceFormatter;
    // Rounds the sum once, not each item: three items with 0.4 each make 1.2 and show 1, where
    // rounding them singly would give 0. Halves go to the even neighbour, so 2.5 shows 2 and 3.5
    // shows 4.
    prestigeGeneration->SetText(Formatter::NumberToString(Numbers::RoundHalfToEven(prestige)));
    stashGenerationPowerLabel->SetText(
        Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(GymStashController::GetTotalGenerationPower()),
                                     Formatter::NumberToString(GymStashController::GetMaximumGenerationPower())));
}

void MemberInfo::OnChangeAvatar() {
    // The avatar popup receives Refresh as its callback, so the panel can pick up a new choice.
    PopupSystem::Instance().Show(Popups::AvatarSelection, {this, &MemberInfo::Refresh});
}

void MemberInfo::OnManagerNameChange() {
    // Nothing is redrawn here; a new name appears through the handler for user updates set in
    // Created.
    Names::OfferChange(NameKind::Manager);
}

void MemberInfo::OnGymNameChange() {
    Names::OfferChange(NameKind::Gym);
}

void MemberInfo::OnGymStash() {
    // This panel closes first, so the stash does not open on top of it.
    Hide();
    PopupSystem::Instance().Show(Popups::GymStashPopup, true);
}

void MemberInfo::OnShareGymLink() {
    DeepLinkShare::ShareGym(UserController::User()->Id);
}

}
