/*
 * Shows one matchup between two teams: the fighters of each side by weight class, the score, a
 * timer, and the chosen fight in detail with one button for the next step. An automatic win gets a
 * simpler view with just the winning team. Otherwise RefreshScreen follows the matchup's events
 * and calls ShowAll, which fills the fighter displays and then the chosen fight. StatusOf decides
 * what may be seen of a fighter, and the displays and the detail view take the fighters they draw
 * through FighterOf. Weight classes count from 1, and their displays sit at the index one below.
 */
#include "client/seasons/views/TVTFaceoffScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Markup.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Tween.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/MatchupEvening.h"
#include "client/seasons/RosterChoice.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonFighters.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTTeamLights.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTFaceoffFighterDisplay, Component) {
    FIELDS(content, chosen, portraitFrame, edgeGlow, edgeGlowTweener, portrait, fighterNameLabel, statusLabel,
           weightClassLabel, healthBar, lockIcon, lockPop, chosenFighterFlash, isYourFighterChosenRedDot);
    HANDLERS(Press);
}
DESCRIBE(TVTFaceoffScreen, VekScreen) {
    FIELDS(existingMatchupParent, noContestParent, teamLights, redFighters, blueFighters, redTeamBadge, blueTeamBadge,
           winningTeamBadge, redTeamName, blueTeamName, winningTeamName, stageCounter, scoreCounter, weightclassLabel,
           fightStatusLabel, winOrWonLabel, pointsLabel, redManager, blueManager, redStatus, blueStatus,
           redWinnerIndicator, blueWinnerIndicator, figures, stateTimer, smoke, leftSmoke, rightSmoke, step);
    HANDLERS(OnStep);
}

namespace {

TeamVsTeamController& Matches() {
    return TeamVsTeamController::Instance();
}

LocalizedTerm WhyNoFighter(const TVTFightInfo& fight, TVTActiveRosterSlotStatus status, std::int64_t teamID) {
    using namespace Screens_FaceOffScreen_FaceOffElement;
    // StatusOf reports an excluded weight class as MissingFighter too, so this check has to come
    // first, or the text would say that the team has no fighter.
    if (fight.ThisWeightclassIsExcluded) return Screens_FaceOffScreen_FaceOffElement_FightStatus::NoContest;
    if (status == TVTActiveRosterSlotStatus::MissingFighter) return NoFighter;
    // What is left is Hidden. The other team may well have a fighter who is withheld, so its text
    // says unknown instead of not chosen.
    if (UserController::UserTeam().IsUserTeam(teamID)) return Screens_FaceoffScreen_FaceOffElement::NoFighterChosen;
    return UnknownFighter;
}

bool IsOwn(const TeamFighterPointer& fighter) {
    return fighter && fighter->FighterInfo()->IsInMyGym();
}

}

// Fighters

TVTActiveRosterSlotStatus TVTFaceoffFighterDisplay::StatusOf(const TVTFightInfo& fight, bool isRed,
                                                             std::int64_t teamID) {
    using enum TVTActiveRosterSlotStatus;
    using enum TVTFightState;
    const TeamFighterPointer& fighter = isRed ? fight.RedFighter() : fight.BlueFighter();
    // An excluded weight class outranks everything else. Once the fight has data, the fighter is
    // no longer checked for being missing, and the status comes from the lines below.
    if (fight.ThisWeightclassIsExcluded || (!fight.FightData() && fight.IsFighterMissing(fighter)))
        return MissingFighter;
    // A side without a fighter and one whose fighter is withheld get the same status, so the
    // status doesn't give away which it is.
    if (!fighter || Matches().HideFightersDataInTVT(fight, teamID, fighter)) return Hidden;
    // Winner and Loser need Revealed. A Decided fight is still NeutralLocked, so the display
    // doesn't mark its winner yet.
    if (fight.FightState() != Revealed) return fight.FightState() == SettingActiveRoster ? Neutral : NeutralLocked;
    return fight.RedTeamIsWinner() == isRed ? Winner : Loser;
}

