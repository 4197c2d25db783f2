/*
 * Shows the championship as a tree of matches with a countdown, a live label and the champion.
 * Init builds an empty tree, and RefreshScreen subscribes to the current tournament before it
 * requests the matches, because ShowMatchups needs both. Afterwards the tournament's events keep
 * the highlighted round, the countdown and the winner up to date until Hidden unsubscribes. Taps
 * on a match come back through the tree's onDetails and load the face-off screen.
 */
#include "client/seasons/views/TVTTournamentBracketsScreen.h"

#include "base/ui/Label.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/gestures/ZoomListener.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonStanding.h"
#include "client/seasons/views/TVTTournamentTree.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TeamBadge.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTTournamentWinnerDisplay, Component) {
    FIELDS(winner, undecidedLabel, winnerBadge, nameDisplay, edgeBloom, fireworks);
}
DESCRIBE(TVTTournamentBracketsScreen, VekScreen) {
    FIELDS(tree, zoom, liveFightLabel, fightTimer, winnerDisplay, rewardParent, findButton);
    HANDLERS(OnRewards, OnFindMyTeam);
}

void TVTTournamentWinnerDisplay::Display(const std::shared_ptr<TeamData>& winningTeam) {
    constexpr float brightness = 0.85F;
    winner->SetActive(winningTeam != nullptr);
    undecidedLabel->SetActive(!winningTeam);
    // Without a winner only the two objects are switched; the badge, name and colours keep their
    // last values.
    if (!winningTeam) return;
    winnerBadge->Init(*winningTeam);
    nameDisplay->DisplayTeam(*winningTeam, true);
    const Color color = winningTeam->GetTeamColorWithBrightnessLimit(brightness);
    // Only the hue is replaced; the bloom keeps the alpha it already has, unlike the rockets,
    // which take the colour as it is.
    edgeBloom->SetColor(color.WithAlpha(edgeBloom->Alpha()));
    for (const auto& rocket : fireworks)
        rocket->SetColor(color);
}

void TVTTournamentBracketsScreen::Init() {
    VekScreen::Init();
    // The grid has to exist before FillBrackets, which walks its nodes. The empty list gives each
    // element a null match until the real ones arrive.
    tree->Build();
    tree->onDetails = {this, &TVTTournamentBracketsScreen::OpenDetails};
    tree->FillBrackets({});
    tree->ZoomWith(*zoom);
    viewedTeam = Subject().value_or(UserController::UserTeam().TeamID().value_or(0));
    // Rewards are offered only when the viewed team is the player's own.
    rewardParent->SetActive(UserController::UserTeam().IsUserTeam(viewedTeam));
    winnerDisplay->Object().SetActive(false);
    findButton->SetActive(false);
    fightTimer->ClearAndHide();
    liveFightLabel->Object().SetActive(false);
}

// Reloads what may have changed meanwhile.
void TVTTournamentBracketsScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(TVTPhaseInformation::GetPhaseName(TeamVsTeamPhase::Championship));
    Follow(TeamVsTeamController::Instance().CurrentTournament());
    // The callback holds the cover, so the screen stays covered while the request keeps the
    // callback alive. After the first successful showing, later refreshes run without a cover.
    const auto show = [this, cover = hasFoundTeam ? nullptr : CoverScreen()](const auto* matchups) {
        ShowMatchups(matchups);
    };
    TeamVsTeamController::Instance().GetListOfTeamVsTeamMatchups({this, show});
}

void TVTTournamentBracketsScreen::Hidden() {
    // RefreshScreen subscribes again, so events don't reach the screen in between.
    Follow(nullptr);
    VekScreen::Hidden();
}

void TVTTournamentBracketsScreen::Follow(std::shared_ptr<TVTTournament> wanted) {
    // The old handlers are removed before the new ones are added. Following the same tournament
    // twice therefore leaves one subscription per event, and null just unsubscribes.
    if (tournament) {
        tournament->OnStageChanged -= {this, &TVTTournamentBracketsScreen::UpdateCurrentStage};
        tournament->OnMatchupPointUpdated -= {this, &TVTTournamentBracketsScreen::UpdateFightState};
        tournament->OnTournamentFinished -= {this, &TVTTournamentBracketsScreen::FinishTournament};
    }
    tournament = std::move(wanted);
    if (!tournament) return;
    tournament->OnStageChanged += {this, &TVTTournamentBracketsScreen::UpdateCurrentStage};
    tournament->OnMatchupPointUpdated += {this, &TVTTournamentBracketsScreen::UpdateFightState};
    tournament->OnTournamentFinished += {this, &TVTTournamentBracketsScreen::FinishTournament};
}

