/*
 * Fills one side of a tournament match from its bracket, the fighter and the fight, of which the
 * last two may be null. A free function first derives the state from the bracket's winner and from
 * whether there is a fighter, and that state decides about the winner mark. The other texts and
 * objects depend directly on the fighter, the fight and the bracket.
 */
#include "client/fighters/widgets/FightInfoFighterDisplay.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Tournaments.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightInfoFighterDisplay, Component) {
    FIELDS(figure, fighterName, gymName, method, winnerMark, viewFighter);
    HANDLERS(OnInfoTap);
}

// If manager 7 has won, the side of manager 7 is POSTWINNER with a fighter and MISSINGWINNER
// without one, while the other side with a fighter is POST.
FighterDisplayState GetFighterDisplayState(const TournamentBracketDTO& bracket, bool isFirstSide, bool hasFighter) {
    using enum FighterDisplayState;
    const std::int64_t manager = (isFirstSide ? bracket.FirstManagerId : bracket.SecondManagerId).value_or(0);
    const bool isDecided = bracket.WinnerManagerId.has_value();
    const bool hasWon = isDecided && manager == *bracket.WinnerManagerId;
    if (hasFighter) return !isDecided ? PRE : hasWon ? POSTWINNER : POST;
    if (hasWon) return MISSINGWINNER;
    // Without a fighter, a decided bracket that has no rounds marks the loser as no contest. An
    // undecided one gives MISSING.
    return isDecided && bracket.Rounds.empty() ? NOCONTESTLOSER : MISSING;
}

void FightInfoFighterDisplay::Init(const FighterPointer& fighter, const TournamentBracketDTO& bracket,
                                   const FightDTO* fight, bool isFirstSide, const Delegate<bool>& onInfoTap) {
    onInfo = onInfoTap;
    isFirst = isFirstSide;
    const FighterDisplayState state = GetFighterDisplayState(bracket, isFirstSide, fighter != nullptr);
    winnerMark->SetActive(state == FighterDisplayState::MISSINGWINNER || state == FighterDisplayState::POSTWINNER);
    figure->Object().SetActive(fighter != nullptr);
    fighterName->SetText(fighter ? ui::Markup::Escape(fighter->GetFullName()) : "");
    const std::string gym = fighter ? fighter->fighterSimpleDTO()->Association : "";
    gymName->SetText(!fighter             ? ""
                     : Text::IsBlank(gym) ? Screens_Tournament::UnknownGym.Text()
                                          : ui::Markup::Escape(gym));
    // Both are needed, because the method and the round come from the fight. The number of its
    // rounds serves as the round in which it ended.
    const bool isTold = fighter && fight;
    method->SetText(isTold ? Screens_OfficialTournaments::ByMethodInRound(Util::GetFightResultString(fight->WinTypeId),
                                                                          fight->Rounds.size())
                           : "");
    const std::int64_t user = UserController::User()->Id;
    // An empty manager id never equals the user's id, so an open side doesn't count as the user's
    // own.
    const bool isOwnFight = bracket.FirstManagerId == user || bracket.SecondManagerId == user;
    viewFighter->SetActive(fighter && !isOwnFight && !bracket.WinnerFighterId);
    if (fighter) figure->Show(fighter->GetAppearanceData());
}

}
