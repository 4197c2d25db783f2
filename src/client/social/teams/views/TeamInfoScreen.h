/*
 * Keeps the state of the team screen between events: the team on show, the player's level in it,
 * and whether an invitation was interrupted. ShowTeam is the one place that sets teamData, and
 * each redraw derives membershipLevel from it. The public handlers use teamData without a test, so
 * they count on being reachable only after the first team has been shown.
 */
#pragma once

#include "client/player/TeamData.h"
#include "client/screens/views/VekScreen.h"

#include <optional>

namespace tolvex {

class FighterFigure;
class RealtimeTimer;
class TeamBadge;
struct FriendsFightersResponse;
namespace ui {
class Button;
class Label;
class ListView;
class ListRow;
class Sprite;
}

// A team's main screen: some of its fighters under its banner, its members, and the player's actions. Without a subject
// it shows the player's own team.
class TeamInfoScreen : public ScreenOf<std::optional<std::int64_t>> {
public:
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void OnTeamChat();
    void OnMembers() { OpenMembers(false); }
    void OnApplications() { OpenMembers(true); }
    void OnSearchTeams();
    void OnLeaveTeam();
    void OnChangeTeamInfo();
    void OnJoinOrApply();
    void OnShareTeamLink();
    void OnInviteFriends();
    void OnTeamVsTeam();
    void ToggleMore();

    DESCRIBED(TeamInfoScreen)

private:
    void Load();
    // Decides by the error code and by whether a team is already shown if the screen closes.
    void HandleMissing(std::int16_t errorCode);
    void ShowTeam(const std::shared_ptr<TeamData>& team);
    // Matches the signature of the team's update event. Both arguments are ignored, because every
    // kind of update redraws the whole screen from teamData.
    void RefreshUIFromUpdatedTeamData(const TeamData&, TeamDataUpdateType) { FillScreenData(); }
    void FillScreenData();
    void ToggleStateBasedElements();
    // An empty value means that no cooldown is running.
    void SetupRecruitTimerFromDTO(std::optional<std::int32_t> endsIn);
    void SetupAccolades();
    void LoadFighters();
    void ShowFighters(const FriendsFightersResponse& response);
    void OpenMembers(bool applications);
    void OpenMember(ui::ListRow& row);

    // Null until the first ShowTeam. The object is shared with the screens opened from here, and
    // this screen holds subscriptions on it, so it is replaced only through ShowTeam.
    std::shared_ptr<TeamData> teamData;
    // The player's level at the last redraw, not a live value.
    TeamMembershipLevel membershipLevel = TeamMembershipLevel::None;
    bool isInviting = false; // the player went from the invitation popup to the friends screen

    Ref<SceneObject> home; // everything, hidden until the team is loaded
    // The number of figures in the scene limits how many fighters are shown, whatever the response
    // holds.
    std::vector<Ref<FighterFigure>> figures;
    Ref<ui::Sprite> banner;
    Ref<ui::Sprite> streak;
    Ref<TeamBadge> backgroundBadge;
    Ref<TeamBadge> teamBadge;
    Ref<ui::Label> teamNameLabel;
    Ref<ui::Label> tagLabel;
    Ref<ui::Sprite> teamFlag;
    Ref<ui::Label> statusLabel;
    Ref<SceneObject> reigningTVTChampionsIndicator;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> memberAmountLabel;
    Ref<ui::Label> onlineLabel;
    Ref<SceneObject> teamIsFullLabel;
    Ref<ui::ListView> accoladeGrid;
    Ref<ui::ListView> members;
    Ref<ui::Label> minGymTierLabel;
    Ref<ui::Label> minManagerScoreLabel;
    Ref<SceneObject> memberButtonsSection;
    Ref<SceneObject> nonMemberButtonsSection;
    Ref<SceneObject> leaderButtonsSection;
    Ref<ui::Label> leaderOptionsTitle;
    Ref<ui::Button> joinButton;
    Ref<ui::Button> applicationsButton;
    Ref<SceneObject> applicationsRedDot;
    // Shown to the leader only, although its section is visible to veterans too.
    Ref<SceneObject> changeTeamDetailsButton;
    Ref<ui::Button> inviteButton;
    Ref<ui::Button> recruitButton;
    Ref<RealtimeTimer> recruitCoolDownTimer;
    Ref<SceneObject> moreMenu;
};

}
