/*
 * Shows both teams' possible fighters for one weight class of a matchup, and lets officers assign
 * one of their own. UpdateData copies the rosters into the two sides, ShowWeightclass and ShowSide
 * narrow them to the displayed class, and ShowStanding draws the figures, highlights and buttons.
 * Two kinds of state steer this: the fighter standing on each side, and the single pressed fighter
 * that the details and select buttons act on. Changing the class clears both, after which ShowSide
 * picks new defaults. Once the active roster is locked, UpdateData and OnSelect send the player
 * away instead.
 */
#include "client/seasons/views/TVTPassiveRosterScreen.h"

#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonFighters.h"
#include "client/seasons/TeamVsTeamController.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTPassiveRosterElement, Component) {
    FIELDS(filledSlotParent, emptySlotParent, chosen, portraitFrame, portrait, nameLabel, healthBar, note,
           activeIndicator, isYourFighterSelected);
    HANDLERS(Press);
}
DESCRIBE(TVTPassiveRosterScreen, VekScreen) {
    FIELDS(redElements, blueElements, teams, teamLights, redBadge, blueBadge, redTeamName, blueTeamName,
           weightclassDropdown, weightClassSwitchTween, excludedWeightClassLabel, timer, figures, details, select);
    HANDLERS(OnNextWeightclass, OnPreviousWeightclass, OnDetails, OnSelect);
}

// Without a fighter only the two slot parents are switched, because the remaining widgets are
// given their values from the fighter.
void TVTPassiveRosterElement::UpdateFighter(const TeamFighterPointer& entry, std::optional<bool> isActive) {
    constexpr float notChosen = 0.6F;
    fighter = entry;
    filledSlotParent->SetActive(fighter != nullptr);
    emptySlotParent->SetActive(!fighter);
    if (!fighter) return;
    portrait->Show(fighter->FighterInfo()->GetAppearanceData());
    nameLabel->SetText(ui::Markup::Escape(fighter->FighterInfo()->GetFullName()));
    // An empty optional equals neither false nor true. A fighter whose assignment is hidden
    // therefore keeps full opacity here and gets no active indicator below, so the look gives
    // nothing away.
    nameLabel->SetAlpha(isActive == false ? notChosen : 1);
    healthBar->SetValue(fighter->Health());
    const auto penalty = ConfigHelper::GetInt(ConfigTypes::tvt_submission_penalty);
    // A resting fighter's note has the remaining part of the penalty and the whole. With a penalty
    // of 5 and a cooldown of 2 it gets 3 and 5, and a cooldown above the penalty counts as 0
    // remaining.
    note->SetText(fighter->IsResting()
                      ? Screens_PassiveRoster::Recovering(std::max(penalty - fighter->Cooldown(), 0), penalty)
                      : GlobalizationServiceFormatter::PercentToString(fighter->Health()));
    activeIndicator->SetActive(isActive == true);
    isYourFighterSelected->SetActive(isActive == true &&
                                     TeamVsTeamController::Instance().HaveUnSeenStatusUpdate(*fighter));
}

void TVTPassiveRosterElement::Choose(bool isChosen) {
    chosen->Object().SetActive(isChosen);
}

void TVTPassiveRosterElement::SetTeamColor(Color color) {
    chosen->SetColor(color);
    portraitFrame->SetColor(color);
}

