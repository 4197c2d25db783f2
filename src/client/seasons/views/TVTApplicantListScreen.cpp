/*
 * Lets officers browse the applicants of a weight class and pick fighters for the roster. Pressing
 * a weight class leads through DisplayWeightclass to ShowApplicants, which reads the roster anew
 * and updates both lists; the controller's OnRosterStatusUpdated event enters at ShowApplicants
 * directly. The buttons in an applicant row don't change the row themselves but call the
 * controller. Both paths share displayedWeightclass, so Init sets it before it subscribes to the
 * event.
 */
#include "client/seasons/views/TVTApplicantListScreen.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/seasons/SeasonFighters.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/views/RosterPlaces.h"
#include "client/seasons/views/SeasonPhaseEnd.h"
#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Common.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTWeightClassRow, ui::ListRow) {
    FIELDS(weightClassName, appliedFightersCount, acceptedFighters, dot);
}
DESCRIBE(TVTApplicantElement, ui::ListRow) {
    FIELDS(face, fighterName, managerName, status, level, userFighterIndicator, isUpdatedStatusRedDot, acceptActionBtn,
           rejectActionBtn);
    HANDLERS(AcceptFighter, RemoveFighter);
}
DESCRIBE(TVTApplicantListScreen, VekScreen) {
    FIELDS(weightclasses, applicants, weightclassTitle, timer);
}

void TVTWeightClassRow::Fill(const std::uint8_t& weightClass) {
    const RosterPlaces places = RosterPlaces::Of(weightClass);
    weightClassName->SetText(FighterHelper::WeightClassString(weightClass));
    appliedFightersCount->SetText(Screens_PassiveRosterReviewScreen::AppliedFightersCount(places.applicants));
    // The number of accepted fighters is visible only during Approval, while the number of
    // applicants doesn't depend on the phase.
    acceptedFighters->Object().SetActive(SeasonClock::GetCurrentPhase() == TeamVsTeamPhase::Approval);
    acceptedFighters->SetText(places.Text());
    acceptedFighters->SetColor(ui::Ink::Named(places.ColorName()));
    dot->SetActive(places.hasNews);
}

void TVTApplicantElement::Fill(const TeamVsTeamFighterData& fighter) {
    using enum TeamVsTeamFighterStatus;
    auto& season = TeamVsTeamController::Instance();
    const bool isOwn = fighter.FighterInfo()->IsInMyGym();
    face->Show(fighter.FighterInfo()->GetAppearanceData());
    fighterName->SetText(ui::Markup::Escape(fighter.FighterInfo()->GetFullName()));
    // A manager's name is text from another player, so it is escaped to keep markup in it from
    // taking effect.
    managerName->SetText(Screens_ApplicantListScreen_ApplicantListElement::Manager(
        isOwn ? std::string(Screens_ApplicantListScreen_ApplicantListElement::Me)
              : ui::Markup::Escape(fighter.ManagerName())));
    level->SetText(GlobalizationServiceFormatter::NumberToString(fighter.FighterInfo()->Level()));
    status->SetText(fighter.Status == Assigned   ? Screens_ApplicantListScreen_ApplicantListElement::Assigned
                    : fighter.Status == Accepted ? Screens_ApplicantListScreen_ApplicantListElement::Accepted
                                                 : Screens_ApplicantListScreen_ApplicantListElement::Applied);
    status->SetColor(ui::Ink::Named(fighter.IsInPassiveRoster() ? "good" : "secondary"));
    userFighterIndicator->SetActive(isOwn);
    // Read before the status is marked as seen, so the dot still shows for this display of the
    // row.
    const bool isNew = season.HaveUnSeenStatusUpdate(fighter);
    isUpdatedStatusRedDot->SetActive(isNew);
    if (isNew) season.MarkStatusSeen(fighter.ID());
    const bool mayPick = SeasonFighters::MayPick();
    // An Available fighter can be accepted and an Accepted one removed. An Assigned fighter gets
    // neither button, and the two never appear together.
    acceptActionBtn->SetActive(mayPick && fighter.Status == Available);
    rejectActionBtn->SetActive(mayPick && fighter.Status == Accepted);
}

void TVTApplicantElement::AcceptFighter() {
    auto& season = TeamVsTeamController::Instance();
    // Looks the fighter up again by the row's ID, which gives null if they have left the roster
    // since the row was filled.
    season.AddFighterToPassiveRoster(season.UserTeamVsTeamData().GetTVTFighterData(Id()));
}

