/*
 * Builds a team's season page and keeps it current. RefreshScreen shows what is cached, then
 * requests the team, the roster and, through UpdateScreen, the division standing. The standing's
 * answer redraws the page and, for members, asks for the last and next match IDs, after which the
 * next match itself may be loaded. ShowSeason redraws the sections from whatever is known at that
 * moment, so it runs after several of these steps. Phase countdowns, event updates and regained
 * focus lead back to UpdateScreen and start the chain again.
 */
#include "client/seasons/views/TVTLandingScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/seasons/Screens.h"
#include "client/seasons/views/SeasonRewards.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "shared/data/Storage.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/TeamVsTeam.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;
using enum TeamVsTeamPhase;

DESCRIBE(TVTLandingScreen, VekScreen) {
    FIELDS(backgroundBadge, teamBadge, teamNameDisplay, timeline, seasonStatus, rewardSection, seasonProgressSection,
           division, seasonProgress, headStartBadge, divisionSubtitle, headStartDisclaimer, missingSeasonLabel,
           firstSeasonTeaserParent, firstSeasonTeaserTimer, registrationButton, reviewButton, nextMatchupButton,
           lastMatchupButton, bracketsButton, divisionsButton, teamRosterButton, nextMatchupRedDot,
           nextMatchupLiveIndicator, betaDisclaimer);
    HANDLERS(OnClaim, OnRegistration, OnReview, OnNextMatchup, OnLastMatchup, OnBrackets, OnTeamRoster, OnDivisions,
             OnTeamRecord, ShowBetaPopup);
}

namespace {

// Key in the saved preferences; with another key, players who have already seen the popup would
// get it once more.
constexpr auto betaInfoSeen = "TVTBetaSeasonInfoSeen";

TeamVsTeamController& TeamSeason() {
    return TeamVsTeamController::Instance();
}

bool HasSeason() {
    return SeasonClock::TeamVsTeamEventData() != nullptr;
}

}

void TVTLandingScreen::Init() {
    VekScreen::Init();
    // 0 stands for no team; IsMember relies on this.
    teamId = Subject().value_or(UserController::UserTeam().TeamID().value_or(0));
    UserController::UserTeam().OnTeamChanged += {this, &TVTLandingScreen::ShowSeason};
    const bool isBeta = SeasonClock::IsBetaTestSeason();
    betaDisclaimer->SetActive(isBeta);
    // The popup opens by itself only once, on the first visit during a beta season. The disclaimer
    // above stays for the whole season.
    if (!isBeta || UserPlayerPrefs::GetBool(betaInfoSeen)) return;
    UserPlayerPrefs::SetBool(betaInfoSeen, true);
    ShowBetaPopup();
}

void TVTLandingScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_TopTeams::TeamVsTeam);
    // Listening starts before the requests below, so that no event they cause is missed.
    Listen(true);
    TeamsController& teams = TeamsController::Instance();
    if (const auto known = teams.GetCachedTeam(teamId)) ShowTeam(known);
    // teamData survives hiding the screen, so a team loaded once isn't requested again when the
    // player returns.
    if (!teamData) teams.GetTeamData(teamId, {this, &TVTLandingScreen::ShowTeam});
    // The result is ignored: the page is redrawn whether or not the roster could be loaded.
    if (IsMember()) TeamSeason().GetTeamVsTeamRoster({this, [this](bool) { ShowSeason(); }});
    GameEventController::Instance().GetCurrentGameEvents({}, false);
    UpdateScreen();
}

void TVTLandingScreen::Hidden() {
    // Handlers are taken off only if the screen was initialized, and before the base class hides
    // it, the reverse of the order in RefreshScreen.
    if (IsInited()) Listen(false);
    VekScreen::Hidden();
}

