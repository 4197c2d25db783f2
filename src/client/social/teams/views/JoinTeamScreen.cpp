/*
 * Lets the player search for teams, look at one, and join or leave it. A search goes from Reload
 * through the grid, which calls Load, to TeamsController, whose answer arrives in UpdateTeamGrid.
 * That method stores the teams, settles which one is selected and refreshes the details. Answers
 * to a request are written into the listed teams, so the details change without a new search. Once
 * the player becomes a member, the screen gives way to the team's page.
 */
#include "client/social/teams/views/JoinTeamScreen.h"

#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/TeamBadge.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using Level = TeamMembershipLevel;

DESCRIBE(JoinTeamScreen, VekScreen) {
    FIELDS(searchName, requirementsMetCheckbox, showOnlyPublicCheckbox, teamsGrid, noTeamsCreatedIndicator,
           selectATeamLabel, selectedTeamInfoSection, selectedTeamBadge, selectedTeamName, selectedTeamDescription,
           selectedTeamState, selectedTeamMinGymLvl, selectedTeamMinManagerPoints, joinTeamButton, createTeamButton,
           refreshTeams);
    HANDLERS(OnJoinButtonClicked, OnCreateButtonClicked, OnTeamDetails, OnRefreshButtonClicked, OnSearchInputChange,
             GetSuggestedTeams);
}

const std::vector<QuestAction>& JoinTeamScreen::ActionsToTriggerChapterQuestBanner() const {
    static const std::vector<QuestAction> actions{QuestAction::JoinOrCreateTeam};
    return actions;
}

void JoinTeamScreen::Init() {
    VekScreen::Init();
    searchName->characterLimit = ConfigHelper::GetInt(ConfigTypes::maxTeamName);
    // Set silently, so that no search starts here; RefreshScreen loads the first list.
    requirementsMetCheckbox->SetValueSilently(true);
    teamsGrid->OnPressed += {this, &JoinTeamScreen::OnTeamSelected};
    TeamsController::Instance().OnMemberJoined += {this, &JoinTeamScreen::HandleMember};
    TeamsController::Instance().OnRejected += {this, &JoinTeamScreen::HandleRejected};
}

void JoinTeamScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::JoinTeam);
    Reload();
}

// Search

void JoinTeamScreen::GetSuggestedTeams() {
    // Choosing 0 forgets the selected team, so UpdateTeamGrid takes the first of the new results.
    teamsGrid->Clear();
    teamsGrid->Choose(0);
    Reload();
}

// Keeps the list's position and the selected team, whose page the player may have opened.
void JoinTeamScreen::Reload() {
    // A search still waiting in SearchSoon would only repeat this one.
    search.Stop();
    createTeamButton->SetInteractable(!UserController::UserTeam().IsOnTeam());
    noTeamsCreatedIndicator->Object().SetActive(false);
    teamsGrid->Show({this, &JoinTeamScreen::Load});
}

// The search results replace the loading page.
void JoinTeamScreen::Load(ui::Page page) {
    // The filters are read now, not when the player typed. Only the last search calls back, so a
    // slow older answer can't replace a newer one.
    TeamsController::Instance().GetTeamsData({.name = std::string(Text::Trim(searchName->Value())),
                                              .meetRequirement = requirementsMetCheckbox->Value(),
                                              .onlyOpen = showOnlyPublicCheckbox->Value()},
                                             {this, [this, page](const auto& teams) { UpdateTeamGrid(teams); }});
}

void JoinTeamScreen::OnRefreshButtonClicked() {
    // Moves on to further suggestions, so it has to come before the search.
    TeamsController::UpdateNextTeamsDataSkipValue();
    GetSuggestedTeams();
}

// Searches when the player has stopped typing.
void JoinTeamScreen::OnSearchInputChange() {
    // Refreshing pages through suggestions, which exist only for an empty name.
    refreshTeams->SetInteractable(searchName->Value().empty());
    // Restarts the wait: typing "fox" with short pauses leads to one search, two seconds after the
    // x.
    search.Stop();
    search = StartRoutine(SearchSoon());
}

Routine JoinTeamScreen::SearchSoon() {
    co_await Seconds(2);
    GetSuggestedTeams();
}

void JoinTeamScreen::UpdateTeamGrid(const std::vector<TeamPointer>& teams) {
    teamsData = teams;
    const std::int64_t chosen = teamsGrid->Chosen();
    // With teams 3 and 9, a chosen 0 selects 3, a chosen 9 selects 9, and a chosen 7 selects none.
    // An empty result selects none either, since begin equals end.
    const auto found = chosen ? std::ranges::find(teams, chosen, &TeamData::TeamId) : teams.begin();
    currentSelectedTeam = found != teams.end() ? *found : nullptr; // never another one than the player has chosen
    noTeamsCreatedIndicator->Object().SetActive(teams.empty());
    // A reason why the player can't use teams yet takes the place of the usual text for an empty
    // list.
    const std::string reason = TeamsController::ReasonToWait();
    noTeamsCreatedIndicator->SetText(reason.empty() ? std::string(Screens_JoinTeam::NoTeams) : reason);
    teamsGrid->Show(teamsData);
    UpdateSelectedTeamInfo();
}

// Selected team

void JoinTeamScreen::OnTeamSelected(ui::ListRow& row) {
    // Row indexes match teamsData because UpdateTeamGrid gives the list this very vector.
    currentSelectedTeam = teamsData.at(static_cast<std::size_t>(row.Index()));
    UpdateSelectedTeamInfo();
}

