/*
 * Fills the screen shown before a weight class of a team matchup and moves on when its countdown
 * ends. Init takes the matchup and the shown fight from the shared MatchupEvening, and SectionOf
 * sorts the fight into one of four cases, which decides what is visible and what the texts say.
 * GoOn later reads the visible section back instead of a stored case: a held fight continues the
 * current Fight's flow, and the other cases load the next one.
 */
#include "client/fights/views/TVTVersusScreen.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/views/Fight.h"
#include "client/fights/views/TaleOfTheTape.h"
#include "client/player/GameLookups.h"
#include "client/seasons/MatchupEvening.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTTeamLights.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTVersusScreen, VekScreen) {
    FIELDS(defaultVersusSection, withoutFightSection, day, weightClassFight, winByDefaultFighterName, announcement,
           tape, winner, redTeamName, blueTeamName, winByDefaultTeamName, redTeamBadge, blueTeamBadge, teamLights,
           timer);
}

void TVTVersusScreen::Init() {
    VekScreen::Init();
    const MatchupEvening& evening = MatchupEvening::Instance();
    // Without a matchup nothing is filled in and no countdown starts. Past this point the shown
    // fight is dereferenced unchecked, so a matchup must come with one.
    if (!evening.Matchup()) return;
    const TVTMatchup& matchup = *evening.Matchup();
    const TVTFightInfo& fight = *evening.Shown();
    teamLights->Init(*matchup.RedTeamData(), *matchup.BlueTeamData());
    redTeamBadge->Init(*matchup.RedTeamData());
    blueTeamBadge->Init(*matchup.BlueTeamData());
    redTeamName->DisplayTeam(*matchup.RedTeamData());
    blueTeamName->DisplayTeam(*matchup.BlueTeamData());

    const std::string weightClass = FighterHelper::WeightClassString(fight.WeightClass);
    const VersusSectionType section = SectionOf(fight);
    const bool isHeld = section == VersusSectionType::DefaultSection;
    defaultVersusSection->SetActive(isHeld);
    withoutFightSection->SetActive(!isHeld);
    day->SetText(MatchupEvening::FightDay(matchup));
    // An excluded class hides this label, since the announcement below already names the weight
    // class.
    weightClassFight->Object().SetActive(section != VersusSectionType::ExcludedFight);
    weightClassFight->SetText(Screens_TVTVersusScreen::WeightClassFight(weightClass));
    if (isHeld) ShowFight(fight);
    if (section == VersusSectionType::WinByDefaultSection) ShowWinByDefault(fight);
    if (section == VersusSectionType::BothFightersMissingSection)
        announcement->SetText(Screens_FaceOffScreen_FaceOffElement_FightStatus::NoContest);
    if (section == VersusSectionType::ExcludedFight)
        announcement->SetText(Screens_FaceOffScreen_FaceOffElement::ExcludedWeightclass(weightClass));
    // After the last weight class, hides the text about the next fight. Uses alpha, because the timer does not change
    // it.
    if (!isHeld && !evening.Next()) timer->Object().GetComponent<ui::Label>()->SetAlpha(0);
    // The end time is counted from the server's clock. The entry for 0 calls GoOn, so the timer
    // has to run even when its text was hidden above.
    timer->StartupNewCountdown(
        CustomDate::ServerNow() + TimeSpan::FromSeconds(TeamVsTeamController::VersusScreenDuration()),
        isHeld ? Screens_TVTVersusScreen::FightStartsIn : Screens_TVTVersusScreen::NextFightStartsIn,
        {{0, {this, &TVTVersusScreen::GoOn}}});
}

// The order matters: exclusion outranks existing fight data, and the winner is asked for only when
// there is no fight. RedTeamIsWinner is tested for having a value, not for being true, so a stored
// false still means a win by default, for blue.
VersusSectionType TVTVersusScreen::SectionOf(const TVTFightInfo& fight) {
    if (fight.ThisWeightclassIsExcluded) return VersusSectionType::ExcludedFight;
    if (fight.FightData()) return VersusSectionType::DefaultSection;
    return fight.RedTeamIsWinner() ? VersusSectionType::WinByDefaultSection
                                   : VersusSectionType::BothFightersMissingSection;
}

// Shows the records from before the fight, because the new ones would reveal the result.
void TVTVersusScreen::ShowFight(const TVTFightInfo& fight) {
    const FightDTO& record = *Fight::Current()->Wrapper()->FightData;
    tape->Show(FighterHelper::WeightClassString(fight.WeightClass), *record.RedFighter, *record.BlueFighter);
}

void TVTVersusScreen::ShowWinByDefault(const TVTFightInfo& fight) {
    // Needs a winner to be set, which SectionOf has checked before Init calls this. False picks
    // the blue fighter and the blue team together.
    const bool isRed = *fight.RedTeamIsWinner();
    const TVTMatchup& matchup = *MatchupEvening::Instance().Matchup();
    const FighterPointer fighter = (isRed ? fight.RedFighter() : fight.BlueFighter())->FighterInfo();
    winner->Show(fighter->GetAppearanceData());
    winByDefaultFighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    winByDefaultTeamName->DisplayTeam(*(isRed ? matchup.RedTeamData() : matchup.BlueTeamData()));
    announcement->SetText(Screens_FaceoffScreen::WillWinByDefault);
}

void TVTVersusScreen::GoOn() {
    if (defaultVersusSection->ActiveSelf()) return Fight::Current()->ProceedScreenFlow();
    MatchupEvening::Instance().LoadNextFight();
}

bool TVTVersusScreen::FeedMessageAllowed(EFeedEventType type) const {
    return Util::FeedMessageAllowedDuringFight(type);
}

}
