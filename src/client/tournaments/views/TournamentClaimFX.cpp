/*
 * Works out what a tournament run earned and shows it in a popup. The claim is computed first from
 * the fighter and team, then handed to the popup as its subject, so the figures shown are those
 * from before the claim. Refresh fills the popup, and for a winner Shown starts a timed routine
 * that moves the belt onto the fighter.
 */
#include "client/tournaments/views/TournamentClaimFX.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/player/DisplayTexts.h"
#include "client/tournaments/OfficialTournaments.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/enums/TournamentDay.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

DESCRIBE(TournamentClaimFX, PopupPanel) {
    FIELDS(figure, fighterName, what, stageName, skillPoints, rewards, cup, belt);
}

TournamentClaim TournamentClaim::Of(const FighterPointer& fighter, const TournamentTeamDTO& team) {
    const bool hasWon = team.TournamentPlacement == 1;
    const std::int32_t stage = team.TournamentPlacementStage;
    const FighterSimpleDTO& held = *fighter->fighterSimpleDTO();
    // Skill points are capped by the room the fighter has left, counting both spent and unassigned
    // points. If the stage gives 5 and there is room for 2, the claim holds 2.
    return {fighter, hasWon, stage, OfficialTournaments::GetStageRewards(fighter->Level(), stage, hasWon),
            std::min(OfficialTournaments::GetStageSkillpointRewards(fighter->Level(), stage, hasWon),
                     FighterSkillHelper::GetRoomForSkillPoints(held.SumSkills +
                                                               held.UnassignedFighterSkillPoints.value_or(0)))};
}

void TournamentClaimFX::Refresh() {
    using namespace Screens_OfficialTournaments_ClaimFX;
    const TournamentClaim& claim = Subject();
    AppearanceData fightOutfit = claim.fighter->GetAppearanceData();
    // Empties the list in a local copy, so the figure starts without these items; PutOnBelt later
    // shows the full appearance again.
    fightOutfit.AvailableWearableStuff.clear();
    figure->Show(fightOutfit);
    figure->Moves()->DisplayMoves({UI_Fighter_Moves::IDLE_BREATHING});
    belt->SetActive(claim.hasWon);
    fighterName->SetText(ui::Markup::Escape(claim.fighter->GetFullName()));
    what->SetText(claim.hasWon ? WonThe.Text() : MadeItTo.Text());
    stageName->SetText(Util::GetLocalizedOfficialTournamentDayString(static_cast<TournamentDay>(claim.stage)));
    cup->SetActive(claim.hasWon);
    rewards->Init(claim.rewards);
    skillPoints->Object().SetActive(claim.skillPoints > 0);
    skillPoints->SetText(AlongWithXSkillpoints(claim.skillPoints));
}

void TournamentClaimFX::Shown() {
    if (Subject().fighter && Subject().hasWon) StartRoutine(PutOnBelt());
}

// The fighter puts the belt on after the text; the delay matches the template.
Routine TournamentClaimFX::PutOnBelt() {
    constexpr double seen = 3.1;
    co_await Seconds(seen);
    // The separate belt object goes away in the same step in which the figure gets its full
    // outfit, so the two are not seen together.
    belt->SetActive(false);
    figure->Show(Subject().fighter->GetAppearanceData());
    figure->Moves()->DisplayMovesOnce({UI_Fighter_Moves::CHEER, UI_Fighter_Moves::IDLE});
}

}