// Shows whatever currentSelectedTeam holds, so callers set or update the team first. Without one,
// the hint to select a team appears only if the list has entries.
void JoinTeamScreen::UpdateSelectedTeamInfo() {
    const TeamPointer& team = currentSelectedTeam;
    selectedTeamInfoSection->SetActive(team != nullptr);
    selectATeamLabel->SetActive(!team && !teamsData.empty());
    if (!team) return;
    // The grid remembers this ID, so that after a Reload the same team can be found in the new
    // results.
    teamsGrid->Choose(team->TeamId());
    const TeamDTO& record = *team->WrappedDTO();
    // Meeting a requirement exactly is enough: tier 5 passes where 5 is needed, tier 4 turns red.
    const auto ink = [](bool isEnough) { return ui::Ink::Named(isEnough ? "text" : "bad"); };
    selectedTeamBadge->Init(*team);
    selectedTeamName->SetText(ui::Markup::Escape(team->Name()));
    selectedTeamName->SetColor(team->GetTeamColorWithBrightnessLimit(0.85F));
    selectedTeamDescription->SetText(ui::Markup::Escape(record.Description));
    selectedTeamState->SetText(
        Screens_JoinTeam::TeamState(team->IsPrivate() ? Screens_JoinTeam::PrivateTeam : Screens_JoinTeam::OpenTeam));
    selectedTeamMinGymLvl->SetText(GlobalizationServiceFormatter::NumberToString(record.MinimumGymTier));
    selectedTeamMinGymLvl->SetColor(ink(UserController::UserGymData()->HighestGymTier() >= record.MinimumGymTier));
    selectedTeamMinManagerPoints->SetText(GlobalizationServiceFormatter::NumberToString(record.MinManagerPoints));
    selectedTeamMinManagerPoints->SetColor(
        ink(UserController::UserEconomy().Points().Count >= record.MinManagerPoints));

    const auto level = team->GetMembershipLevel(UserController::CurrentOrLastUserID());
    const bool isMember = level != Level::None && level != Level::Pending;
    joinTeamButton->SetInteractable(!team->TeamIsFull());
    // The first match wins: a full team shows Closed even to an applicant, and Pending comes
    // before Apply.
    SetButtonText(*joinTeamButton, team->TeamIsFull()        ? Screens_JoinTeam::Closed
                                   : isMember                ? Screens_JoinTeam::Leave
                                   : level == Level::Pending ? Screens_JoinTeam::Pending
                                   : team->IsPrivate()       ? Screens_TeamInfo::Apply
                                                             : Screens_JoinTeam::Join);
}

// Needs a selected team; UpdateSelectedTeamInfo hides the details while there is none. The same
// button leaves the player's own team, and otherwise joins after GetErrorOnJoin has found no
// obstacle.
void JoinTeamScreen::OnJoinButtonClicked() {
    auto& teams = TeamsController::Instance();
    if (UserController::UserTeam().IsUserTeam(currentSelectedTeam->TeamId()))
        return teams.LeaveTeam({this, &JoinTeamScreen::HandleLeft});
    const std::string error = TeamsController::GetErrorOnJoin(*currentSelectedTeam);
    if (!error.empty()) return PopupSystem::Instance().ShowMessagePopup(error);
    teams.JoinTeam(currentSelectedTeam->TeamId(), {this, &JoinTeamScreen::HandleAsked});
}

// The back button must not return to the player's former team.
void JoinTeamScreen::HandleLeft() {
    ScreensManager::Instance().RemoveScreenFromStack(Screens::Teams_TeamInfoScreen);
    // A fresh search also lets Reload enable the create button again, as the player has no team
    // now.
    GetSuggestedTeams();
}

// Updates the listed object in place. currentSelectedTeam points into the same list, so the button
// can turn to Pending without a new search.
void JoinTeamScreen::HandleAsked(const TeamPointer& team) {
    for (const TeamPointer& shown : teamsData)
        if (shown->TeamId() == team->TeamId()) shown->Update(*team);
    UpdateSelectedTeamInfo();
}

// Ends the Pending state in the listed team, so the button no longer shows it. A team that isn't
// listed changes nothing.
void JoinTeamScreen::HandleRejected(std::int64_t team) {
    for (const TeamPointer& shown : teamsData)
        if (shown->TeamId() == team) shown->RemoveMember(UserController::CurrentOrLastUserID());
    UpdateSelectedTeamInfo();
}

// The player is on a team now: at once, or after its leaders have decided.
void JoinTeamScreen::HandleMember(std::int64_t userId) {
    // The event also reports other members of the team, and this screen may not be the one in
    // front.
    if (userId != UserController::CurrentOrLastUserID() ||
        !ScreensManager::Instance().CurrentScreenTypeIs(ScreenType()))
        return;
    ScreensManager::Instance().CloseCurrentBundleScreens();
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, UserController::UserTeam().TeamID());
}

void JoinTeamScreen::OnCreateButtonClicked() {
    const std::string reason = TeamsController::ReasonToWait();
    if (!reason.empty()) return PopupSystem::Instance().ShowMessagePopup(reason);
    ScreensManager::Instance().Open(Screens::Teams_CreateTeamScreen);
}

void JoinTeamScreen::OnTeamDetails() {
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, currentSelectedTeam->TeamId());
}

}
