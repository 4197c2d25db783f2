/*
 * Shows a ranking of teams that the player narrows with two menus, one for the category and one
 * for all teams or the own surroundings. RefreshScreen first asks for the own ranks, and
 * HandleRanks keeps them before ShowList starts the list, because Load needs them to find where
 * the own team's part begins. The list then calls Load for its pages, and ShowFirst when its
 * content changes. The menus' choices are kept in isAboutOwnTeam and comparisonOptionUsed, which
 * the later steps read.
 */
#include "client/social/teams/views/TopTeamsHighScoreScreen.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/highscores/Highscores.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/views/TeamRows.h"
#include "client/widgets/TeamBadge.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;
using enum HighscoreType;

DESCRIBE(TopTeamsHighScoreScreen, VekScreen) {
    FIELDS(filterDropdown, comparisonTypeDropdown, rows, notInATeamLabel, leader, leaderBadge, leaderName);
}

namespace {

constexpr auto allTeams = "0";
constexpr auto ownTeam = "1";

// The ID is the category's number as text, which ComparisonChosen turns back into a HighscoreType.
ui::DropDownItemData Item(HighscoreType type, const std::string& text) {
    return {std::to_string(static_cast<int>(type)), text, TeamInfoAccolade::SpriteOf(type)};
}

}

void TopTeamsHighScoreScreen::Init() {
    VekScreen::Init();
    rows->OnPressed += {this, &TopTeamsHighScoreScreen::OnTeamTapped};
    rows->OnChanged += {this, &TopTeamsHighScoreScreen::ShowFirst};
    rows->Object().SetActive(false); // hidden until the list is loaded: it may be empty
    std::vector<ui::DropDownItemData> measures{Item(TopTeams, Screens_TopTeams::ManagerScore),
                                               Item(TopTeamGranChampion, Screens_TopTeams::GrandChampionBelts),
                                               Item(TopTeamOfficialTournament, Screens_TopTeams::TournamentBelts),
                                               Item(TopTeamFightclub, Screens_TopTeams::FightClubMedals)};
    if (!ConfigHelper::GetBool(ConfigTypes::tvt_beta_season)) // a beta season doesn't count
        measures.push_back(Item(TopTeamVsTeam, Screens_TopTeams::TeamVsTeam));
    comparisonTypeDropdown->Init(std::move(measures), {this, &TopTeamsHighScoreScreen::ComparisonChosen});
    filterDropdown->Init(
        {{allTeams, Screens_HighScore::TopTeamFilterAll}, {ownTeam, Screens_HighScore::TopTeamFilterMy}},
        {this, &TopTeamsHighScoreScreen::FilterChosen});
}

void TopTeamsHighScoreScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_HighScore::TopTeam);
    const bool isFirst = rows->Count() == 0; // otherwise the old list stays until the new one is loaded
    // Without a list there is nothing to show, so a failure closes the screen, and a loading cover
    // hides it meanwhile. With an old list, a failed refresh changes nothing.
    Ask(Operations::GetHighscoreRanksOp, {},
        {.answered = {this, &TopTeamsHighScoreScreen::HandleRanks},
         .failed = isFirst ? FailCallback(this, &TopTeamsHighScoreScreen::CloseAfterError) : FailCallback(),
         .failure = Failure::IsSilent,
         .during = isFirst ? PopupSystem::Instance().CoverWithLoading() : nullptr});
}

void TopTeamsHighScoreScreen::HandleRanks(const GetHighscoreRanksResponse& response) {
    ranks = response;
    ShowList();
}

void TopTeamsHighScoreScreen::FilterChosen(const ui::DropDownItemData& item, bool byPlayer) {
    isAboutOwnTeam = item.id == ownTeam;
    // A choice that the player didn't make only sets the filter; RefreshScreen leads to the list
    // in any case.
    if (byPlayer) ShowOtherList();
}

void TopTeamsHighScoreScreen::ComparisonChosen(const ui::DropDownItemData& item, bool byPlayer) {
    // An ID that is no number counts as 0, and OwnRank answers a category that it doesn't list
    // with the general team rank.
    comparisonOptionUsed = static_cast<HighscoreType>(item.IdAs<int>().value_or(0));
    if (byPlayer) ShowOtherList();
}

void TopTeamsHighScoreScreen::ShowOtherList() {
    // The old entries belong to another category or filter, so they go before the new pages are
    // asked for.
    rows->Clear();
    ShowList();
}

void TopTeamsHighScoreScreen::ShowList() {
    // Only the filter for the own team needs a team. Without one, the notice takes the list's
    // place and nothing is loaded.
    const bool hasNone = isAboutOwnTeam && !UserController::UserTeam().IsOnTeam();
    notInATeamLabel->SetActive(hasNone);
    rows->Object().SetActive(!hasNone);
    if (!hasNone) rows->Show({this, &TopTeamsHighScoreScreen::Load});
}

// Shows the leading team, except for the list around the player's own team, which doesn't begin at the top.
void TopTeamsHighScoreScreen::ShowFirst() {
    const bool hasTop = rows->Count() > 0 && !isAboutOwnTeam;
    leader->SetActive(hasTop);
    if (!hasTop) return;
    const TeamHighscoreDTO& team = *rows->EntryAt<TopTeamHighscoreWrapper>(0).Data;
    leaderBadge->Init(team.TeamBadgeIcon, team.TeamBadgeBackground, team.TeamBadgeColor);
    leaderName->SetText(ui::Markup::Escape(team.TeamName));
}

std::int64_t TopTeamsHighScoreScreen::OwnRank() const {
    switch (comparisonOptionUsed) {
    case TopTeamGranChampion:
        return ranks.TopTeamGranChampionRank;
    case TopTeamOfficialTournament:
        return ranks.TopTeamOfficialTournamentRank;
    case TopTeamFightclub:
        return ranks.TopTeamFightclubRank;
    case TopTeamVsTeam:
        return ranks.TopTeamTeamVsTeamRank;
    default:
        return ranks.TopTeamRank;
    }
}

void TopTeamsHighScoreScreen::Load(ui::Page page) {
    // The list counts its pages from 0, so the start is added to each: if the own part begins at
    // 90, the page from 20 skips 110 teams.
    const std::int32_t first = isAboutOwnTeam ? Highscores::BeginningAround(OwnRank()) : 0;
    // The category is copied with the page, because the player may choose another one before the
    // answer arrives.
    const auto answered = [page, type = comparisonOptionUsed](const GetTeamsLeaderboardResponse& response) {
        page.Add(TopTeamHighscoreWrapper::Of(response.TeamsLeaderboardDto, type));
    };
    Ask(Operations::GetTeamsLeaderboardOp,
        {.Count = page.count, .Skip = page.from + first, .Type = comparisonOptionUsed}, {this, answered});
}

void TopTeamsHighScoreScreen::OnTeamTapped(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, row.Id());
}

}
