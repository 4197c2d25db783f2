/*
 * Turns one fight club participant into a list row with the fighter's face, name, weight class,
 * description and a single button. The texts come from the entry, while the row picks the colours,
 * the medal and the live mark from its participation flags. Fill also keeps the entry's delegate,
 * which ActionButtonPressed runs later.
 */
#include "client/fighters/views/FightClubFighterInformation.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"

namespace tolvex {

DESCRIBE(FightClubFighterInformation) {
    d.Base<ui::ListRow>()
        .Field("face", &FightClubFighterInformation::face)
        .Field("name", &FightClubFighterInformation::name)
        .Field("note", &FightClubFighterInformation::note)
        .Field("header", &FightClubFighterInformation::header)
        .Field("description", &FightClubFighterInformation::description)
        .Field("medal", &FightClubFighterInformation::medal)
        .Field("live", &FightClubFighterInformation::live)
        .Field("actionGround", &FightClubFighterInformation::actionGround)
        .Field("action", &FightClubFighterInformation::action)
        .Handler("ActionButtonPressed", &FightClubFighterInformation::ActionButtonPressed);
}

void FightClubFighterInformation::Fill(const FightClubParticipant& entry) {
    const FighterInfo& fighter = *entry.FighterData;
    // Replaced with each fill, so a press acts for the entry now shown.
    onAction = entry.onAction;
    face->Show(fighter.GetAppearanceData());
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    header->SetText(entry.GetDescriptionHeader());
    description->SetText(entry.GetDescription());
    description->SetColor(ui::Ink::Named(entry.IsActive() ? "text" : "secondary"));
    // Needs a won latest club that wasn't an event and a fighter who isn't active. The live mark
    // needs an active one, so the two are never shown together.
    medal->SetActive(entry.HasWonLatestFightClub && !entry.IsActive() && !entry.LatestFightClubWasEvent);
    live->Object().SetActive(entry.IsActive());
    live->SetColor(ui::Ink::Named(entry.LatestFightClubWasEvent ? "special" : "bad"));
    // A prize that waits is the next sensible step.
    const bool isPrize = entry.ParticipationState == ParticipantStatus::WaitingForClaim;
    actionGround->SetSpriteName(isPrize ? "mainButton" : "quietButton");
    action->SetText(entry.GetAction());
    action->SetColor(ui::Ink::Named(isPrize ? "onAccent" : "text"));
}

void FightClubFighterInformation::ActionButtonPressed() {
    onAction();
}

}
