/*
 * Shows the result of one fight in a matchup of two teams and leads on to the next. Init fills in
 * the score, the names and the judges' verdict, while the statistics appear row by row in a
 * routine. ShowNext starts a countdown to the next fight or, if there is none, EndEvening; both
 * lead to LoadNextFight. The fight itself comes from Subject, but the score and the schedule come
 * from the shared MatchupEvening, which must have a matchup and a shown fight by then.
 */
#include "client/fights/views/TVTResultScreen.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Widget.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/widgets/BreakdownStatItem.h"
#include "client/fights/widgets/Verdict.h"
#include "client/player/DisplayTexts.h"
#include "client/seasons/MatchupEvening.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTTeamLights.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "texts/Fights.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTResultScreen, VekScreen) {
    FIELDS(teamLights, redTeamBadge, blueTeamBadge, redFighterTeamName, blueFighterTeamName, scoreLabel, condition,
           redFighterName, blueFighterName, redFighterWinnerIndicator, blueFighterWinnerIndicator, judgesScore,
           judgesScoreElements, statsGrid, statItemTemplate, nextFightContainer, nextWeightClass, nextFightTimer);
    HANDLERS(ExitFightAndReturnToMatchup);
}

void TVTResultScreen::Init() {
    VekScreen::Init();
    ShowScore();
    ShowNames();
    // ShowVerdict fills the elements, and its result decides whether the judges' part is visible
    // at all.
    judgesScore->SetActive(ShowVerdict(*Subject()->Wrapper()->FightData, Subject()->Left().ID(), judgesScoreElements));
    StartRoutine(ShowStatistics());
    ShowNext();
}

// Shows the score right after this fight, without later results.
void TVTResultScreen::ShowScore() {
    const TVTMatchup& matchup = *MatchupEvening::Instance().Matchup();
    constexpr double secondsUntilTold = 5;
    // The score is taken as it stood five seconds after this fight's end. For an end at 20:00:00
    // that is 20:00:05, so this fight's point is included but a later fight's isn't. FightEnd must
    // have a value here.
    const DateTime then = *MatchupEvening::Instance().Shown()->FightEnd() + TimeSpan::FromSeconds(secondsUntilTold);
    teamLights->Init(*matchup.RedTeamData(), *matchup.BlueTeamData());
    redTeamBadge->Init(*matchup.RedTeamData(), false);
    blueTeamBadge->Init(*matchup.BlueTeamData(), false);
    redFighterTeamName->DisplayTeam(*matchup.RedTeamData());
    blueFighterTeamName->DisplayTeam(*matchup.BlueTeamData());
    // The new point is green, and the other team's badge is dimmed.
    constexpr float other = 0.5F;
    // This has three states: red won, blue won or no winner. It is therefore compared with true
    // and false separately; without a winner both comparisons fail, so no score is green and both
    // badges keep their full alpha.
    const auto redWins = MatchupEvening::Instance().Shown()->RedTeamIsWinner();
    scoreLabel->SetText(
        Screens_FaceoffScreen::TvtMatchupScore(WriteScore(matchup.RedScoreUnspoiled(then), redWins == true),
                                               WriteScore(matchup.BlueScoreUnspoiled(then), redWins == false)));
    redTeamBadge->Object().GetComponent<ui::Widget>()->SetAlpha(redWins == false ? other : 1);
    blueTeamBadge->Object().GetComponent<ui::Widget>()->SetAlpha(redWins == true ? other : 1);
}

void TVTResultScreen::ShowNames() {
    constexpr float lost = 0.5F;
    const Fight& fight = *Subject();
    const auto winner = fight.Wrapper()->GetWinnerID();
    const auto show = [&](const ParticipantData& side, ui::Label& name, SceneObject& indicator) {
        name.SetText(ui::Markup::Escape(side.FullName()));
        // A draw has no winner ID and would match neither fighter, so it is tested first;
        // otherwise both names would be dimmed. The indicators need no such test, as neither is
        // shown in a draw.
        name.SetAlpha(!winner || winner == side.ID() ? 1 : lost);
        indicator.SetActive(winner == side.ID());
    };
    show(fight.Left(), *redFighterName, *redFighterWinnerIndicator);
    show(fight.Right(), *blueFighterName, *blueFighterWinnerIndicator);
    condition->SetText(winner
                           ? std::string(Game_Fight::winBy(Util::LocalizedWinType(fight.Wrapper()->FightResultType())))
                           : std::string(Game_Fight::draw));
}

Routine TVTResultScreen::ShowStatistics() {
    // Both breakdowns are read once before the first wait, so that all rows come from the same
    // state of the fight.
    const BreakdownScore red = Subject()->Left().GetMatchBreakdown();
    const BreakdownScore blue = Subject()->Right().GetMatchBreakdown();
    for (const std::uint8_t group : BreakdownScore::ShowGroupIds) {
        BreakdownStatItem* const item = statItemTemplate.Make(statsGrid.Get());
        item->Init(group);
        item->Show(red.Of(group), blue.Of(group));
        // The rows follow each other at this interval, the first without delay. With five groups,
        // the last one would appear after 0.8 s.
        co_await RealSeconds(0.2);
    }
}

void TVTResultScreen::ShowNext() {
    MatchupEvening& evening = MatchupEvening::Instance();
    const TVTFightPointer next = evening.Next();
    nextFightContainer->SetActive(next != nullptr);
    // Without a next fight there is no time to count down to, so the way on is left to a routine
    // with a fixed wait.
    if (!next) {
        StartRoutine(EndEvening());
        return;
    }
    nextWeightClass->SetText(
        Screens_TVTResultScreen::NextFightWeightClass(FighterHelper::WeightClassString(next->WeightClass)));
    // The entry for 0 loads the next fight when the countdown has run out. It is bound to the
    // evening and not to this screen.
    nextFightTimer->StartupNewCountdown(evening.NextFightTime(), Screens_TVTResultScreen::NextFightStartIn,
                                        {{0, {&evening, &MatchupEvening::LoadNextFight}}});
}

// After the last fight, this tells the player that it was the last one.
Routine TVTResultScreen::EndEvening() {
    co_await RealSeconds(TeamVsTeamController::ResultScreenDuration());
    MatchupEvening::Instance().LoadNextFight();
}

void TVTResultScreen::ExitFightAndReturnToMatchup() {
    // The exchange returns the old value of the lock, so only the first press calls Leave and
    // repeated ones do nothing.
    if (!std::exchange(exitFightSpamLock, true)) MatchupEvening::Instance().Leave();
}

}