TeamFighterPointer TVTFaceoffFighterDisplay::FighterOf(const TVTFightInfo& fight, bool isRed, std::int64_t teamID) {
    using enum TVTActiveRosterSlotStatus;
    // Turns a withheld fighter into null, so that name, look and health can't show who it is. Use
    // this instead of RedFighter or BlueFighter for a fighter who is drawn.
    const TVTActiveRosterSlotStatus status = StatusOf(fight, isRed, teamID);
    if (status == Hidden || status == MissingFighter) return nullptr;
    return isRed ? fight.RedFighter() : fight.BlueFighter();
}

void TVTFaceoffFighterDisplay::Show(const TVTFightInfo& fight, bool isRed, std::int64_t teamID) {
    using enum TVTActiveRosterSlotStatus;
    constexpr float outOfIt = 0.45F;
    const TVTActiveRosterSlotStatus status = StatusOf(fight, isRed, teamID);
    const TeamFighterPointer fighter = FighterOf(fight, isRed, teamID);
    content->SetAlpha(status == Loser || status == MissingFighter ? outOfIt : 1);
    const bool isLive = fight.FightState() == TVTFightState::OngoingFight;
    edgeGlow->Object().SetActive(isLive || status == Winner);
    // Outside a running fight the tween goes back to its start before it is disabled. Otherwise
    // the glow that a winner keeps could stop at a value from the middle of the animation.
    if (!isLive) edgeGlowTweener->ResetToBeginning();
    edgeGlowTweener->SetEnabled(isLive);
    // Must be set before AnimateChanges, which plays lockPop only if this icon is active.
    lockIcon->SetActive(status == NeutralLocked && !fight.FightHasStarted());
    // 0 stands for no visible fighter, so a fighter who appears or disappears counts as a change.
    AnimateChanges(fighter ? fighter->ID() : 0, status);
    healthBar->Object().SetActive(fighter != nullptr);
    weightClassLabel->Object().SetActive(!fighter);
    weightClassLabel->SetText(FighterHelper::WeightClassString(fight.WeightClass));
    // IsOwn is false for null, so *fighter is reached only with a fighter. The comparison relies
    // on the order of the states in the enum.
    isYourFighterChosenRedDot->SetActive(IsOwn(fighter) && fight.FightState() <= TVTFightState::FightersLockedIn &&
                                         Matches().HaveUnSeenStatusUpdate(*fighter));
    const auto result = fight.GetResultType();
    // A winner without a result type gets the increase of 1 in place of the way of winning.
    statusLabel->SetText(status != Winner ? ""
                         : result         ? Util::LocalizedWinType(*result)
                                          : Game_Common::UnitIncrease(1));
    if (!fighter) {
        portrait->Clear();
        fighterNameLabel->SetText(WhyNoFighter(fight, status, teamID));
        return;
    }
    portrait->Show(fighter->FighterInfo()->GetAppearanceData());
    fighterNameLabel->SetText(ui::Markup::Escape(fighter->FighterInfo()->GetFullName()));
    // At least 1, to avoid a division by zero; 75 health of 150 fills half the bar.
    const auto most = static_cast<float>(std::max(fighter->FighterInfo()->fighterSimpleDTO()->MaxHealth, 1));
    healthBar->SetValue(static_cast<float>(fight.GetTimeBasedHP(isRed)) / most);
}

// Only changes that happen while the player is watching.
void TVTFaceoffFighterDisplay::AnimateChanges(std::int64_t fighterID, TVTActiveRosterSlotStatus status) {
    const auto play = [](ui::Tween& tween) {
        tween.ResetToBeginning();
        tween.PlayForward();
    };
    // displayedFighterID is empty until the first Show, so that one plays nothing. Later a change
    // from 0 to 42 flashes, and so does one from 42 to 0.
    if (displayedFighterID && *displayedFighterID != fighterID) play(*chosenFighterFlash);
    if (displayedFighterID && currentStatus != status && lockIcon->ActiveSelf()) play(*lockPop);
    // Stored last, because both checks above compare with the previous values.
    displayedFighterID = fighterID;
    currentStatus = status;
}