void TVTTournamentBracketsScreen::ShowMatchups(const TeamVsTeamController::Matchups* matchups) {
    // The tournament is null if there is none or if the screen was hidden during the request; the
    // answer is then dropped.
    if (!matchups || !tournament) return;
    tree->FillBrackets(*matchups);
    winnerDisplay->Object().SetActive(true);
    winnerDisplay->Display(tournament->GetChampionTeam());
    UpdateCurrentStage(tournament->GetCurrentTournamentStage());
    const auto [time, isEnd] = tournament->ClosestRelevantMatchupStartOrEnd();
    UpdateFightState(time, isEnd);
    // Comes after the stage and fight updates because it clears the highlight and countdown that
    // they may have set.
    if (const auto champion = tournament->GetChampionTeam()) FinishTournament(champion);
    const auto own = UserController::UserTeam().TeamID();
    findButton->SetActive(own && tree->IsThere(*own));
    // The exchange returns the old value: false the first time, so the tree jumps to a match once,
    // and true later, so a refresh doesn't move the player's selection.
    if (std::exchange(hasFoundTeam, true)) return;
    // With a next match the tree looks for the own team; otherwise the empty value makes it look
    // for a running match.
    tree->Find(TeamVsTeamController::Instance().NextMatchupID() ? own : std::nullopt);
}

void TVTTournamentBracketsScreen::UpdateCurrentStage(std::optional<TournamentStage> stage) {
    tree->HighlightRound(stage);
}

// Shows when the next matches begin or, during matches, their round.
void TVTTournamentBracketsScreen::UpdateFightState(std::optional<DateTime> time, bool pointingToEndOfFight) {
    const auto round = tournament ? tournament->GetCurrentTournamentStage() : std::nullopt;
    // A time that marks an end shows the live label and no countdown; a future start does the
    // reverse. Without a time both are hidden, which is how FinishTournament clears them.
    liveFightLabel->Object().SetActive(time && pointingToEndOfFight);
    if (round) liveFightLabel->SetText(Util::GetLocalizedStageName(*round));
    if (time && !pointingToEndOfFight && !ServerDateTime::TimeHasExpired(*time))
        fightTimer->StartupNewCountdown(*time, Screens_LandingScreen_SeasonStatus::FightsStartIn);
    else
        fightTimer->ClearAndHide();
}

void TVTTournamentBracketsScreen::FinishTournament(const std::shared_ptr<TeamData>& winningTeam) {
    UpdateFightState({}, false);
    tree->HighlightRound({});
    winnerDisplay->Display(winningTeam);
}

void TVTTournamentBracketsScreen::OpenDetails(TVTBracketElement& element) {
    // One request runs at a time, whichever match was tapped. HasDetails is false for an element
    // without a match, so Matchup() can be dereferenced below.
    if (isLoadingDetails || !element.HasDetails()) return;
    isLoadingDetails = true;
    element.SetDetailsLoadingWheel(true);
    const auto loaded = [this, &element](const MatchupPointer& matchup) {
        // The flag and the wheel are reset before the check for an open screen; otherwise leaving
        // during the request would block later taps.
        isLoadingDetails = false;
        element.SetDetailsLoadingWheel(false);
        if (!IsOpen()) return; // the player didn't wait
        if (matchup)
            ScreensManager::Instance().Open(Screens::TeamVsTeam_FaceOffScreen, matchup);
        else
            PopupSystem::Instance().ShowMessagePopup(Screens_Popup_TvtTournamentsScreen::FailedLoadingBracket);
    };
    TeamVsTeamController::Instance().GetTeamVsTeamBracket(element.Matchup()->ID(), {&element, loaded});
}

void TVTTournamentBracketsScreen::OnRewards() {
    // A null status opens nothing, and the cover goes with the callback.
    const auto show = [cover = CoverScreen()](const GetTeamVsTeamDivisionStatusResponse* status) {
        if (status) PopupSystem::Instance().Show(Popups::TVTTournamentRewardTable, SeasonStanding(*status));
    };
    TeamVsTeamController::Instance().GetTeamVsTeamDivisionStatus(viewedTeam, {this, show});
}

void TVTTournamentBracketsScreen::OnFindMyTeam() {
    tree->Find(UserController::UserTeam().TeamID());
}

}