// Takes the handlers off first in either case. RefreshScreen may run several times without Hidden
// in between, and each run would otherwise add another registration, so that one event would
// update the page twice or more.
void TVTLandingScreen::Listen(bool isHere) {
    auto& events = GameEventController::Instance();
    auto& focus = Service::Get<IFrameHookService>().onApplicationFocusGained;
    focus -= {this, &TVTLandingScreen::UpdateScreen};
    events.OnEventStageRewardsUpdated -= {this, &TVTLandingScreen::HandleStageRewards};
    events.OnGameEventsUpdated -= {this, &TVTLandingScreen::HandleEvents};
    TeamSeason().OnLastAndNextMatchupIDsRefreshed -= {this, &TVTLandingScreen::RefreshNextMatchupAvailability};
    if (!isHere) return;
    focus += {this, &TVTLandingScreen::UpdateScreen}; // much may have changed meanwhile
    events.OnEventStageRewardsUpdated += {this, &TVTLandingScreen::HandleStageRewards};
    events.OnGameEventsUpdated += {this, &TVTLandingScreen::HandleEvents};
    TeamSeason().OnLastAndNextMatchupIDsRefreshed += {this, &TVTLandingScreen::RefreshNextMatchupAvailability};
}

void TVTLandingScreen::HandleStageRewards(GameEventType type) {
    if (type == GameEventType::TeamVsTeam) UpdateScreen();
}

bool TVTLandingScreen::IsMember() const {
    // The test for 0 keeps a player without a team from counting as a member of team 0.
    return teamId != 0 && UserController::UserTeam().IsUserTeam(teamId);
}

void TVTLandingScreen::ShowTeam(const std::shared_ptr<TeamData>& team) {
    teamData = team;
    teamBadge->Init(*team);
    teamNameDisplay->DisplayTeam(*team, true);
    backgroundBadge->Init(team->WrappedDTO()->BadgeIcon, team->WrappedDTO()->BadgeBackground, -1, false);
}

// Shows the known data at once, then loads the team's standing and its next match.
void TVTLandingScreen::UpdateScreen() {
    ShowSeason();
    // Only the first load is covered. Once there is a standing, it stays visible while a newer one
    // loads. The lambda owns the cover, so the cover lasts as long as the request holds on to its
    // callback.
    const auto show = [this, cover = standing ? nullptr : CoverScreen()](const auto* status) {
        ShowDivisionStatus(status);
    };
    TeamSeason().GetTeamVsTeamDivisionStatus(teamId, {this, show});
}

void TVTLandingScreen::ShowDivisionStatus(const GetTeamVsTeamDivisionStatusResponse* status) {
    // A failed request keeps the earlier standing on the page.
    if (!status) return;
    standing = SeasonStanding(*status);
    ShowSeason();
    // The match IDs come back through OnLastAndNextMatchupIDsRefreshed, and so to
    // RefreshNextMatchupAvailability.
    if (IsMember()) TeamSeason().RefreshLastAndNextMatchupIDs();
}

void TVTLandingScreen::RefreshNextMatchupAvailability(std::optional<std::int64_t>, std::optional<std::int64_t> next) {
    constexpr double drawing = 4; // seconds in which the server draws the first matches of a phase
    // Looks up the phase of four seconds ago, because right after a change the IDs may still
    // belong to the phase before. If Qualification starts at 12:00:00 and the IDs arrive at
    // 12:00:01, the lookup at 11:59:57 gives Approval. This differs from the current phase, so the
    // page is updated again four seconds later, when the lookup at 12:00:01 gives Qualification.
    phaseOfMatchups = SeasonClock::GetCurrentPhase(CustomDate::ServerNow() - TimeSpan::FromSeconds(drawing));
    if (phaseOfMatchups != SeasonClock::GetCurrentPhase()) CallLater({this, &TVTLandingScreen::UpdateScreen}, drawing);
    // A match the controller already holds is drawn at once. Otherwise the callback ignores its
    // argument, since NextMatchup reads the match from the controller.
    if (next && !TeamSeason().GetMatchup(*next))
        TeamSeason().GetTeamVsTeamBracket(*next, {this, [this](const MatchupPointer&) { ShowSeason(); }}, true);
    else
        ShowSeason();
}

