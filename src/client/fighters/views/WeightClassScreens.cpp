/*
 * Moves a fighter to another weight class in two steps: the player picks a fighter, then a target
 * class. The first screen asks the server which fighters may switch, keeps the answers in
 * `statuses`, and uses them both to draw the rows and to decide what a press does. A fighter who
 * may go on becomes the subject of the second screen. That screen judges the target classes by how
 * many fighters the gym has in each, asks a question, and sends the request in Switch.
 */
#include "client/fighters/views/WeightClassScreens.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/RosterScreens.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/gym/GymFighters.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/SecureQuestion.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr std::uint8_t minGymTierToUnlock = 5;

// Counts 0 and 1 both use the text for a single fighter.
std::string CountText(std::int32_t count) {
    return count < 2 ? Screens_Popup_SwitchFightersWeightClassPopup::SingleFighterCount(count)
                     : Screens_Popup_SwitchFightersWeightClassPopup::FighterCount(count);
}

}

DESCRIBE(WeightClassToSwitchToElement, ui::ListRow) {
    FIELDS(name, note, state, info);
}
DESCRIBE(SwitchFighterToWeightClassElement, WeightClassToSwitchToElement) {
    FIELDS(face, level, division);
}
DESCRIBE(ViewFightersInWeightClassScreen, VekScreen) {
    FIELDS(classes, fighters, nobody);
    HANDLERS(PreviousPressed, NextPressed);
}
DESCRIBE(WeightClassToSwitchToScreen, VekScreen) {
    FIELDS(figure, fighterName, classes);
}

// All conditions must hold. They are tested in order, so the gym tier is looked at only when no
// tutorial or onboarding runs and the config allows switching.
bool IsWeightClassSwitchAllowed() {
    return !IsTutorialRunning() && !IsOnboardingRunning() &&
           ConfigHelper::GetBool(ConfigTypes::fighter_weightclass_switch_enabled) &&
           UserGymData::IsGymTierUnlocked(minGymTierToUnlock, UserController::UserEconomy().Prestige().Count);
}

void WeightClassToSwitchToElement::Fill(const WeightClassLine& line) {
    name->SetText(line.name);
    note->SetText(line.note);
    // Both lists share this row: one with a fighter says that he is available, one for a target
    // class offers the switch.
    const LocalizedTerm possible = line.fighter ? Game_Common::Available : Game_Common::Switch;
    state->SetText(line.isPossible ? possible : Game_Common::Unavailable);
    state->SetColor(ui::Ink::Named(line.isPossible ? "good" : "disabled"));
    info->SetActive(line.hasMessage);
}

// Needs a line with a fighter, since it is used without a null check. Lines for target classes
// have none and belong in the base row.
void SwitchFighterToWeightClassElement::Fill(const WeightClassLine& line) {
    WeightClassToSwitchToElement::Fill(line);
    face->Show(line.fighter->GetAppearanceData());
    level->SetText(GlobalizationServiceFormatter::NumberToString(line.fighter->Level()));
    division->SetupIcon(line.fighter);
}

void ViewFightersInWeightClassScreen::Open() {
    fighters->OnPressed += {this, &ViewFightersInWeightClassScreen::FighterPressed};
    // Fighters can only leave the weight class with the most fighters, so start there.
    const auto amounts = Gym::Current()->AmountsByWeightClass();
    const auto most = std::ranges::max_element(amounts, {}, [](const auto& one) { return one.second; });
    // In a tie the first class found wins. A gym without fighters keeps the default, class 1.
    if (most != amounts.end()) displayedWeightClass = most->first;
    // Has to be set up before the screen opens, because the refresh fills it with the classes.
    classes->Init({}, {this, &ViewFightersInWeightClassScreen::ClassChosen});
    VekScreen::Open(); // last, because it shows the fighters
}

void ViewFightersInWeightClassScreen::ShowClasses() {
    const auto amounts = Gym::Current()->AmountsByWeightClass();
    std::vector<ui::DropDownItemData> items;
    // Goes through the table and not the amounts, so classes without fighters are listed too, with
    // 0. The id travels as text, which ClassChosen turns back into a number.
    for (const auto& [id, row] : Storage::GetGrid<WeightClassGSI>()->Values())
        items.push_back({std::to_string(id),
                         row->Name() + " · " +
                             GlobalizationServiceFormatter::NumberToString(amounts.contains(id) ? amounts.at(id) : 0)});
    classes->UpdateContent(std::move(items), std::to_string(displayedWeightClass));
}

