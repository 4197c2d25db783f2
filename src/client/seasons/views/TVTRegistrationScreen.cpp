/*
 * Lets a player offer one of their fighters to the team in each weight class, or take the offer
 * back, while registration runs. Init makes one carousel element per class. ShowFighters fills the
 * elements from the team data, and ObjectCentered enlarges the middle one, whose class the buttons
 * act on. Choosing and retracting only send a status change, and the elements follow when the
 * controller reports the new roster. Each change checks the phase first and leaves the screen if
 * registration is over.
 */
#include "client/seasons/views/TVTRegistrationScreen.h"

#include "base/ui/Markup.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/views/SeasonPhaseEnd.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "texts/Fighters.h"
#include "texts/TeamVsTeam.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTRegistrationElement, Component) {
    FIELDS(figure, portrait, beam, nobody, weightClassName, selectedFighterName, levelFact, level);
    HANDLERS(Press);
}
DESCRIBE(TVTRegistrationScreen, VekScreen) {
    FIELDS(element, classes, timer, applicants, choose, retract);
    HANDLERS(ChooseFighter, RetractFighter, OpenApplicantsScreen);
}

void TVTRegistrationElement::Init(std::uint8_t ofClass) {
    weightClass = ofClass;
    weightClassName->SetText(FighterHelper::WeightClassString(weightClass));
}

void TVTRegistrationElement::UpdateUI(const TeamFighterPointer& offered) {
    fighter = offered;
    nobody->SetActive(!fighter);
    selectedFighterName->SetText(fighter ? ui::Markup::Escape(fighter->FighterInfo()->GetFullName())
                                         : std::string(Screens_RegistrationScreen_RegistrationElement::None));
    selectedFighterName->SetColor(ui::Ink::Named(fighter ? "text" : "disabled"));
    // The level keeps its old text when there is no fighter, which doesn't show because
    // ShowFighter hides levelFact then.
    if (fighter) level->SetText(GlobalizationServiceFormatter::NumberToString(fighter->FighterInfo()->Level()));
    // ShowFighter reads the fighter stored above, so it comes last.
    ShowFighter();
}

void TVTRegistrationElement::ToggleCentered(bool centered) {
    constexpr float large = 54;
    constexpr float small = 32;
    isCentered = centered;
    selectedFighterName->SetFontSize(isCentered ? large : small);
    ShowFighter();
}

void TVTRegistrationElement::ShowFighter() {
    // Only the centered element with a fighter gets the animated figure and the level. Other
    // elements with a fighter show the still portrait, and an element without one shows neither.
    const bool isAlive = fighter && isCentered;
    beam->SetActive(isCentered);
    levelFact->SetActive(isAlive);
    portrait->Object().SetActive(fighter && !isCentered);
    figure->Object().SetActive(isAlive);
    if (fighter) portrait->Show(fighter->FighterInfo()->GetAppearanceData());
    // A figure that is no longer needed gives up its model. The check on Model avoids clearing one
    // that is already empty.
    if (isAlive)
        figure->Show(fighter->FighterInfo()->GetAppearanceData());
    else if (figure->Model())
        figure->Show(nullptr);
}

void TVTRegistrationScreen::Init() {
    constexpr int first = 4; // the class with the most fighters
    VekScreen::Init();
    classes->onCenter += {this, &TVTRegistrationScreen::ObjectCentered};
    // The elements are added in class order, so the element at index i has class i + 1. Current
    // and ElementPressed depend on this, and the index 4 centered at the start is class 5.
    for (std::uint8_t weightClass = 1; weightClass <= TeamVsTeamData::WeightClasses; ++weightClass) {
        auto& made = *registrationElements.emplace_back(element.Make(&classes->Object()));
        made.OnPressed += {this, &TVTRegistrationScreen::ElementPressed};
        made.Init(weightClass);
    }
    ShowFighters();
    // The elements have to exist and be filled by now, because the centered one decides which
    // buttons are shown.
    classes->CenterOn(first, true);
    // Neither FighterPicked nor RetractFighter updates the elements, so this is how a changed
    // offer becomes visible.
    TeamVsTeamController::Instance().OnRosterStatusUpdated += {this, &TVTRegistrationScreen::ShowFighters};
}

void TVTRegistrationScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Game_TeamVsTeamPhase::Registration);
    ShowFighters();
    const auto end = SeasonClock::GetCurrentPhaseEndTime();
    // Leaves if another phase has begun or no end time is known. The countdown below needs the end
    // time.
    if (SeasonClock::GetCurrentPhase() != TeamVsTeamPhase::Registration || !end) return LeaveEndedRegistration();
    timer->StartupNewCountdown(*end, Screens_RegistrationScreen::RegistrationPhaseTimer,
                               {{0, &LeaveEndedRegistration}});
}

// Null while nothing is centered, which the carousel reports as a negative index. ShowActions
// hides all three buttons in that case, and their handlers rely on it when they use the result
// without a check.
TVTRegistrationElement* TVTRegistrationScreen::Current() const {
    const int index = classes->Centered();
    return index < 0 ? nullptr : registrationElements.at(static_cast<std::size_t>(index)).Get();
}

void TVTRegistrationScreen::ShowFighters() {
    // A class in which the player offers nobody yields null, which UpdateUI shows as an empty
    // place.
    for (const auto& one : registrationElements)
        one->UpdateUI(
            TeamVsTeamController::Instance().UserTeamVsTeamData().GetOwnedAvailableFighter(one->WeightClass()));
    ShowActions();
}