// Each section checks for itself whether the season and the standing are there, so this can run
// before loading has finished.
void TVTLandingScreen::ShowSeason() {
    ShowMissingSeason();
    UpdateSeasonStatus();
    UpdateSeasonProgress();
    UpdateSeasonReward();
    UpdateButtons();
}

// Before the first season there is no earlier season to show.
void TVTLandingScreen::ShowMissingSeason() {
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::TeamVsTeam);
    // At most one of the two notices is visible: with a season neither, with a start still to come
    // the teaser, otherwise the label. willCome also implies that row isn't null, which the timer
    // below needs.
    const bool willCome = !HasSeason() && row && !ServerDateTime::TimeHasExpired(row->StartTime);
    missingSeasonLabel->SetActive(!HasSeason() && !willCome);
    firstSeasonTeaserParent->SetActive(willCome);
    // The countdown ends a little after the start, so that UpdateScreen doesn't look for the
    // season too early.
    constexpr double secondsAfterStart = 5;
    if (willCome)
        firstSeasonTeaserTimer->StartupNewCountdown(row->StartTime + TimeSpan::FromSeconds(secondsAfterStart),
                                                    Screens_LandingScreen_Teaser::FirstSeasonStarts,
                                                    {{0, {this, &TVTLandingScreen::UpdateScreen}}});
}

// Status

void TVTLandingScreen::UpdateSeasonStatus() {
    seasonStatus->Object().SetActive(HasSeason());
    timeline->Object().SetActive(HasSeason());
    if (!HasSeason()) return;
    const auto phase = SeasonClock::GetCurrentPhase();
    const Delegate<> update(this, &TVTLandingScreen::UpdateScreen);
    // None is the pause between seasons. The call after this branch then clears the phase timer,
    // so just one of the two countdowns runs.
    if (phase == None)
        seasonStatus->ShowSeasonPauseTimer(GameEventController::GetGameEventNextInstance(GameEventType::TeamVsTeam),
                                           update);
    else
        seasonStatus->HideSeasonPauseTimer();
    seasonStatus->DisplayCurrentPhaseInformation(SeasonClock::GetPhaseInformation(phase), update);
    if (const MatchupPointer next = IsMember() ? NextMatchup() : nullptr)
        seasonStatus->UpdateExistingMatchupStatus(*next, {this, &TVTLandingScreen::ShowSeason});
    else if (!IsMember() || !standing || phaseOfMatchups != phase || TeamSeason().NextMatchupID()) // still loading
        seasonStatus->HideMatchupStatus();
    else
        seasonStatus->UpdateMissingMatchupStatus(
            TeamSeason().GetMissingNextMatchupReason(standing->ReachesTournament()));
    timeline->UpdateTimeline(phase);
}

void TVTLandingScreen::UpdateSeasonProgress() {
    seasonProgressSection->SetActive(HasSeason() && standing);
    division->SetActive(HasSeason() && standing);
    headStartDisclaimer->SetActive(false);
    if (!HasSeason() || !standing) return;
    const auto phase = SeasonClock::GetCurrentPhase();
    const bool isBeforeFights = phase == Registration || phase == Approval;
    // Taking part is checked for members only; for another team, any phase after Approval counts
    // as having fought.
    const bool hasFought = !isBeforeFights && (!IsMember() || TakesPartInSeason());
    // Before the fights a team with score 0 is shown with division 0, while one with a score above
    // 0 already shows its real division.
    seasonProgress->DisplayDivision(hasFought || standing->Score() > 0 ? standing->Division() : 0);
    divisionSubtitle->SetText(DivisionSubtitle());
    const std::int32_t lastDivision = standing->DivisionOfHeadStart();
    // The head start matters only until the fights begin; 0 means that the team has none.
    headStartDisclaimer->SetActive(isBeforeFights && lastDivision != 0);
    headStartBadge->DisplayDivision(lastDivision);
}