void ViewFightersInWeightClassScreen::RefreshScreen() {
    ShowClasses();
    const auto received = [this](const GetSwitchWeightClassStatusResponse& response) {
        // Merges the answer into the known statuses: a fighter it doesn't mention keeps his
        // earlier one.
        for (const auto& fighter : response.Fighters)
            statuses[fighter->Id] = fighter->Status;
        ShowFighters();
    };
    Ask(Operations::GetSwitchWeightClassStatusOp, {},
        {.answered = {this, received}, .during = PopupSystem::Instance().CoverWithLoading()});
    // Draws the list without waiting for the answer, from the statuses known so far. The callback
    // above draws it again with the new ones.
    ShowFighters();
}

// Fighters without a status are allowed; the server makes the final decision.
FighterSwitchWeightClassStatus ViewFightersInWeightClassScreen::GetFighterStatus(std::int64_t fighterId) const {
    const auto told = statuses.find(fighterId);
    return told == statuses.end() ? FighterSwitchWeightClassStatus::FighterCanSwitchWeightClass : told->second;
}

void ViewFightersInWeightClassScreen::ClassChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    // An id that can't be read as a number falls back to class 1.
    displayedWeightClass = chosen.IdAs<std::uint8_t>().value_or(1);
    // Other changes of the selection don't redraw here; Step, for one, does it itself.
    if (byPlayer) ShowFighters();
}

// Wraps around from the heaviest to the lightest class.
void ViewFightersInWeightClassScreen::Step(int by) {
    const int count = Storage::GetGrid<WeightClassGSI>()->Count();
    // Ids start at 1, so the sum is done from 0. With 8 classes, a step of 1 from 8 gives (7 + 1 +
    // 8) % 8 + 1 = 1, and a step of -1 from 1 gives (0 - 1 + 8) % 8 + 1 = 8. Adding the count
    // keeps the left side from being negative, for which % would give a negative result. This
    // needs ids without gaps.
    displayedWeightClass = static_cast<std::uint8_t>((displayedWeightClass - 1 + by + count) % count + 1);
    classes->ExternalSelection(std::to_string(displayedWeightClass));
    ShowFighters();
}

// Builds a row for each fighter of the displayed class. A fighter in the registration phase of a
// TvT is both possible and has a message, because he may move after a notice. The other statuses
// set just one of the two. FighterPressed must treat the statuses in the same way, or the rows
// would promise something else than a press does.
void ViewFightersInWeightClassScreen::ShowFighters() {
    ChangeCrossPanelTitle(
        Screens_ViewFightersInWeightClassScreen::Title(FighterHelper::WeightClassString(displayedWeightClass)));
    std::vector<WeightClassLine> lines;
    for (const FighterPointer& fighter : Gym::Current()->GetFightersInWeightClass(displayedWeightClass)) {
        const FighterSwitchWeightClassStatus status = GetFighterStatus(fighter->ID());
        lines.push_back(
            {.id = fighter->ID(),
             .name = ui::Markup::Escape(fighter->GetFullName()),
             .note = FighterHelper::GetWeightString(fighter->fighterSimpleDTO()->Info->Weight),
             .isPossible = status == FighterSwitchWeightClassStatus::FighterCanSwitchWeightClass ||
                           status == FighterSwitchWeightClassStatus::FighterRegisteredInTVTAndInRegistrationPhase,
             .hasMessage = status != FighterSwitchWeightClassStatus::FighterCanSwitchWeightClass,
             .fighter = fighter});
    }
    nobody->Object().SetActive(lines.empty());
    nobody->SetText(
        Screens_FighterSelect::NoFightersInThisWeightclass(FighterHelper::WeightClassString(displayedWeightClass)));
    fighters->Show(std::move(lines));
}