// The fighter's health before the fight, or after it.
std::string TVTFaceoffFighterDisplay::HealthText(const TVTFightInfo& fight, bool isRed, std::int64_t teamID) {
    using enum TVTActiveRosterSlotStatus;
    using namespace Screens_FaceOffScreen;
    const TeamFighterPointer fighter = FighterOf(fight, isRed, teamID);
    if (!fighter) return {};
    const TVTActiveRosterSlotStatus status = StatusOf(fight, isRed, teamID);
    const auto most = std::max(fighter->FighterInfo()->fighterSimpleDTO()->MaxHealth, 1);
    const std::string health =
        GlobalizationServiceFormatter::PercentToString(static_cast<double>(fight.GetTimeBasedHP(isRed)) / most);
    // The result is looked at for the loser alone. Otherwise the winner by KO would be described
    // as knocked out too.
    const auto result = status == Loser ? fight.GetResultType() : std::nullopt;
    if (status == Neutral || status == NeutralLocked) return StartingHealth(health);
    if (result == FightResultTypesEnum::Submission) return RecoverStatus;
    if (result == FightResultTypesEnum::KO || result == FightResultTypesEnum::TKO) return KnockedOutStatus;
    // Winners end here, and so do losers without a knockout or submission: 30 health of 120 gives
    // 25 percent.
    return RemainingHealth(health);
}

void TVTFaceoffFighterDisplay::Choose(bool isChosen) {
    chosen->Object().SetActive(isChosen);
}

void TVTFaceoffFighterDisplay::SetTeamColor(Color color) {
    for (const auto& tinted : {chosen, portraitFrame, edgeGlow})
        tinted->SetColor(color);
}

// Match

void TVTFaceoffScreen::Init() {
    VekScreen::Init();
    const bool isContested = !Subject()->IsAutomaticWin();
    existingMatchupParent->SetActive(isContested);
    noContestParent->SetActive(!isContested);
    // An automatic win has no opposing team, so it has to leave before the data of both teams is
    // dereferenced.
    if (!isContested) return ShowNoContest();
    const TVTMatchup& matchup = *Subject();
    redTeamBadge->Init(*matchup.RedTeamData());
    blueTeamBadge->Init(*matchup.BlueTeamData());
    const Color red = TVTTeamLights::ColorOf(*matchup.RedTeamData());
    const Color blue = TVTTeamLights::ColorOf(*matchup.BlueTeamData());
    teamLights->Init(*matchup.RedTeamData(), *matchup.BlueTeamData());
    leftSmoke->SetColor(red);
    rightSmoke->SetColor(blue);
    stageCounter->SetText(MatchupEvening::FightDay(matchup));
    for (const auto& [side, color] : {std::pair(&redFighters, red), std::pair(&blueFighters, blue)})
        for (const auto& fighter : *side) {
            fighter->SetTeamColor(color);
            // Added here and not in RefreshScreen, where a repeated refresh would add the handler
            // again and one press would be handled twice.
            fighter->OnPressed += {this, &TVTFaceoffScreen::HandlePressed};
        }
}

void TVTFaceoffScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle("");
    // Releases the lock that WatchFightLive or ReplayFight took, so the button works again after a
    // return to the screen.
    spamLock = false;
    // Comes before the return for an automatic win, so that such a matchup counts as seen too.
    if (Matches().LastMatchupID() == Subject()->ID()) {
        UserPlayerPrefs::SetDateTime(Constant::PlayerPref::SeenLastMatchup, CustomDate::ServerNow());
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTFightNotSeen);
    }
    if (Subject()->IsAutomaticWin()) return;
    Follow(true);
    ShowAll();
}