void TVTRegistrationScreen::ShowActions() {
    const TVTRegistrationElement* const current = Current();
    const auto& team = TeamVsTeamController::Instance().UserTeamVsTeamData();
    // With a centered class exactly one of these two buttons is visible: choose if it has no
    // fighter, retract if it has one.
    choose->Object().SetActive(current && !current->Fighter());
    retract->Object().SetActive(current && current->Fighter());
    applicants->Object().SetActive(current != nullptr);
    if (current)
        SetButtonText(*applicants, Screens_PassiveRosterReviewScreen::AppliedFightersCount(
                                       team.GetTVTAppliedFightersWithWeightClass(current->WeightClass()).size()));
}

void TVTRegistrationScreen::ObjectCentered(int index) {
    TVTRegistrationElement* const now = index < 0 ? nullptr : Current();
    // Centering the same element again must not replay the sound or rebuild its figure. With a
    // negative index the previous element stays enlarged, and only the buttons are updated.
    if (now && now != alive.Get()) {
        // Nothing has been centered before the first call, so there may be no element to shrink.
        if (alive) alive->ToggleCentered(false);
        now->ToggleCentered(true);
        AudioManager::Instance().PlaySound(UISound::Swipe);
        alive = now;
    }
    ShowActions();
}

void TVTRegistrationScreen::ElementPressed(TVTRegistrationElement& pressed) {
    // A press on an element at the side only brings it to the middle: class 3 moves the carousel
    // to index 2. In the middle, a press opens the selection if the class is still empty and
    // otherwise does nothing.
    if (&pressed != Current())
        classes->CenterOn(pressed.WeightClass() - 1);
    else if (!pressed.Fighter())
        ChooseFighter();
}

// Shows only fighters who meet the season's requirements.
void TVTRegistrationScreen::ChooseFighter() {
    const std::uint8_t weightClass = Current()->WeightClass();
    const auto gating = Storage::GetGrid<FightCategoryGatingGSI>()->Get(FightCategory::TeamVsTeam);
    // Without a gating entry the lowest level is 0, so nobody is filtered out.
    const std::uint8_t lowest = gating ? gating->MinFighterLevel : 0;
    // Captures copies, because the selection screen calls this after ChooseFighter has returned.
    // Each call asks the gym again.
    const auto fitting = [weightClass, lowest] {
        auto fighters = Gym::Current()->GetFightersInWeightClass(weightClass);
        std::erase_if(fighters, [lowest](const auto& fighter) { return fighter->Level() < lowest; });
        return fighters;
    };
    const std::string name = FighterHelper::WeightClassString(weightClass);
    // Tells two reasons for an empty list apart. With a lowest level of 10 and fighters of levels
    // 4 and 7, the list is empty but the gym isn't, so the text names the required level. Without
    // any fighter in the class it says so instead.
    const bool hasAnybody = !Gym::Current()->GetFightersInWeightClass(weightClass).empty();
    ScreensManager::Instance().Open(
        Screens::FighterSelect_TVTRegistrationFighterSelect,
        FighterChoice{.title = name,
                      .fighters = {this, fitting},
                      .onChosen = {this, &TVTRegistrationScreen::FighterPicked},
                      .ignoresActivity = true,
                      .whenEmpty = hasAnybody ? Screens_OfficialTournaments::NoEligableFighters(lowest)
                                              : Screens_FighterSelect::NoFightersInThisWeightclass(name)});
}

void TVTRegistrationScreen::FighterPicked(const FighterPointer& picked) {
    // Registration may have ended while the player was on the selection screen.
    if (SeasonClock::GetCurrentPhase() != TeamVsTeamPhase::Registration) return LeaveEndedRegistration();
    // Goes back only if the change worked. After a failure this callback does nothing, so the
    // player can pick again. An existing offer in the class counts as success, and no request is
    // sent for it.
    const auto offered = [](bool worked) {
        if (worked)
            ScreensManager::Instance().ReturnToScreentype(Screens::TeamVsTeam_RegistrationScreen, Screens::Main);
    };
    // The player may have chosen a fighter on another device meanwhile.
    if (TeamVsTeamController::Instance().UserTeamVsTeamData().GetOwnedAvailableFighter(picked->WeightclassID()))
        return offered(true);
    TeamVsTeamController::Instance().ChangeTeamVsTeamFighterStatus(picked->ID(), TeamVsTeamFighterStatus::Available,
                                                                   {this, offered});
}

void TVTRegistrationScreen::RetractFighter() {
    if (SeasonClock::GetCurrentPhase() != TeamVsTeamPhase::Registration) return LeaveEndedRegistration();
    // Needs a centered element with a fighter, the only case in which ShowActions shows the
    // retract button.
    TeamVsTeamController::Instance().ChangeTeamVsTeamFighterStatus(Current()->Fighter()->ID(),
                                                                   TeamVsTeamFighterStatus::Unavailable, {});
}

void TVTRegistrationScreen::OpenApplicantsScreen() {
    // Looking at the applicants changes nothing, so this has no phase check, unlike the other two
    // actions.
    ScreensManager::Instance().Open(Screens::TeamVsTeam_ApplicantListScreen, Current()->WeightClass());
}

}
