/*
 * Shows a manager's profile in a popup with buttons to befriend, message, unblock, visit, share
 * and report. Refresh hides the content, sets the buttons from what the game already knows and
 * requests the profile; InitFromDTO fills the content when the response arrives.
 * UpdateButtonsState depends on friends and ignored users, so it runs again when either of them
 * changes. Subject gives the manager's ID to all of these steps.
 */
#include "client/social/profiles/views/ManagerProfile.h"

#include "base/core/Process.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Service.h"
#include "client/gym/GymHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/ICRMService.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/screens/PopupSystem.h"
#include "client/social/chat/IChatService.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/profiles/ManagerController.h"
#include "client/startup/DeepLinkShare.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/TeamTag.h"
#include "shared/messages/Friends.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ManagerProfile, PopupPanel) {
    FIELDS(content, managerAvatarDisplay, tvtChampionFrame, managerNameLabel, gymNameLabel, serverName, flag, gymType,
           currentRankLabel, cashLabel, prestigeLabel, fightersLabel, vipBadge, addFriendButton, messageButton,
           unblockButton, visitButton, shareButton, reportButton);
    HANDLERS(AddFriend, MessagePressed, OnUnblock, VisitPressed, OnShareDeepLink, OnReport);
}

// The manager whom a report is about.
struct ShownManager {
    // 0 until a profile has been opened.
    std::int64_t id = 0;
};
// Reads the ID at the time of the call, so it gives the manager shown last, even if the popup has
// closed since.
FILL_HOOK(LastShownManager, [] { return Session::Get<ShownManager>().id; });

void ManagerProfile::Refresh() {
    // Set before the request, so the ID is right even if the profile never arrives.
    Session::Get<ShownManager>().id = Subject();
    // Keeps the previous manager's data out of sight until the response arrives.
    content->SetActive(false);
    // Removing the handler before adding it keeps one subscription per event, however often the
    // popup is refreshed.
    for (Event<>* const changed :
         {&FriendsController::Instance().OnFriendsChanged, &Service::Get<IChatService>().IgnoredUsersUpdated}) {
        *changed -= {this, &ManagerProfile::UpdateButtonsState};
        *changed += {this, &ManagerProfile::UpdateButtonsState};
    }
    UpdateButtonsState();
    // Without a profile there is nothing to show, so a failure closes the popup.
    ManagerController::GetManagerProfileInfo(Subject(), {this, &ManagerProfile::InitFromDTO},
                                             {this, [this] { Hide(); }});
}

void ManagerProfile::InitFromDTO(const ManagerProfileInfoDTO& dto) {
    using Formatter = GlobalizationServiceFormatter;
    // A response whose UserId is 0 can't be compared and is accepted.
    if (dto.UserId != 0 && dto.UserId != Subject()) return; // a late response for the previous manager
    content->SetActive(true);
    // The capital comes before the escaping, so that it applies to the name itself and not to an
    // escape sequence.
    managerNameLabel->SetText(ui::Markup::Escape(Util::UppercaseFirst(dto.ManagerName)));
    gymNameLabel->Init(Util::UppercaseFirst(dto.GymName), dto.TeamId, dto.TeamTag);
    const bool isChampion = std::ranges::count(dto.BadgeIds, Badges::TvtChampion) > 0;
    gymNameLabel->SetChampionTag(isChampion);
    tvtChampionFrame->SetActive(isChampion);
    serverName->SetText(Game_Common::ServerName(dto.WorldName));
    flag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(dto.Nationality)));
    gymType->SetSpriteName("GymPreRenders_" + std::to_string(dto.GymType));
    // A negative number is shown as 0: -5 becomes 0, while 12 stays 12.
    currentRankLabel->SetText(Formatter::NumberToString(std::max(dto.Trophies, 0)));
    cashLabel->SetText(Formatter::NumberToString(dto.Cash));
    prestigeLabel->SetText(Formatter::NumberToString(dto.Prestige));
    fightersLabel->SetText(Formatter::NumberToString(dto.Fighters));
    managerAvatarDisplay->SetTexture(dto.SelectedAvatarId, false);
    vipBadge->Init(dto.VipBadgeId);
}

void ManagerProfile::UpdateButtonsState() {
    using enum FriendStatusType;
    const bool isSelf = Subject() == UserController::CurrentOrLastUserID();
    // Either service may be absent. Without chat nobody counts as ignored, and without the desk
    // the report button is hidden.
    const auto* const chat = Service::TryGet<IChatService>();
    const auto* const desk = Service::TryGet<ICRMService>();
    const bool isIgnored = chat && chat->IsUserIgnored(Subject());
    const auto relations = UserController::UserSocials().FriendsRelations();
    // A pending request in either direction counts like a friendship, so no second one can be
    // sent.
    const bool isRelated = std::ranges::any_of(relations, [&](const auto& relation) {
        return relation->UserId == Subject() &&
               (relation->Status == RequestFrom || relation->Status == RequestTo || relation->Status == Accepted);
    });
    addFriendButton->Object().SetActive(!isSelf);
    // For friends, pending requests and ignored managers the button stays visible but can't be
    // pressed.
    addFriendButton->SetInteractable(!isRelated && !isIgnored);
    // For another manager exactly one of the message and unblock buttons is visible.
    messageButton->SetActive(!isSelf && !isIgnored);
    unblockButton->SetActive(!isSelf && isIgnored);
    shareButton->SetActive(!isSelf);
    reportButton->SetActive(desk && desk->isActivated());
}

void ManagerProfile::AddFriend() {
    const auto done = [this](bool succeeded) {
        if (!succeeded) return;
        // Doesn't wait for OnFriendsChanged, so the player can't send the request again in
        // between.
        addFriendButton->SetInteractable(false);
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::friends_requestSent);
    };
    FriendsController::Instance().RequestFriend(Subject(), Completion<bool>({this, done}, false));
}

void ManagerProfile::MessagePressed() {
    // The buttons are worked out again because the player may have ignored the manager in the
    // chat.
    PopupSystem::Instance().Show(Popups::DirectMessagingPopup, Subject(), {this, &ManagerProfile::UpdateButtonsState});
}

void ManagerProfile::OnUnblock() {
    // After a successful removal the message button takes the place of the unblock button.
    Service::Get<IChatService>().RemoveIgnoredUser(Subject(), {this, &ManagerProfile::UpdateButtonsState});
}

// The popup closes when the other gym opens; it stays if the gym can't be visited.
void ManagerProfile::VisitPressed() {
    VisitGym(Subject());
}

void ManagerProfile::OnShareDeepLink() {
    DeepLinkShare::ShareFriend(Subject());
}

void ManagerProfile::OnReport() {
    // Needs the service to exist; the button is visible only if UpdateButtonsState found it
    // activated.
    Service::Get<ICRMService>().OpenHelpCenter(UserReportType::Member, {});
}

}