void TVTFaceoffScreen::Hidden() {
    // Follow dereferences the subject, so it can't be called without one.
    if (Subject()) Follow(false);
    VekScreen::Hidden();
}

void TVTFaceoffScreen::Follow(bool follows) {
    // Removing first keeps each handler registered once, however often the screen is refreshed, so
    // one update isn't drawn several times.
    Subject()->OnUpdatedMatchup -= {this, &TVTFaceoffScreen::HandleMatchup};
    Subject()->OnAnyFightUpdated -= {this, &TVTFaceoffScreen::HandleFight};
    if (!follows) return;
    Subject()->OnUpdatedMatchup += {this, &TVTFaceoffScreen::HandleMatchup};
    Subject()->OnAnyFightUpdated += {this, &TVTFaceoffScreen::HandleFight};
}

bool TVTFaceoffScreen::IsOfTournament() const {
    // Asks for the phase at the start of the bracket, not the present one, so a matchup keeps its
    // kind when the season moves on.
    return SeasonClock::GetCurrentPhase(Subject()->BracketStartTime()) == TeamVsTeamPhase::Championship;
}

// There is no opposing team.
void TVTFaceoffScreen::ShowNoContest() {
    const TVTMatchup& matchup = *Subject();
    winningTeamBadge->Init(*matchup.WinnerTeam());
    winningTeamName->DisplayTeam(*matchup.WinnerTeam(), true);
    // The win by default counts from the start of the bracket; until then the text speaks of the
    // future.
    winOrWonLabel->SetText(ServerDateTime::TimeHasExpired(matchup.BracketStartTime())
                               ? Screens_FaceOffScreen::WonThisMatchup
                               : Screens_FaceoffScreen::WillWinByDefault);
    pointsLabel->SetText(IsOfTournament() ? std::string(Screens_FaceOffScreen::ProceedsToNextRound)
                                          : Game_Common::UnitIncrease(GlobalizationServiceFormatter::NumberToString(
                                                ConfigHelper::Get(ConfigTypes::tvt_points_gained_from_no_contest))));
}

std::int64_t TVTFaceoffScreen::TeamOf(bool isRed) const {
    // Dereferences the team data, so it must not be called for a side without a team.
    return (isRed ? Subject()->RedTeamData() : Subject()->BlueTeamData())->TeamId();
}

void TVTFaceoffScreen::ShowAll() {
    for (const TVTFightPointer& fight : Subject()->TVTFights()) {
        // Weight class 1 goes to place 0. A weight class of 0 would wrap to a huge index, so the
        // classes must run from 1 to the number of displays.
        const std::size_t place = fight->WeightClass - 1U;
        redFighters[place]->Show(*fight, true, TeamOf(true));
        blueFighters[place]->Show(*fight, false, TeamOf(false));
    }
    ShowScore();
    ShowTime();
    // A weight class chosen by the player survives updates. Until there is one, the view moves on
    // with the fights, for example to the one that has just gone live. ShowChosen reads
    // shownClass, so this comes first.
    shownClass = chosenClass.value_or(MostInteresting());
    ShowChosen();
}

void TVTFaceoffScreen::ShowScore() {
    constexpr float lost = 0.5F;
    const TVTMatchup& matchup = *Subject();
    const int red = matchup.RedScore();
    const int blue = matchup.BlueScore();
    const auto write = [](int score) { return GlobalizationServiceFormatter::NumberToString(score); };
    scoreCounter->SetText(red + blue == 0 ? std::string()
                                          : Screens_FaceoffScreen::TvtMatchupScore(write(red), write(blue)));
    // Compared with true and with false separately below, so a value that equals neither leaves
    // both names at full strength and marks no winner.
    const auto redWins = matchup.IsRedTeamWinner();
    teamLights->ShowWinner(redWins);
    redTeamName->DisplayTeam(*matchup.RedTeamData(), redWins == true);
    blueTeamName->DisplayTeam(*matchup.BlueTeamData(), redWins == false);
    redTeamName->TeamNameLabel().SetAlpha(redWins == false ? lost : 1);
    blueTeamName->TeamNameLabel().SetAlpha(redWins == true ? lost : 1);
    redWinnerIndicator->SetActive(redWins == true && IsOfTournament());
    blueWinnerIndicator->SetActive(redWins == false && IsOfTournament());
}

