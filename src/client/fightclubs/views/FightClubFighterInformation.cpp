/*
 * Fills the two kinds of rows in the fighter lists: one reports how a fighter is doing in a club,
 * the other offers to join one. Both read the fighter through the participant of a FightClubEntry
 * and pass a press on to the entry's delegate, so the screen that made the entry decides what
 * happens. The join row also updates itself when a cooldown runs out.
 */
#include "client/fightclubs/views/FightClubFighterInformation.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/rules/GameEventHelper.h"
#include "texts/Tournaments.h"

namespace tolvex {

using TournamentController::FightClub;

DESCRIBE(FightClubFighterInformation, ui::ListRow) {
    FIELDS(face, name, note, level, header, description, medal, live, act);
    HANDLERS(ActionButtonPressed);
}

// The participant and its fighter must be set, because both are dereferenced at once. The club may
// be null and is passed on as a plain pointer.
void FightClubFighterInformation::Fill(const FightClubEntry& entry) {
    const FightClubParticipant& participant = *entry.participant;
    const FighterInfo& fighter = *participant.FighterData;
    onAction = entry.onAction;
    face->Show(fighter.GetAppearanceData());
    // Escaped so that characters in a fighter's name aren't read as markup by the label.
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    level->SetText(GlobalizationServiceFormatter::NumberToString(fighter.Level()));
    header->SetText(participant.GetDescriptionHeader());
    description->SetText(participant.GetDescription(entry.club.get()));
    description->SetColor(ui::Ink::Named(participant.IsActive() ? "text" : "secondary"));
    // The medal stands for a regular club that was won and is over: it is hidden while the fighter
    // is active again, and after event clubs.
    medal->SetActive(participant.HasWonLatestFightClub && !participant.IsActive() &&
                     !participant.LatestFightClubWasEvent);
    live->Object().SetActive(participant.IsActive());
    // Takes over the sprite's current alpha, so that only the color changes.
    live->SetColor(ui::Ink::Named(participant.LatestFightClubWasEvent ? "special" : "bad").WithAlpha(live->Alpha()));
    // Highlights the button if a reward can be claimed.
    const bool isPrize = participant.ParticipationState == ParticipantStatus::WaitingForClaim;
    SetButtonIsMain(*act, isPrize);
    SetButtonText(*act, participant.GetAction());
}

void FightClubFighterInformation::ActionButtonPressed() {
    onAction();
}

DESCRIBE(FightClubFighterJoin, ui::ListRow) {
    FIELDS(face, name, note, level, ticket, prize, act, firstPlaceRewards, inactiveReason);
    HANDLERS(ActionButtonPressed);
}

void FightClubFighterJoin::Fill(const FightClubEntry& entry) {
    // Copies the entry, because the button press and the countdown need it after Fill has
    // returned.
    shown = entry;
    const FighterInfo& fighter = *entry.participant->FighterData;
    face->Show(fighter.GetAppearanceData());
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    level->SetText(GlobalizationServiceFormatter::NumberToString(fighter.Level()));
    ticket->Object().SetActive(entry.isOfEvent);
    ticket->SetSpriteName(
        CurrencyTypeIconHelper::GetSpriteName(GameEventHelper::GetTicketType(fighter.WeightclassID())));
    firstPlaceRewards->Init(FightClub::GetFirstPlaceRewards(*entry.participant));
    SetupJoinPossibility();
}

// Shows either the button or one reason why the fighter can't join. It works from the stored entry
// alone, so the countdown can call it again.
void FightClubFighterJoin::SetupJoinPossibility() {
    using namespace ScriptLocalization;
    const FightClubParticipant& participant = *shown.participant;
    const bool hasPrize = participant.ParticipationState == ParticipantStatus::WaitingForClaim;
    const bool isStrongEnough = participant.IsHighEnoughLevelToJoin();
    const ServerDateTime rested = participant.CooldownFinishedTime();
    const bool canJoin = !hasPrize && isStrongEnough && rested.TimeHasExpired();
    act->SetActive(canJoin);
    prize->SetActive(canJoin && !shown.isOfEvent);
    inactiveReason->Object().SetActive(!canJoin);
    if (canJoin) return;
    // The order decides which reason is shown: a fighter with an unclaimed prize and too low a
    // level sees the prize first. The countdown is reached only if the cooldown is the sole
    // obstacle; at its end this method runs again and can turn the reason into the button.
    if (hasPrize)
        inactiveReason->OverrideLabelText(Screens_FightClub::PendingPrizeClaim);
    else if (!isStrongEnough)
        inactiveReason->OverrideLabelText(
            Screens_FightClub::FighterTooLowLevelToJoin(FightClub::GetRequiredLevelToJoinFightClub()));
    else
        inactiveReason->StartupNewCountdownWithCustomPrefixFormat(
            rested.DateTime, {this, [](const std::string& left) { return Screens_FightClub::RecoveredIn(left); }},
            {{0, {this, &FightClubFighterJoin::SetupJoinPossibility}}});
}

}
