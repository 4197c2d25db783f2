#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/messages/ManagerProfile.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class VIPLevelBadge;
namespace ui {
class Button;
class Label;
class Sprite;
}

// A manager's public profile, with buttons to visit the gym, write a message and send a friend request.
class ManagerProfile : public PopupOf<std::int64_t> {
public:
    void Refresh() override;

    void AddFriend();
    void MessagePressed();
    void OnUnblock();
    void VisitPressed();
    void OnShareDeepLink();
    void OnReport();

    DESCRIBED(ManagerProfile)

private:
    void InitFromDTO(const ManagerProfileInfoDTO& dto);
    void UpdateButtonsState();

    Ref<SceneObject> content, shareButton, messageButton, unblockButton, visitButton, reportButton;
    Ref<ui::Label> managerNameLabel, serverName, currentRankLabel, cashLabel, prestigeLabel, fightersLabel;
    Ref<NameWithTeamTag> gymNameLabel;
    Ref<ui::Sprite> flag, gymType;
    Ref<VIPLevelBadge> vipBadge;
    Ref<ui::Button> addFriendButton;
    Ref<AvatarDisplay> managerAvatarDisplay;
    Ref<SceneObject> tvtChampionFrame; // for members of the season's champion team
};

}
