/*
 * Shows the passive roster of the player's team, one row per weight class with a slot for each
 * place. The screen shows the roster data at hand right away, requests it from the controller, and
 * shows the list again once it has arrived. Each row filters the fighters of its class and hands
 * them to its slots, and a tap on a slot opens the fighter's details.
 */
#include "client/seasons/views/TVTRosterOverviewScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterHelper.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/SeasonFighters.h"
#include "client/seasons/TeamVsTeamController.h"
#include "texts/TeamVsTeam.h"

#include <numeric>

namespace tolvex {

DESCRIBE(TVTRosterOverviewFighterSlot, Component) {
    FIELDS(fighterPortrait, button, fighterName, ownedFighterIndicator, assignedIndicator, emptyPlace);
    HANDLERS(OnTap);
}
DESCRIBE(TVTRosterOverviewElement, ui::ListRow) {
    FIELDS(weightclassLabel, fighterSlots);
}
DESCRIBE(TVTRosterOverviewScreen, VekScreen) {
    FIELDS(classes);
}

// Sets every part for both cases, so a slot that is filled again keeps nothing of its previous
// fighter.
void TVTRosterOverviewFighterSlot::Init(const TeamFighterPointer& fighter) {
    shown = fighter;
    button->SetInteractable(fighter != nullptr);
    emptyPlace->SetActive(!fighter);
    const bool isOwned = fighter && fighter->FighterInfo()->IsInMyGym();
    ownedFighterIndicator->SetActive(isOwned);
    const auto& team = UserController::UserTeam().UserTeamData();
    // The assignment appears only to a player who may see hidden choices, and whether the fighter
    // is their own goes into that decision. Without a team the mark stays off.
    assignedIndicator->SetActive(
        fighter && fighter->Status == TeamVsTeamFighterStatus::Assigned && team &&
        team->IsUserAllowedToViewHiddenTVTChoices(UserController::CurrentOrLastUserID(), isOwned));
    fighterName->SetText(fighter ? ui::Markup::Escape(fighter->FighterInfo()->LastName()) : "");
    if (fighter)
        fighterPortrait->Show(fighter->FighterInfo()->GetAppearanceData());
    else
        fighterPortrait->Clear();
}

void TVTRosterOverviewFighterSlot::OnTap() {
    if (shown) SeasonFighters::OpenFighterDetails(shown->FighterInfo());
}

void TVTRosterOverviewElement::Fill(const std::uint8_t& weightClass) {
    weightclassLabel->SetText(FighterHelper::WeightClassString(weightClass));
    TeamFighters picked =
        TeamVsTeamController::Instance().UserTeamVsTeamData().GetTVTFightersWithWeightClass(weightClass);
    std::erase_if(picked, [](const TeamFighterPointer& fighter) { return !fighter->IsInPassiveRoster(); });
    // With 4 slots and 2 picked fighters, slots 0 and 1 get them and the others get null. Picked
    // fighters beyond the last slot aren't shown.
    for (std::size_t place = 0; place < fighterSlots.size(); ++place)
        fighterSlots[place]->Init(place < picked.size() ? picked[place] : nullptr);
}

void TVTRosterOverviewScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(ScriptLocalization::Screens_TVTRosterOverviewScreen::Title);
    ShowRoster(true);
    TeamVsTeamController::Instance().GetTeamVsTeamRoster({this, &TVTRosterOverviewScreen::ShowRoster});
}

void TVTRosterOverviewScreen::ShowRoster(bool isLoaded) {
    // After a failed request the list from the first call stays as it is.
    if (!isLoaded) return;
    std::vector<std::uint8_t> all(TeamVsTeamData::WeightClasses);
    // Fills the list with the class numbers 1, 2, 3 and so on, up to the number of weight classes.
    std::iota(all.begin(), all.end(), std::uint8_t{1});
    classes->Show(all);
}

}