void TVTPassiveRosterScreen::Init() {
    VekScreen::Init();
    displayedWeightclass = Subject().weightClass;
    TVTMatchup& matchup = *Subject().matchup;
    // The sides point at this screen's own element lists. This has to be set before the lambda
    // below runs, because it colours the elements through that pointer.
    sides[0].elements = &redElements;
    sides[1].elements = &blueElements;
    const auto show = [](Side& side, const std::shared_ptr<TeamData>& team, TeamBadge& badge,
                         TVTTeamNameDisplay& name) {
        if (!team) return; // no fight: neither side is shown
        side.teamID = team->TeamId();
        badge.Init(*team);
        name.DisplayTeam(*team);
        for (const auto& element : *side.elements)
            element->SetTeamColor(TVTTeamLights::ColorOf(*team));
    };
    show(sides[0], matchup.RedTeamData(), *redBadge, *redTeamName);
    show(sides[1], matchup.BlueTeamData(), *blueBadge, *blueTeamName);
    // The lights take both teams by reference, so they are only initialised, and only visible,
    // when both exist.
    const bool hasBothTeams = matchup.RedTeamData() && matchup.BlueTeamData();
    teamLights->Object().SetActive(hasBothTeams);
    if (hasBothTeams) teamLights->Init(*matchup.RedTeamData(), *matchup.BlueTeamData());
    for (const Side& side : sides)
        for (const auto& element : *side.elements)
            element->OnPressed += {this, &TVTPassiveRosterScreen::ElementPressed};
    std::vector<ui::DropDownItemData> classes;
    // An item's id is the class number as text. WeightclassChosen turns it back into a number, and
    // ShowWeightclass uses the same form to select an item.
    for (std::uint8_t one = 1; one <= TeamVsTeamData::WeightClasses; ++one)
        classes.push_back({std::to_string(one), FighterHelper::WeightClassString(one)});
    weightclassDropdown->Init(std::move(classes), {this, &TVTPassiveRosterScreen::WeightclassChosen},
                              std::to_string(displayedWeightclass));
    matchup.OnUpdatedMatchup += {this, [this](const TVTMatchup&) {
                                     // UpdateData can end in the popup that leaves the screen, so
                                     // updates that arrive while the screen is hidden are skipped.
                                     // RefreshScreen loads the rosters itself.
                                     if (Object().ActiveInHierarchy()) UpdateData();
                                 }};
}

void TVTPassiveRosterScreen::RefreshScreen() {
    ChangeCrossPanelTitle("");
    // When the countdown reaches 0, UpdateData asks the matchup again whether the active roster
    // may still be set.
    timer->StartupNewCountdown(Subject().matchup->WhenDoesActiveRosterLock(), {},
                               {{0, {this, &TVTPassiveRosterScreen::UpdateData}}});
    UpdateData();
}

void TVTPassiveRosterScreen::UpdateData() {
    const TVTMatchup& matchup = *Subject().matchup;
    if (!matchup.StillAllowedToSetActiveRoster()) return EjectUserFromScreen();
    sides[0].roster = matchup.RedTeamPassiveRoster();
    sides[1].roster = matchup.BlueTeamPassiveRoster();
    // The pressed fighter may have left both rosters with this update. Forgetting them lets
    // ShowSide select a new default and keeps the buttons from acting on someone who is gone.
    if (std::ranges::count(sides[0].roster, pressed) + std::ranges::count(sides[1].roster, pressed) == 0)
        pressed = nullptr;
    ShowWeightclass();
}

void TVTPassiveRosterScreen::Step(int by) {
    constexpr int classes = TeamVsTeamData::WeightClasses;
    // Classes count from 1, so the sum is done from 0 and shifted back. Adding the number of
    // classes first keeps the left side of % from going negative: from class 1 with a step of -1,
    // (0 - 1 + classes) % classes + 1 gives the last class. A step of 1 from the last class gives
    // 1.
    ChangeWeightclass(static_cast<std::uint8_t>((displayedWeightclass - 1 + by + classes) % classes + 1));
}

void TVTPassiveRosterScreen::WeightclassChosen(const ui::DropDownItemData& item, bool byPlayer) {
    // ShowWeightclass sets the dropdown too, and treating that as a choice would clear the
    // selection again. An id that can't be read as a number keeps the displayed class.
    if (byPlayer) ChangeWeightclass(item.IdAs<std::uint8_t>().value_or(displayedWeightclass));
}

