/*
 * Shows a division's team ranking page by page, together with the division's size, reach
 * percentage and season reward. Init starts two independent loads: the list asks GetData for
 * pages, and the controller passes the division status to ShowStatus. Answers for the list also
 * store the own team's rank, which FilterChosen later turns into the starting offset of the next
 * load.
 */
#include "client/seasons/views/DivisionLeaderboardScreen.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/social/highscores/Highscores.h"
#include "client/social/teams/Screens.h"
#include "client/social/widgets/TopTeamHighscore.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DivisionLeaderboardScreen, VekScreen) {
    FIELDS(filterDropdown, rows, divisionInfo, divisionDisplay, amountOfTeams, statsLabel, endOfSeasonRewardDisplay);
}

namespace {

constexpr auto allTeams = "0";
constexpr auto ownTeam = "1";

}

void DivisionLeaderboardScreen::Init() {
    VekScreen::Init();
    divisionInfo->SetActive(false);
    rows->OnPressed += {this, &DivisionLeaderboardScreen::OnTeamTapped};
    filterDropdown->Init(
        {{allTeams, Screens_HighScore::TopTeamFilterAll}, {ownTeam, Screens_HighScore::TopTeamFilterMy}},
        {this, &DivisionLeaderboardScreen::FilterChosen});
    rows->Show({this, &DivisionLeaderboardScreen::GetData});
    TeamVsTeamController::Instance().GetTeamVsTeamDivisionStatus(UserController::UserTeam().TeamID().value_or(0),
                                                                 {this, &DivisionLeaderboardScreen::ShowStatus});
}

void DivisionLeaderboardScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Popup_GameEventLeaderboard::Leaderboard);
}

void DivisionLeaderboardScreen::ShowStatus(const GetTeamVsTeamDivisionStatusResponse* status) {
    // Without a status the division panel stays hidden, as Init left it.
    if (!status) return;
    const SeasonStanding standing(*status);
    const std::int32_t division = standing.Division();
    divisionInfo->SetActive(true);
    divisionDisplay->DisplayDivision(division);
    amountOfTeams->SetText(Screens_DivisionLeaderboard::XTeams(
        GlobalizationServiceFormatter::NumberToString(standing.AmountOfTeamsInThisDivision(division))));
    statsLabel->SetText(Screens_DivisionLeaderboard::ReachPercentage(
        GlobalizationServiceFormatter::PercentToString(standing.PartOfTeamsThatReached(division))));
    // A division without a row in the grid leaves the reward display as it was.
    if (const auto row = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(division))
        endOfSeasonRewardDisplay->Init(row->Rewards);
}

void DivisionLeaderboardScreen::FilterChosen(const ui::DropDownItemData& item, bool byPlayer) {
    // Init already loads the first rows, so a selection that the player didn't make causes no
    // second load.
    if (!byPlayer) return;
    // ownRow comes from the latest answer and is 0 until one has arrived. The full list begins at
    // 0.
    firstRow = item.id == ownTeam ? Highscores::BeginningAround(ownRow) : 0;
    // The shown rows belong to the old offset, so they go before loading starts again.
    rows->Clear();
    rows->Show({this, &DivisionLeaderboardScreen::GetData});
}

void DivisionLeaderboardScreen::GetData(ui::Page page) {
    const auto answered = [this, page](const GetTeamVsTeamDivisionLeaderBoardResponse& response) {
        ownRow = response.DivisionRank;
        page.Add(TopTeamHighscoreWrapper::Of(response.TeamsLeaderBoardDto, HighscoreType::TopTeamVsTeam));
    };
    // page.from counts from the start of the shown list, so firstRow shifts it to the division's
    // ranking: with firstRow 40, a page from 20 skips 60 teams.
    Ask(Operations::GetTeamVsTeamDivisionLeaderBoardOp, {.Count = page.count, .Skip = page.from + firstRow},
        {this, answered});
}

void DivisionLeaderboardScreen::OnTeamTapped(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, row.Id());
}

}
