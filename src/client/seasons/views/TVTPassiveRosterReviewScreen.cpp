/*
 * Lists the weight classes of the player's team during the review phase and shows how far the
 * picks in each have come. Init gives the list its classes once, and each row then fills itself
 * from RosterPlaces and the team data, so a roster update only has to refresh the list.
 * RefreshScreen also starts the title's countdown to the end of the phase. Pressing a row opens
 * the applicants of that class while the phase still runs.
 */
#include "client/seasons/views/TVTPassiveRosterReviewScreen.h"

#include "base/ui/Ink.h"
#include "client/fighters/FighterHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/views/RosterPlaces.h"
#include "client/seasons/views/SeasonPhaseEnd.h"
#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Common.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTPassiveRosterReviewElement, ui::ListRow) {
    FIELDS(weightClassName, weightClassChosenFighterCount, appliedFightersCount, filledWeightclassIndicator,
           hasFighterUpdatedStatusRedDot, applicantSlots, freeSlots);
}
DESCRIBE(TVTPassiveRosterReviewScreen, VekScreen) {
    FIELDS(classes, titleTimer);
}

void TVTPassiveRosterReviewElement::Fill(const std::uint8_t& weightClass) {
    const RosterPlaces places = RosterPlaces::Of(weightClass);
    weightClassName->SetText(FighterHelper::WeightClassString(weightClass));
    weightClassChosenFighterCount->SetText(places.Text());
    weightClassChosenFighterCount->SetColor(ui::Ink::Named(places.ColorName()));
    appliedFightersCount->SetText(Screens_PassiveRosterReviewScreen::AppliedFightersCount(places.applicants));
    filledWeightclassIndicator->SetActive(places.IsFull());
    hasFighterUpdatedStatusRedDot->SetActive(places.hasNews);
    auto accepted =
        TeamVsTeamController::Instance().UserTeamVsTeamData().GetTVTAppliedFightersWithWeightClass(weightClass);
    // The list is a local copy, so dropping the fighters outside the passive roster leaves the
    // controller's data as it is.
    std::erase_if(accepted, [](const auto& fighter) { return !fighter->IsInPassiveRoster(); });
    // Both slot lists are read with the same index, so freeSlots needs at least as many entries as
    // applicantSlots. With 5 slots and 3 accepted fighters, slots 0 to 2 show portraits, while 3
    // and 4 are cleared and get the free mark. Fighters beyond the last slot have no portrait.
    for (std::size_t i = 0; i < applicantSlots.size(); ++i) {
        const bool isTaken = i < accepted.size();
        freeSlots[i]->SetActive(!isTaken);
        if (isTaken)
            applicantSlots[i]->Show(accepted[i]->FighterInfo()->GetAppearanceData());
        else
            applicantSlots[i]->Clear();
    }
}

void TVTPassiveRosterReviewScreen::Init() {
    VekScreen::Init();
    classes->Show(Storage::GetGrid<WeightClassGSI>()->Keys());
    classes->OnPressed += {this, &TVTPassiveRosterReviewScreen::ClassPressed};
    TeamVsTeamController::Instance().OnRosterStatusUpdated += {this, [this] { classes->Refresh(); }};
}

// The screen stays open after the review, so that the player can see the result.
void TVTPassiveRosterReviewScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::WeightclassPicks);
    classes->Refresh();
    const auto over = [this] { titleTimer->OverrideLabelText(Screens_PassiveRosterReviewScreen::ReviewPhaseEnded); };
    const auto end = SeasonClock::GetPhaseEndTime(TeamVsTeamPhase::Approval);
    // Without an end time, or with one in the past, there is nothing to count down, so the label
    // switches to the ended text at once. Otherwise the same callback runs when the countdown
    // reaches 0.
    if (!end || ServerDateTime::TimeHasExpired(*end)) return over();
    titleTimer->StartupNewCountdown(*end, Screens_PassiveRosterReviewScreen::ReviewPhaseEndsIn, {{0, {this, over}}});
}

void TVTPassiveRosterReviewScreen::ClassPressed(ui::ListRow& row) {
    // Rows can still be pressed after the countdown has ended, so the phase is checked again on
    // each press.
    if (SeasonClock::GetCurrentPhase() != TeamVsTeamPhase::Approval) return LeaveEndedReview();
    ScreensManager::Instance().Open(Screens::TeamVsTeam_ApplicantListScreen, static_cast<std::uint8_t>(row.Id()));
}

}