// The first case that applies wins. Needs a loaded standing, which UpdateSeasonProgress checks
// before it calls this.
std::string TVTLandingScreen::DivisionSubtitle() const {
    const auto phase = SeasonClock::GetCurrentPhase();
    if (phase == Registration || phase == Approval) return Screens_LandingScreen_SeasonProgress::SeasonNotStarted;
    if (IsMember() && !TakesPartInSeason()) return Screens_LandingScreen::NotQualifed;
    // A position is named only in the highest division, and for members only when no next match is
    // known.
    if ((IsMember() && TeamSeason().NextMatchupID()) || !standing->IsInHighestDivision()) return {};
    return PositionName(standing->Position(), phase != Qualification);
}

void TVTLandingScreen::UpdateSeasonReward() {
    const bool isSeen = HasSeason() && standing && IsMember();
    // Visitors, and members whose standing is still loading, get a default reward, so another
    // team's reward is never shown.
    rewardSection->UpdateReward(isSeen ? SeasonReward::Of(*standing) : SeasonReward(),
                                standing ? standing->Division() : 0);
}

MatchupPointer TVTLandingScreen::NextMatchup() const {
    const auto next = TeamSeason().NextMatchupID();
    // Null both when there is no next match and when it isn't loaded yet. Callers that must tell
    // these apart also ask for NextMatchupID.
    return next ? TeamSeason().GetMatchup(*next) : nullptr;
}

bool TVTLandingScreen::IsNextMatchupLive() const {
    const MatchupPointer next = NextMatchup();
    // The same rule as for the live text in UpdateExistingMatchupStatus: begun, not won by
    // default, and not known to be over. Change both together, or the indicator and the text will
    // disagree.
    return next && ServerDateTime::TimeHasExpired(next->BracketStartTime()) && !next->IsAutomaticWin() &&
           !(next->BracketEndTime() && ServerDateTime::TimeHasExpired(*next->BracketEndTime()));
}

// Buttons

void TVTLandingScreen::UpdateButtons() {
    // Without a season the phase is taken as None, which hides the buttons that belong to a phase.
    const auto phase = HasSeason() ? SeasonClock::GetCurrentPhase() : None;
    const bool takesPart = IsMember() && TakesPartInSeason();
    const bool fights = phase == Qualification || phase == Championship;
    const MatchupPointer next = NextMatchup();
    // isShown decides whether the button is there at all, isOpen whether it can be pressed.
    const auto show = [](const Ref<ui::Button>& button, bool isShown, bool isOpen = true) {
        button->Object().SetActive(isShown);
        button->SetInteractable(isOpen);
    };
    show(registrationButton, IsMember() && HasSeason() && phase == Registration);
    show(reviewButton, IsMember() && phase == Approval, takesPart);
    // Members see the button through both fighting phases, but it stays locked until the match is
    // loaded and its teams are known.
    show(nextMatchupButton, IsMember() && fights, takesPart && next && !next->IsWaitingForTeams());
    show(lastMatchupButton, IsMember() && fights, takesPart && TeamSeason().LastMatchupID());
    // The phase is also None without a season, so the button is then visible but locked.
    show(bracketsButton, phase == None || phase == Championship, UserController::UserTeam().IsOnTeam() && HasSeason());
    show(divisionsButton, IsMember(), HasSeason());
    // In the championship the roster is of use only to a team that still has a match ahead; in the
    // qualification no match is required.
    show(teamRosterButton, takesPart && (phase == Qualification || (phase == Championship && next)));
    const bool isLive = IsNextMatchupLive();
    nextMatchupLiveIndicator->SetActive(takesPart && isLive);
    using Types = std::vector<NotificationTypes>;
    // The dot listens only before a match that will really be fought. Once it is live, the live
    // indicator takes over.
    nextMatchupRedDot->Listen(takesPart && next && !isLive && !next->IsAutomaticWin()
                                  ? Types{NotificationTypes::TVTYourFighterStatusChanged}
                                  : Types());
}