void ViewFightersInWeightClassScreen::FighterPressed(ui::ListRow& row) {
    // Looks the fighter up again by id, since he may have left the gym after the list was drawn.
    const FighterPointer fighter = Gym::Current()->GetFighter(row.Id());
    if (!fighter) return;
    PopupSystem& popups = PopupSystem::Instance();
    // Holds its own copy of the fighter, because it may run later, from a message popup.
    const auto goOn = [fighter] {
        ScreensManager::Instance().Open(Screens::SwitchFighterWeightClass_WeightClassToSwitchToScreen, fighter);
    };
    using namespace Screens_ViewFightersInWeightClassScreen;
    switch (GetFighterStatus(fighter->ID())) {
    case FighterSwitchWeightClassStatus::FighterInGCAndGCIsOngoing:
        return popups.ShowMessagePopup(FighterInGCAndOnGoing);
    case FighterSwitchWeightClassStatus::FighterRegisteredInTVTButNotRegistrationPhase:
        return popups.ShowMessagePopup(FighterSignedUpInTVTAndNotRegistrationPhase);
    // Unlike the other messages, this one gets `goOn`, so the player can continue to the target
    // classes.
    case FighterSwitchWeightClassStatus::FighterRegisteredInTVTAndInRegistrationPhase:
        return popups.ShowMessagePopup(FighterSignedUpInTVTAndRegistrationPhase, {this, goOn});
    case FighterSwitchWeightClassStatus::FighterWeightClassNotMostPopulated:
        return popups.ShowMessagePopup(SwitchForMostPopulatedWeightClassOnly);
    case FighterSwitchWeightClassStatus::FighterSwitchWeightClassOnce:
        return popups.ShowMessagePopup(FighterCanSwitchOnce);
    // Covers fighters who can switch, including those without a status.
    default:
        return goOn();
    }
}

void WeightClassToSwitchToScreen::Open() {
    VekScreen::Open();
    classes->OnPressed += {this, &WeightClassToSwitchToScreen::ClassPressed};
}

// Lists the classes other than the fighter's own. A class is possible if it counts as least
// populated; any other gets a message instead. `fighter` stays null in these lines, which makes
// the row show the text for switching.
void WeightClassToSwitchToScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Game_Common::Switch);
    figure->Show(Subject()->GetAppearanceData());
    fighterName->SetText(ui::Markup::Escape(Subject()->GetFullName()));
    const auto amounts = Gym::Current()->AmountsByWeightClass();
    std::vector<WeightClassLine> lines;
    for (const std::uint8_t other : WeightClassHelper::OthersOf(Subject()->WeightclassID())) {
        const bool isPossible = WeightClassHelper::IsLeastPopulated(amounts, other);
        lines.push_back({.id = other,
                         .name = FighterHelper::WeightClassString(other),
                         .note = CountText(amounts.contains(other) ? amounts.at(other) : 0),
                         .isPossible = isPossible,
                         .hasMessage = !isPossible});
    }
    classes->Show(std::move(lines));
}

void WeightClassToSwitchToScreen::ClassPressed(ui::ListRow& row) {
    PopupSystem& popups = PopupSystem::Instance();
    // Rows that aren't possible can still be pressed, and then explain why nothing happens.
    if (!classes->EntryAt<WeightClassLine>(row.Index()).isPossible)
        return popups.ShowMessagePopup(Screens_WeightClassToSwitchToScreen::CantSwitchToWeightClass);
    // The row's id is the weight class that RefreshScreen put there, so it fits the smaller type.
    const auto weightClass = static_cast<std::uint8_t>(row.Id());
    std::string question = Screens_WeightClassToSwitchToScreen::SwitchWarningMessage(
        ui::Markup::Escape(Subject()->GetFullName()), FighterHelper::WeightClassString(Subject()->WeightclassID()));
    // The loss of points is mentioned just for an arena fighter, and once the professional league
    // is unlocked.
    if (GymFighters::IsArenaFighter(*Subject()) &&
        UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague))
        question += " " + std::string(Screens_ArenaLobby::PointsAreLost);
    // Nothing is sent yet: Switch runs from the question's callback, with the class captured by
    // value.
    popups.Show(Popups::SecureDeletePopup,
                SecureQuestion{question, {this, [this, weightClass] { Switch(weightClass); }}});
}

void WeightClassToSwitchToScreen::Switch(std::uint8_t weightClass) {
    // Read before the request, because by the time it settles the fighter may already have his new
    // class.
    const std::string from = FighterHelper::WeightClassString(Subject()->WeightclassID());
    const auto switched = [this, from, weightClass] {
        // Copied before OnBack leaves this screen, since the message afterwards still needs the
        // name.
        const std::string name = ui::Markup::Escape(Subject()->GetFullName());
        OnBack();
        PopupSystem::Instance().ShowMessagePopup(Screens_WeightClassToSwitchToScreen::SwitchCompleted(
            name, from, FighterHelper::WeightClassString(weightClass)));
    };
    Ask(Operations::SwitchWeightClassOp, {.FighterId = Subject()->ID(), .Weightclass = weightClass},
        {.settled = {this, switched}});
}

}