void TVTFaceoffScreen::ShowTime() {
    using namespace Game_TeamVsTeam_MatchupStateTimer;
    const TVTMatchup& matchup = *Subject();
    const DateTime next = matchup.GetNextStateChangeTime();
    const TVTMatchupState state = matchup.GetCurrentState();
    smoke->SetActive(state == TVTMatchupState::Countdown || state == TVTMatchupState::FightsActive);
    switch (state) {
    case TVTMatchupState::ActiveRosterSelection:
        return stateTimer->StartupNewCountdown(next, ActiveRosterSelection);
    case TVTMatchupState::FinalTweaks:
        return stateTimer->StartupNewCountdown(next, FinalTweaks);
    case TVTMatchupState::Countdown:
        return stateTimer->StartupNewCountdown(next, Countdown);
    case TVTMatchupState::FightsActive:
        return stateTimer->OverrideLabelText(FightsActive);
    case TVTMatchupState::Expired:
        // The end time is dereferenced, so an expired matchup must have one.
        return stateTimer->StartNewCountUp(ServerDateTime(*matchup.BracketEndTime()), Expired);
    }
}

// The running fight or the next one. Before the match, one with the player's own fighter, or else the first.
std::uint8_t TVTFaceoffScreen::MostInteresting() const {
    using enum TVTFightState;
    const auto& fights = Subject()->TVTFights();
    // The highest rank wins, and max_element returns the first of equals: ranks 1, 2, 3, 3 give
    // the third fight. The player's own fighter therefore counts only while no fight is running or
    // waiting. The list must not be empty, as the result is dereferenced.
    const auto interest = [&](const TVTFightPointer& fight) {
        return fight->FightState() == OngoingFight                         ? 4
               : fight->FightState() == WaitingForOtherFight               ? 3
               : IsOwn(fight->RedFighter()) || IsOwn(fight->BlueFighter()) ? 2
               : !fight->ThisWeightclassIsExcluded                         ? 1
                                                                           : 0;
    };
    return (*std::ranges::max_element(fights, {}, interest))->WeightClass;
}

TVTFightPointer TVTFaceoffScreen::Chosen() const {
    return Subject()->GetTVTFight(shownClass);
}

void TVTFaceoffScreen::HandlePressed(TVTFaceoffFighterDisplay& pressed) {
    for (std::size_t i = 0; i < redFighters.size(); ++i) {
        // Set on each pass, and the loop ends at the pressed display, so the value left is the
        // pressed side. Pressing the third blue display gives true and weight class 3.
        looksAtBlue = blueFighters[i].Get() == &pressed;
        if (!looksAtBlue && redFighters[i].Get() != &pressed) continue;
        // A set chosenClass marks a choice by the player, which ShowAll keeps and LookedAt
        // follows.
        chosenClass = shownClass = static_cast<std::uint8_t>(i + 1);
        return ShowChosen();
    }
}

// The player's own fighter, until the player selects another one.
TeamFighterPointer TVTFaceoffScreen::LookedAt(const TVTFightInfo& fight) const {
    // Without a choice, blue is taken only if its fighter is the player's own; if neither is, the
    // result is red.
    const bool isBlue = chosenClass ? looksAtBlue : IsOwn(fight.BlueFighter());
    return isBlue ? fight.BlueFighter() : fight.RedFighter();
}