void TVTLandingScreen::OpenWithRoster(VekScreen_Type screen) {
    const auto loaded = [this, screen, cover = CoverScreen()](bool worked) {
        // If the player has left the page while the roster was loading, nothing opens. A failed
        // request opens nothing either.
        if (worked && IsOpen()) ScreensManager::Instance().Open(screen);
    };
    TeamSeason().GetTeamVsTeamRoster({this, loaded});
}

void TVTLandingScreen::OnRegistration() {
    OpenWithRoster(Screens::TeamVsTeam_RegistrationScreen);
}

void TVTLandingScreen::OnReview() {
    OpenWithRoster(Screens::TeamVsTeam_PassiveRosterReviewScreen);
}

void TVTLandingScreen::OnTeamRoster() {
    OpenWithRoster(Screens::TeamVsTeam_TVTRosterOverviewScreen);
}

Delegate<const MatchupPointer&> TVTLandingScreen::OpensMatchup(const std::string& textWithoutOne) {
    // The text is copied, as the answer may come after this method has returned. The lambda is
    // mutable so that it can drop the cover itself.
    const auto open = [textWithoutOne,
                       cover = PopupSystem::Instance().CoverWithLoading()](const MatchupPointer& matchup) mutable {
        // Dropped before anything opens, so that the loading cover doesn't lie over the new screen
        // or the message.
        cover.reset();
        if (matchup)
            ScreensManager::Instance().Open(Screens::TeamVsTeam_FaceOffScreen, matchup);
        else
            PopupSystem::Instance().ShowMessagePopup(textWithoutOne);
    };
    return {this, open};
}

void TVTLandingScreen::OnNextMatchup() {
    TeamSeason().GetNextMatchup(OpensMatchup(Screens_LandingScreen::CalculateNextMatchup));
}

void TVTLandingScreen::OnLastMatchup() {
    TeamSeason().GetLastMatchup(OpensMatchup(Screens_LandingScreen::CouldNotLoadLastMatchup));
}

void TVTLandingScreen::OnBrackets() {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_TournamentBracketsScreen, teamId);
}

void TVTLandingScreen::OnDivisions() {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_DivisionLadderScreen);
}

void TVTLandingScreen::OnTeamRecord() {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_TeamRecordScreen, teamId);
}

void TVTLandingScreen::ShowBetaPopup() {
    PopupSystem::Instance().ShowMessagePopup(Game_TeamVsTeam::NoRewardsBetaSeason);
}

// Shows the claimed reward, and then the updated screen.
void TVTLandingScreen::OnClaim() {
    const auto season = SeasonClock::TeamVsTeamEventData();
    const SeasonReward reward = standing ? SeasonReward::Of(*standing) : SeasonReward();
    // Checked again on the press, as the state may have changed since the button was drawn. The
    // line below relies on a claimable reward coming from a loaded standing.
    if (!season || reward.state != TVTRewardState::Claimable) return;
    // Taken before the claim, because the standing may be replaced while the requests run. A
    // tournament reward is passed with division 0, a chest with the team's division.
    const ClaimedSeasonReward taken{reward.items, reward.isOfTournament ? 0 : standing->Division()};
    // The last of three steps: claim, reload the events, show the reward. The cover is created
    // here, before the claim is sent, and copies of this lambda carry it through both requests, so
    // the player can't press again meanwhile.
    const auto show = [this, taken, cover = CoverScreen()](bool) {
        PopupSystem::Instance().Show(Popups::TVTRewardsPopup, taken, {this, &TVTLandingScreen::UpdateScreen});
    };
    const auto claimed = [this, show](bool worked) {
        // After a failed claim no popup appears, and the reward stays as it was drawn.
        if (worked) GameEventController::Instance().GetCurrentGameEvents({this, show}, true);
    };
    TeamVsTeamController::ClaimSeasonReward(season->InstanceID(), reward.stage, {this, claimed});
}

}
