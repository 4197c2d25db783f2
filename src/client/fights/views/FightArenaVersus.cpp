/*
 * Fills the screen that presents the fighters, using the records and ranks from before the fight.
 * Init first shows the tape with the occasion and both records in left and right order, and then
 * adds the championship section if FightManager holds a ranked matchup.
 */
#include "client/fights/views/FightArenaVersus.h"

#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/fights/FightManager.h"
#include "client/fights/views/TaleOfTheTape.h"
#include "client/fights/widgets/TrophyStake.h"
#include "client/player/DisplayTexts.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "texts/Arena.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightArenaVersus, VekScreen) {
    FIELDS(tape, championship, stake, leftDivision, rightDivision);
    HANDLERS(OnTap);
}

namespace {

std::string Occasion(const FightWrapper& fight) {
    const std::string kind = Util::GetDisplayName(fight.FightCategory);
    // The division can be null even for a ranked fight. Then the kind stands alone, as it does for
    // other categories.
    const auto division =
        fight.FightCategory == FightCategory::QuickFightRanked ? fight.LeftFighter->CurrentDivisionData() : nullptr;
    return division ? kind + " · " + Screens_ArenaLobby::Division(division->Name()) : kind;
}

}

void FightArenaVersus::Init() {
    VekScreen::Init();
    const FightWrapper& fight = *Subject()->Wrapper();
    const FightDTO& record = *fight.FightData;
    // Shows the records from before the fight, because the new ones would reveal the result.
    const bool leftIsRed = fight.IsLeftRed();
    tape->Show(Occasion(fight), *(leftIsRed ? record.RedFighter : record.BlueFighter),
               *(leftIsRed ? record.BlueFighter : record.RedFighter));

    // Null means that there is no stake to show, so Init hides the section and ends before
    // `matchup` is dereferenced.
    const OpponentFoundWrapper* const matchup = FightManager::Instance().LatestRankedOpponent();
    championship->SetActive(matchup != nullptr);
    if (!matchup) return;
    stake->Init(*matchup);
    for (const auto& badge : {leftDivision, rightDivision})
        badge->Object().SetActive(!fight.IsReplay);
    if (fight.IsReplay) return;
    // The ranks from before the fight, because the new ones would reveal the result.
    leftDivision->SetupIcon(fight.LeftFighter, matchup->SelfRank);
    rightDivision->SetupIcon(fight.RightFighter, matchup->OpponentRank);
}

}