void TVTPassiveRosterScreen::ChangeWeightclass(std::uint8_t to) {
    displayedWeightclass = to;
    // ShowSide doesn't choose a default while a fighter is pressed, so the one from the previous
    // class has to go before the new class is shown.
    pressed = nullptr;
    for (Side& side : sides)
        side.standing = nullptr;
    ShowWeightclass();
    // Starts the fade-in from the beginning, wherever a drag has left the tween.
    weightClassSwitchTween->SetAndApply(0);
    weightClassSwitchTween->PlayForward();
}

bool TVTPassiveRosterScreen::WantsDrag(Vector2 moved) const {
    // Takes only drags that are more horizontal than vertical. An exactly diagonal one is refused.
    return std::abs(moved.x) > std::abs(moved.y);
}

// The teams fade out during a drag and fade in again when the drag goes back.
void TVTPassiveRosterScreen::OnDragMoved(Vector2 delta) {
    constexpr float fadesOver = 700;
    swiped += delta.x;
    // The distance counts in both directions: 350 to the left or to the right sets the tween to
    // 0.5, and 700 sets it to 0.
    weightClassSwitchTween->SetAndApply(1 - std::abs(swiped) / fadesOver);
}

void TVTPassiveRosterScreen::OnDragLeft() {
    constexpr float swipeTreshold = 120;
    // A drag that ends less than 120 from its start changes no class and just fades the teams in
    // again. A swipe to the left, such as -150, goes to the next class, and one to the right goes
    // to the previous.
    if (std::abs(swiped) < swipeTreshold) return weightClassSwitchTween->PlayForward();
    Step(swiped < 0 ? 1 : -1);
}

void TVTPassiveRosterScreen::ShowWeightclass() {
    const std::string name = FighterHelper::WeightClassString(displayedWeightclass);
    const TVTFightPointer fight = Subject().matchup->GetTVTFight(displayedWeightclass);
    // A class without a fight is treated like an excluded one: the teams give way to the label.
    const bool isHeld = fight && !fight->ThisWeightclassIsExcluded;
    weightclassDropdown->ExternalSelection(std::to_string(displayedWeightclass));
    // This has to come before ShowStanding, which reads the active state of this object to decide
    // whether figures and buttons may appear.
    teams->SetActive(isHeld);
    excludedWeightClassLabel->Object().SetActive(!isHeld);
    excludedWeightClassLabel->SetText(Screens_FaceOffScreen_FaceOffElement::ExcludedWeightclass(name));
    if (isHeld)
        for (Side& side : sides)
            ShowSide(side, *fight);
    ShowStanding();
}

void TVTPassiveRosterScreen::ShowSide(Side& side, const TVTFightInfo& fight) {
    TeamFighters shown = side.roster;
    // A fighter's slot holds the number of their weight class. The filter works on a copy, since
    // the side's full roster is needed again for the other classes.
    std::erase_if(shown,
                  [&](const auto& fighter) { return fighter->Slot() != static_cast<int>(displayedWeightclass); });
    const auto isActive = [&](const TeamFighterPointer& fighter) -> std::optional<bool> {
        // Empty for a free place and for a fighter whose data must stay hidden in this fight. Such
        // a fighter isn't taken as the assigned one further down either.
        if (!fighter || TeamVsTeamController::Instance().HideFightersDataInTVT(fight, side.teamID, fighter)) return {};
        return fighter->Status == TeamVsTeamFighterStatus::Assigned;
    };
    for (std::size_t i = 0; i < side.elements->size(); ++i) {
        const TeamFighterPointer fighter = i < shown.size() ? shown[i] : nullptr;
        (*side.elements)[i]->UpdateFighter(fighter, isActive(fighter));
    }
    // A fighter who is no longer among those of this class can't stay in the cage.
    if (std::ranges::count(shown, side.standing) == 0) side.standing = nullptr;
    // The projection turns each fighter into the optional from isActive, and only a known true
    // matches. An assigned fighter moves into an empty cage place but doesn't push out one whom
    // the player has put there.
    const auto active = std::ranges::find(shown, std::optional(true), isActive);
    if (!side.standing && active != shown.end()) side.standing = *active;
    // Selects a fighter of the player's own team first: the assigned one, or else the first in the roster.
    if (pressed || !UserController::UserTeam().IsUserTeam(side.teamID) || shown.empty()) return;
    if (!side.standing) side.standing = shown.front();
    pressed = side.standing;
}