// Shows both fighters in the cage.
void TVTFaceoffScreen::ShowChosen() {
    const TVTFightPointer fight = Chosen();
    for (std::size_t i = 0; i < redFighters.size(); ++i) {
        redFighters[i]->Choose(i + 1 == shownClass);
        blueFighters[i]->Choose(i + 1 == shownClass);
    }
    weightclassLabel->SetText(FighterHelper::WeightClassString(shownClass));
    fightStatusLabel->SetText(StatusText(*fight));
    const auto next = StepWith(fight);
    step->Object().SetActive(next.has_value());
    if (next) SetButtonText(*step, next->text);

    const TeamFighterPointer red = TVTFaceoffFighterDisplay::FighterOf(*fight, true, TeamOf(true));
    const TeamFighterPointer blue = TVTFaceoffFighterDisplay::FighterOf(*fight, false, TeamOf(false));
    redManager->SetText(red ? ui::Markup::Escape(red->ManagerName()) : "");
    blueManager->SetText(blue ? ui::Markup::Escape(blue->ManagerName()) : "");
    redStatus->SetText(TVTFaceoffFighterDisplay::HealthText(*fight, true, TeamOf(true)));
    blueStatus->SetText(TVTFaceoffFighterDisplay::HealthText(*fight, false, TeamOf(false)));
    // A key for the pair in the cage: IDs 12 and 34 give "12 34", and no visible fighter counts as
    // 0. The space keeps 1 and 23 apart from 12 and 3.
    const std::string wanted = std::to_string(red ? red->ID() : 0) + " " + std::to_string(blue ? blue->ID() : 0);
    // An update with the same two fighters stops here, so the figures aren't set up anew each
    // time. Whatever can change during a fight, such as status and health, has to be set above
    // this line.
    if (std::exchange(standing, wanted) == wanted) return;
    figures->Object().SetActive(red || blue);
    const auto lookOf = [](const TeamFighterPointer& fighter) { return fighter->FighterInfo()->GetAppearanceData(); };
    if (red && blue)
        figures->ShowFaceOff(lookOf(red), lookOf(blue));
    else if (red || blue)
        figures->Show(lookOf(red ? red : blue));
}

TVTFightPointer TVTFaceoffScreen::FirstIn(TVTFightState state) const {
    const auto& fights = Subject()->TVTFights();
    // Searches in the order of the matchup's list, so for waiting fights the result is the next in
    // line.
    const auto found = std::ranges::find(fights, state, &TVTFightInfo::FightState);
    return found == fights.end() ? nullptr : *found;
}

std::string TVTFaceoffScreen::StatusText(const TVTFightInfo& fight) const {
    using enum TVTFightState;
    switch (fight.FightState()) {
    case ExcludedWeightclass:
        return Screens_FaceOffScreen_FaceOffElement::ExcludedWeightclass(
            FighterHelper::WeightClassString(fight.WeightClass));
    case OngoingFight:
        return Game_Fight::live;
    case WaitingForOtherFight:
        // Compares addresses, so fight must be the object from the matchup's list and not a copy.
        // The first waiting fight gets the text, and those after it stay blank.
        return &fight == FirstIn(WaitingForOtherFight).get()
                   ? std::string(Screens_FaceoffScreen_FaceOffElement::WaitingForPrevious)
                   : std::string();
    case Decided:
    case Revealed:
        break;
    default:
        return {};
    }
    const auto result = fight.GetResultType();
    // A fight that is over but has no result type is shown as no contest.
    if (!result) return Screens_FaceOffScreen_FaceOffElement_FightStatus::NoContest;
    switch (*result) {
    case FightResultTypesEnum::Submission:
        return Screens_FaceoffScreen::WonBySubmission;
    case FightResultTypesEnum::KO:
        return Screens_FaceoffScreen::WonByKO;
    case FightResultTypesEnum::TKO:
        return Screens_FaceoffScreen::WonByTKO;
    case FightResultTypesEnum::Points:
        return Screens_FaceoffScreen::DecidedByPoints;
    case FightResultTypesEnum::Draw:
        return Game_Fight::draw;
    default:
        return Screens_FaceoffScreen::Finished;
    }
}

