#include "client/fightclubs/views/FightClubFighterInformation.h"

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

void FightClubFighterInformation::Fill(const FightClubEntry& entry) {
    const FightClubParticipant& participant = *entry.participant;
    const FighterInfo& fighter = *participant.FighterData;
    onAction = entry.onAction;
    face->Show(fighter.GetAppearanceData());
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    header->SetText(participant.GetDescriptionHeader());
    description->SetText(participant.GetDescription(entry.club.get()));
    description->SetColor(ui::Ink::Named(participant.IsActive() ? "text" : "secondary"));
    medal->SetActive(participant.HasWonLatestFightClub && !participant.IsActive() &&
                     !participant.LatestFightClubWasEvent);
    live->Object().SetActive(participant.IsActive());
    live->SetColor(ui::Ink::Named(participant.LatestFightClubWasEvent ? "special" : "bad"));
    // A prize that waits is the next sensible step.
    const bool isPrize = participant.ParticipationState == ParticipantStatus::WaitingForClaim;
    actionGround->SetSpriteName(isPrize ? "mainButton" : "quietButton");
    action->SetText(entry.action.empty() ? participant.GetAction() : entry.action);
    action->SetColor(ui::Ink::Named(isPrize ? "onAccent" : "text"));
}

void FightClubFighterInformation::ActionButtonPressed() {
    onAction();
}

}