void TVTPassiveRosterScreen::ShowStanding() {
    const auto lookOf = [](const TeamFighterPointer& fighter) { return fighter->FighterInfo()->GetAppearanceData(); };
    // The pair holds copies of the two pointers, and binding it to a reference keeps it alive to
    // the end of the method.
    const auto& [red, blue] = std::pair(sides[0].standing, sides[1].standing);
    figures->Object().SetActive(teams->ActiveSelf() && (red || blue));
    if (red && blue)
        figures->ShowFaceOff(lookOf(red), lookOf(blue));
    else if (red || blue)
        figures->Show(lookOf(red ? red : blue));
    // Free places have a null fighter, which would equal an empty selection. The first check keeps
    // them from being highlighted when nobody is pressed.
    for (const Side& side : sides)
        for (const auto& element : *side.elements)
            element->Choose(element->Fighter() && element->Fighter() == pressed);
    details->Object().SetActive(teams->ActiveSelf() && pressed);
    select->Object().SetActive(teams->ActiveSelf() && MaySend(pressed));
}

void TVTPassiveRosterScreen::ElementPressed(TVTPassiveRosterElement& element) {
    if (!element.Fighter()) return;
    pressed = element.Fighter();
    // Only the side whose roster has the fighter changes, so the other side's fighter stays and
    // the two can face each other.
    for (Side& side : sides)
        if (std::ranges::count(side.roster, pressed) > 0) side.standing = pressed;
    ShowStanding();
}

// Officers can assign a fit fighter of their own team who isn't assigned yet.
bool TVTPassiveRosterScreen::MaySend(const TeamFighterPointer& fighter) const {
    const auto& own = UserController::UserTeam().UserTeamData();
    const auto isOwn = [&](const Side& side) {
        return own && side.teamID == own->TeamId() && std::ranges::count(side.roster, fighter) > 0;
    };
    // The order matters: the null check comes before the fighter is read, and isOwn is true only
    // if the player has a team, so own can be used in the last condition.
    return fighter && fighter->Status == TeamVsTeamFighterStatus::Accepted && !fighter->IsResting() &&
           std::ranges::any_of(sides, isOwn) &&
           own->IsUserAllowedToSetActiveTVTRoster(UserController::CurrentOrLastUserID());
}

void TVTPassiveRosterScreen::OnDetails() {
    // Needs a pressed fighter and a fight in the displayed class. ShowStanding keeps the button
    // hidden unless both are there.
    const TVTFightPointer fight = Subject().matchup->GetTVTFight(displayedWeightclass);
    SeasonFighters::OpenFighterDetails(pressed->FighterInfo(), fight->FightState());
}

void TVTPassiveRosterScreen::OnSelect() {
    // The lock can fall while the screen is open, so it is checked again before the request is
    // sent.
    if (!Subject().matchup->StillAllowedToSetActiveRoster()) return EjectUserFromScreen();
    TeamVsTeamController::Instance().ChangeTeamVsTeamFighterStatus(pressed->ID(), TeamVsTeamFighterStatus::Assigned,
                                                                   {});
}

void TVTPassiveRosterScreen::EjectUserFromScreen() {
    // The timer, matchup updates and the select button can all lead here. The flag stays true
    // after the first call, so later calls return early and the popup appears once.
    if (std::exchange(isEjectingUser, true)) return;
    PopupSystem::Instance().ShowMessagePopup(Screens_PassiveRoster::SeclectionEnded, [] {
        ScreensManager::Instance().ReturnToScreentype(Screens::TeamVsTeam_FaceOffScreen, Screens::Main);
    });
}

}