// Actions

std::optional<TVTFaceoffScreen::Step> TVTFaceoffScreen::StepWith(const TVTFightPointer& fight) {
    using namespace Screens_FaceOffScreen_FaceOffElement;
    using enum TVTFightState;
    switch (fight->FightState()) {
    case SettingActiveRoster:
        // Only the text depends on the player's rights; the button opens the same roster screen in
        // each case.
        return Step{RosterText(*fight), {this, [this, fight] { ViewPassiveRoster(fight->WeightClass); }}};
    case FightersLockedIn: {
        // Pressing the other fighter of the same fight can change this button, since LookedAt
        // follows the pressed side. The text differs for a fighter of the player, while the action
        // is the same.
        const FighterPointer fighter = LookedAt(*fight)->FighterInfo();
        return Step{fighter->IsInMyGym() ? Screens_FaceoffScreen::SetGameplan : Details,
                    {this, [fighter] { SeasonFighters::OpenFighterDetails(fighter, FightersLockedIn); }}};
    }
    case OngoingFight:
    case WaitingForOtherFight: { // the selected fight follows the running one
        // With weight class 3 selected and waiting while class 1 is live, the button opens the
        // fight of class 1. While no fight is running there is no button.
        const TVTFightPointer running = FirstIn(OngoingFight);
        if (!running) return std::nullopt;
        return Step{Screens_ArenaLobby::Watch, {this, [this, running] { WatchFightLive(*running); }}};
    }
    case Revealed:
        // ReplayFight dereferences the fight data, so a fight revealed without any gets no button.
        if (!fight->FightData()) return std::nullopt;
        return Step{Screens_FightInfo::Replay, {this, [this, fight] { ReplayFight(*fight); }}};
    default:
        return std::nullopt;
    }
}

// Officers choose fighters for their own team; everybody else can only view the roster.
std::string TVTFaceoffScreen::RosterText(const TVTFightInfo& fight) const {
    using namespace Screens_FaceOffScreen_FaceOffElement;
    const auto& own = UserController::UserTeam().UserTeamData();
    const bool isRed = own && own->TeamId() == TeamOf(true);
    const bool isOwnMatch = isRed || (own && own->TeamId() == TeamOf(false));
    // Without a team own is null and isOwnMatch is false, so the condition is met before own is
    // dereferenced.
    if (!isOwnMatch || !own->IsUserAllowedToSetActiveTVTRoster(UserController::CurrentOrLastUserID()))
        return PassiveRoster;
    // In the player's own match, a team that isn't red is blue.
    return (isRed ? fight.RedFighter() : fight.BlueFighter()) ? SwitchFighter : SelectFighter;
}

void TVTFaceoffScreen::OnStep() {
    // Works the step out anew on the press, so the action fits the present state of the fight and
    // not the one last drawn. If no step is left, the press does nothing.
    if (const auto next = StepWith(Chosen())) next->take();
}

void TVTFaceoffScreen::ViewPassiveRoster(std::uint8_t weightClass) const {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_PassiveRosterScreen, RosterChoice{Subject(), weightClass});
}

void TVTFaceoffScreen::WatchFightLive(const TVTFightInfo& fight) {
    // exchange returns the old value: the first press finds false and opens the fight, a second
    // one finds true and does nothing. ReplayFight shares this lock, so either action blocks both
    // until the next refresh.
    if (!std::exchange(spamLock, true)) MatchupEvening::Instance().WatchFightLive(Subject(), fight);
}

void TVTFaceoffScreen::ReplayFight(const TVTFightInfo& fight) {
    if (!std::exchange(spamLock, true))
        FightManager::Instance().LoadReplay(fight.FightData()->Id, FightCategory::TeamVsTeam);
}

}