void TVTApplicantElement::RemoveFighter() {
    auto& season = TeamVsTeamController::Instance();
    season.RemoveFighterFromPassiveRoster(season.UserTeamVsTeamData().GetTVTFighterData(Id()));
}

void TVTApplicantListScreen::Init() {
    VekScreen::Init();
    weightclasses->Show(Storage::GetGrid<WeightClassGSI>()->Keys());
    weightclasses->OnPressed +=
        {this, [this](ui::ListRow& row) { DisplayWeightclass(static_cast<std::uint8_t>(row.Id())); }};
    applicants->OnPressed += {this, [this](ui::ListRow& row) {
                                  const auto& fighter = applicants->EntryAt<TeamVsTeamFighterData>(row.Index());
                                  SeasonFighters::OpenFighterDetails(fighter.FighterInfo());
                              }};
    displayedWeightclass = Subject();
    TeamVsTeamController::Instance().OnRosterStatusUpdated += {this, &TVTApplicantListScreen::ShowApplicants};
}

// Warns a player whose time to pick ends while this screen is open.
void TVTApplicantListScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::WeightclassPicks);
    DisplayWeightclass(displayedWeightclass);
    const TeamVsTeamPhase phase = SeasonClock::GetCurrentPhase();
    const auto end = SeasonClock::GetCurrentPhaseEndTime();
    // The comparison relies on the order of the phases. Without an end time there is nothing to
    // count down to, so the timer is hidden then too.
    if (!end || phase < TeamVsTeamPhase::Registration || phase > TeamVsTeamPhase::Approval)
        return timer->ClearAndHide();
    if (phase == TeamVsTeamPhase::Registration)
        timer->StartupNewCountdown(*end, Screens_RegistrationScreen::RegistrationPhaseTimer,
                                   {{0, &LeaveEndedRegistration}});
    else
        timer->StartupNewCountdown(*end, Screens_PassiveRosterReviewScreen::ReviewPhaseEndsIn,
                                   {{0, &LeaveEndedReview}});
}

void TVTApplicantListScreen::DisplayWeightclass(std::uint8_t weightClass) {
    // The exchange stores the new class and returns the old one. On a change the old rows go, so
    // ShowApplicants finds nobody in place and sorts afresh; on a refresh of the same class they
    // stay and keep their order.
    if (std::exchange(displayedWeightclass, weightClass) != weightClass) applicants->Clear();
    weightclasses->Choose(weightClass);
    weightclassTitle->SetText(Screens_ApplicantListScreen::Title(FighterHelper::WeightClassString(weightClass)));
    ShowApplicants();
}

// A pick changes only its own row. Otherwise the rows would move between two clicks.
void TVTApplicantListScreen::ShowApplicants() {
    TeamFighters sorted = TeamVsTeamController::Instance().UserTeamVsTeamData().GetTVTAppliedFightersWithWeightClass(
        displayedWeightclass);
    const auto placeOf = [this](const TeamFighterPointer& fighter) {
        // Gives the row index of a fighter already shown, or Count() for one who isn't: with 3
        // rows shown, an unknown fighter gets 3.
        int place = 0;
        while (place < applicants->Count() && applicants->EntryAt<TeamVsTeamFighterData>(place).ID() != fighter->ID())
            ++place;
        return place;
    };
    const bool hasNew =
        std::ranges::any_of(sorted, [&](const auto& fighter) { return placeOf(fighter) == applicants->Count(); });
    // A newcomer has no old place to keep, so a single one is enough to sort the whole list again.
    if (hasNew)
        std::ranges::stable_sort(sorted, std::ranges::greater(), [](const TeamFighterPointer& fighter) {
            // Higher status comes first, then higher level: an Accepted fighter of level 5
            // precedes an Available one of level 9. Equal pairs keep the roster's order.
            return std::pair(fighter->Status, fighter->FighterInfo()->Level());
        });
    else
        std::ranges::stable_sort(sorted, {}, placeOf);
    // Has to follow the sorting, because placeOf reads the rows that this call replaces.
    applicants->Show(std::move(sorted));
    // The weight class rows show counts from the same roster, so they are refreshed as well.
    weightclasses->Refresh();
}

}
