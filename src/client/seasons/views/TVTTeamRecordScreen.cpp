/*
 * Lists a team's seasons as rows and shows its best season separately. Init hands the list a
 * loader, the loader requests the history, and ShowHistory gives the received items back to the
 * list and fills the best season's labels. The rows and the best season share one rule for the
 * rank text, which stays empty outside the highest division.
 */
#include "client/seasons/views/TVTTeamRecordScreen.h"

#include "base/core/ServerDateTime.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/SeasonStanding.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "texts/Common.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTRecordElement, ui::ListRow) {
    FIELDS(divisionDisplay, subTitle, dateLabel, seasonName, seasonWinnerFX, elementEdge);
}
DESCRIBE(TVTTeamRecordScreen, VekScreen) {
    FIELDS(seasons, bestSeason, bestSeasonDisplay, rankLabel, seasonName);
}

namespace {

// Only the highest division shows places.
std::string RankOf(const TeamVsTeamHistoryItemDTO& season) {
    if (!TeamVsTeamController::IsHighestDivision(season.Division)) return {};
    return PositionName(season.Position, true);
}

}

void TVTRecordElement::Fill(const TeamVsTeamHistoryItemDTO& season) {
    using namespace Screens_TeamRecordScreen_SeasonRecordElement;
    const ServerDateTime end(season.EndDate);
    // The end date is compared with the clock once, and the result picks the title, colour,
    // subtitle and date text together, so a row can't mix past and current wording.
    const bool isPast = end.TimeHasExpired();
    const std::string date = GlobalizationServiceFormatter::ToDayMonthAndYear(end.DateTime.ToLocal());
    divisionDisplay->DisplayDivision(season.Division);
    seasonName->SetText(isPast ? Season(GlobalizationServiceFormatter::NumberToString(season.Season))
                               : std::string(CurrentSeason));
    const Color ink = ui::Ink::Named(isPast ? "secondary" : "text");
    seasonName->SetColor(ink);
    elementEdge->SetColor(ink);
    subTitle->SetText(isPast ? RankOf(season)
                             : std::string(Screens_TeamRecordScreen_SeasonRecordElement_Subtitle::Ongoing));
    dateLabel->SetText(isPast ? EndedIn(date) : EndsIn(date));
    // First place in a lower division doesn't light the effect, nor does leading the highest
    // division while the season still runs.
    seasonWinnerFX->SetActive(isPast && season.Position == 1 &&
                              TeamVsTeamController::IsHighestDivision(season.Division));
}

void TVTTeamRecordScreen::Init() {
    VekScreen::Init();
    // Hidden before the list gets its loader, so an early answer can't be covered up again.
    bestSeason->SetActive(false);
    seasons->Show({this, &TVTTeamRecordScreen::Load});
}

// All seasons are loaded at once, as a single page.
void TVTTeamRecordScreen::Load(ui::Page page) {
    TeamVsTeamController::Instance().GetTeamVsTeamHistory(
        Subject().value_or(UserController::UserTeam().TeamID().value_or(0)),
        {this, [this, page](const GetTeamVsTeamHistoryResponse* history) {
             // A null answer changes nothing: the best season stays hidden.
             if (history) ShowHistory(*history);
         }});
}

void TVTTeamRecordScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_Titles::TeamRecord);
}

void TVTTeamRecordScreen::ShowHistory(const GetTeamVsTeamHistoryResponse& history) {
    seasons->Show(history.History);
    bestSeason->SetActive(true);
    // Stands in when there is no record season. It must live until the end of the method because
    // best may refer to it.
    const TeamVsTeamHistoryItemDTO none;
    const TeamVsTeamHistoryItemDTO& best = history.RecordSeason ? *history.RecordSeason : none;
    bestSeasonDisplay->DisplayDivision(best.Division);
    // A best season without a division above 0 leaves both labels empty, but the division display
    // is still filled.
    rankLabel->SetText(best.Division > 0 ? RankOf(best) : "");
    seasonName->SetText(
        best.Division > 0 ? Screens_TeamRecordScreen::Season(GlobalizationServiceFormatter::NumberToString(best.Season))
                          : "");
}

}
