/*
 * Lets a player look for teams, see what one requires, and join or leave it. The public handlers
 * start searches and actions; the private ones take the answers and the events of TeamsController,
 * and bring the details up to date. The grid's rows, teamsData and currentSelectedTeam have to
 * agree with each other.
 */
#pragma once

#include "client/player/TeamData.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class TeamBadge;
namespace ui {
class Button;
class Label;
class ListRow;
class ListView;
class Page;
class TextInput;
class Toggle;
}

// Teams that look for members. The selected one shows its details and requirements.
class JoinTeamScreen : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void RefreshScreen() override;

    void OnJoinButtonClicked();
    void OnCreateButtonClicked();
    void OnTeamDetails();
    void OnRefreshButtonClicked();
    void OnSearchInputChange();
    void GetSuggestedTeams();

    DESCRIBED(JoinTeamScreen)

private:
    using TeamPointer = std::shared_ptr<TeamData>;

    Routine SearchSoon();
    void Reload();
    void Load(ui::Page page);
    void UpdateTeamGrid(const std::vector<TeamPointer>& teams);
    void OnTeamSelected(ui::ListRow& row);
    void UpdateSelectedTeamInfo();
    void HandleLeft();
    void HandleAsked(const TeamPointer& team);
    void HandleRejected(std::int64_t team);
    void HandleMember(std::int64_t userId);

    // In the order of the grid's rows, whose index leads back to the team.
    std::vector<TeamPointer> teamsData;
    // Null when nothing is selected; otherwise the same object as in teamsData, so changes to one
    // show in both.
    TeamPointer currentSelectedTeam;
    // The delayed search after typing; stopping it drops a search that hasn't begun.
    RoutineHandle search;

    Ref<ui::TextInput> searchName;
    Ref<ui::Toggle> requirementsMetCheckbox;
    Ref<ui::Toggle> showOnlyPublicCheckbox;
    Ref<ui::ListView> teamsGrid;
    Ref<ui::Label> noTeamsCreatedIndicator;
    Ref<SceneObject> selectATeamLabel;
    Ref<SceneObject> selectedTeamInfoSection;
    Ref<TeamBadge> selectedTeamBadge;
    Ref<ui::Label> selectedTeamName;
    Ref<ui::Label> selectedTeamDescription;
    Ref<ui::Label> selectedTeamState;
    Ref<ui::Label> selectedTeamMinGymLvl;
    Ref<ui::Label> selectedTeamMinManagerPoints;
    Ref<ui::Button> joinTeamButton;
    Ref<ui::Button> createTeamButton;
    Ref<ui::Button> refreshTeams;
};

}
