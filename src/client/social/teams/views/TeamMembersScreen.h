#pragma once

#include "client/player/TeamData.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class AvatarDisplay;
class OnlineStatusDisplay;
class SingleCurrencyDisplay;
class TeamBadge;
namespace ui {
class Button;
class Label;
class ListRow;
class ListView;
}

// A team's members, or its applicants.
struct TeamList {
    std::shared_ptr<TeamData> team;
    bool areApplicants = false;
    std::int64_t chosen = 0;
};

// All members of a team. Members with the right to do so accept applicants, remove members and promote them.
class TeamMembersScreen : public ScreenOf<TeamList> {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnRemoveMember(); // demotes a veteran, removes a member
    void OnChangeMembershipLevel();
    void OnAcceptMemberRequest() { RespondToPendingRequest(true); }
    void OnDeclineMemberRequest() { RespondToPendingRequest(false); }
    void OnShowMemberProfile();

    DESCRIBED(TeamMembersScreen)

private:
    void RefreshUIFromUpdatedTeamData(const TeamData&, TeamDataUpdateType) { ShowList(); }
    void ShowList();
    void MemberClicked(ui::ListRow& row);
    void ShowMember();
    void RespondToPendingRequest(bool accept);

    std::int64_t selectedMemberID = 0;

    Ref<ui::ListView> membersGrid;
    Ref<SceneObject> noContentLabel;
    Ref<TeamBadge> teamBadge;
    Ref<SceneObject> memberSection;
    Ref<AvatarDisplay> avatar;
    Ref<ui::Label> managerNameLabel;
    Ref<ui::Label> gymNameLabel;
    Ref<ui::Label> levelLabel;
    Ref<OnlineStatusDisplay> onlineStatus;
    Ref<SingleCurrencyDisplay> points;
    Ref<SceneObject> officerButtons;
    Ref<SceneObject> applicantButtons;
    Ref<ui::Button> promote;
    Ref<ui::Button> remove;
};

}
