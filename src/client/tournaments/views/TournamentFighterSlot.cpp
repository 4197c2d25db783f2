/*
 * Shows one slot as free, closed, locked or taken by a fighter. Show stores the entry, derives a
 * status from it and switches the sections to match; for a taken slot it then fills in the
 * fighter, the result and the rewards. Whether there is a fight to watch comes from the brackets,
 * which arrive through a callback. Taps hand the stored entry to the owner's delegates.
 */
#include "client/tournaments/views/TournamentFighterSlot.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterHelper.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/tournaments/TournamentRecords.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/enums/TournamentDay.h"
#include "texts/Common.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

DESCRIBE(TournamentFighterSlot, Component) {
    FIELDS(fighterPortrait, fighterNameLabel, level, weightclassLabel, eliminatedLabel, signedUpFighterSection,
           selectFighterSection, tooLateSection, lockedSection, claimButton, liveButton, replayButton, rewardDisplay);
    HANDLERS(OnTapSelectFighter, OnTapViewBrackets, OnTapClaim, OnTapWatch);
}

// The order of the checks decides. Without a team the slot depends on whether joining is open. A
// team still taking part is Active whatever its rewards. Once it is out, no available rewards
// means Claimed, and available ones count as Claimable or Eliminated depending on whether claiming
// has opened.
FighterSlotStatus TournamentFighterSlot::StatusOf(const Entry& entry) {
    using enum FighterSlotStatus;
    if (!entry.second) return OfficialTournaments::IsTournamentsOpenToJoin() ? Empty : Blocked;
    if (TournamentTeamDTOExt::IsParticipating(*entry.second)) return Active;
    if (!entry.second->RewardsAvailable) return Claimed;
    return OfficialTournaments::IsTournamentRewardsClaimable() ? Claimable : Eliminated;
}

void TournamentFighterSlot::Show(const Entry& entry) {
    using enum FighterSlotStatus;
    shown = entry;
    currentStatus = StatusOf(entry);
    const bool isUnlocked = UserController::UserUnlocks().IsUnlocked(Unlocks::Tournaments);
    selectFighterSection->SetActive(isUnlocked && currentStatus == Empty);
    selectFighterSection->GetComponent<ui::Button>()->SetInteractable(Gym::Current()->HighestFighterLevel() >=
                                                                      OfficialTournaments::MinFightersLevelToJoin());
    tooLateSection->SetActive(isUnlocked && currentStatus == Blocked);
    // A player without the unlock who already has an entry still sees the fighter, because the
    // locked section needs a status below Active.
    lockedSection->SetActive(!isUnlocked && currentStatus < Active);
    signedUpFighterSection->SetActive(currentStatus >= Active);
    // Below Active the entry has no team, so the pointers read from here on may be null.
    if (currentStatus < Active) return;

    const FighterInfo& fighter = *entry.first;
    const TournamentTeamDTO& team = *entry.second;
    fighterPortrait->Show(fighter.GetAppearanceData());
    fighterNameLabel->SetText(ui::Markup::Escape(fighter.GetFullName()));
    level->SetText(std::to_string(fighter.Level()));
    weightclassLabel->SetText(FighterHelper::WeightClassString(fighter.WeightclassID()));
    eliminatedLabel->Object().SetActive(currentStatus != Active);
    eliminatedLabel->SetText(
        team.TournamentPlacement == 1
            ? Game_Common::Winner.Text()
            : Screens_OfficialTournaments::EliminatedIn(Util::GetLocalizedOfficialTournamentDayString(
                  static_cast<TournamentDay>(team.TournamentPlacementStage))));
    // Stays empty unless the status is Claimable, and an empty list hides both the button and the
    // reward display.
    const ItemIdCounts rewards =
        currentStatus == Claimable
            ? OfficialTournaments::GetStageRewards(fighter.Level(), team.TournamentPlacementStage, !team.IsEliminated)
            : ItemIdCounts();
    claimButton->SetActive(!rewards.empty());
    rewardDisplay->Object().SetActive(!rewards.empty());
    if (!rewards.empty()) rewardDisplay->Init(rewards);
    ShowFights();
}

// Prefers a running fight to finished ones.
void TournamentFighterSlot::ShowFights() {
    // Both buttons are hidden before asking, so a slot that is reused doesn't keep the buttons of
    // its former entry while the answer is pending.
    liveButton->SetActive(false);
    replayButton->SetActive(false);
    const std::int64_t tournament = shown.second->Tournament->Id;
    const auto show = [this, tournament](const TournamentBracketsCache* brackets) {
        // The slot may show another entry by the time the brackets arrive; an answer for a
        // different tournament is dropped.
        if (!brackets || !shown.second || shown.second->Tournament->Id != tournament) return;
        const bool isLive = brackets->LiveUserBracket() != nullptr;
        liveButton->SetActive(isLive);
        replayButton->SetActive(!isLive && brackets->ReplayUserBracket());
    };
    OfficialTournaments::Instance().GetBrackets(tournament, {this, show});
}

}
