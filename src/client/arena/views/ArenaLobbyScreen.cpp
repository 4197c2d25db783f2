/*
 * Shows one fighter's arena group and next opponent, and leads the player to the game plan or to
 * the fight. Init picks the list of fighters and the current index; after that, Fetch asks for the
 * group of the current fighter, stores it in group, and UpdateCurrentFighter redraws the screen
 * from it. Browsing, a changed matchup and a new season start the same round again. A null group
 * means that no answer has arrived yet, so the code checks it before using it. The tutorial runs
 * alongside and keeps its state in highlight and isTalking.
 */
#include "client/arena/views/ArenaLobbyScreen.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/Screens.h"
#include "client/arena/views/ArenaLeaderboard.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterOrder.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/link/EventsConnected.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingScene.h"
#include "client/screens/views/TutorialArrow.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Hub.h"
#include "texts/Tutorial.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ArenaLobbyScreen, VekScreen) {
    FIELDS(fighterName, divisionName, groupLabel, opponentName, noOpponentLabel, nextFightTitle, divisionIcon,
           leaderboard, opponentFigure, browsing, opponentHolder, waitingForSeason, setGameplan, watch, liveNow,
           history, newSeason, gameplanRedDot, nextFightTimer, seasonEndTimer, data);
    HANDLERS(OnNextClicked, OnPreviousClicked, OnSetGameplanClicked, OnWatchClicked, OnSeasonHistoryClicked,
             OnDivisionClicked);
}

namespace {

LeagueDivisionController& Arena() {
    return LeagueDivisionController::Instance();
}

}

const std::vector<QuestAction>& ArenaLobbyScreen::ActionsToTriggerChapterQuestBanner() const {
    using enum QuestAction;
    // Static, because the caller gets a reference that must outlive this call.
    static const std::vector actions{ViewArenaOpponent, ReachDivisionX, FightAmateurRankedFight, WinAmateurRankedFight};
    return actions;
}

void ArenaLobbyScreen::Init() {
    VekScreen::Init();
    // As in the list from which the player comes.
    arenaFighters = FighterOrder::Sorted(
        Gym::Current()->GetArenaFighters(),
        FighterOrder::Saved(Screens::Fight_Quick_FighterSelect, FighterSelectMode::FighterSelectRanked));
    // A fighter who is not in the arena list is shown alone, with the index left at 0. Either way
    // arenaFighters is never empty afterwards, which CurrentFighter and the modulo in Browse rely
    // on.
    const auto chosen = std::ranges::find(arenaFighters, Subject()->ID(), &FighterInfo::ID);
    if (chosen == arenaFighters.end())
        arenaFighters = {Subject()};
    else
        currentFighterIndex = static_cast<std::size_t>(chosen - arenaFighters.begin());
    browsing->SetActive(arenaFighters.size() > 1);
    // Stays subscribed while another screen covers this one, unlike the handlers that Shown adds
    // and Hidden removes. UpdateCurrentFighter therefore checks whether the screen is active
    // before it draws.
    Arena().OnArenaMatchupChangedForFighter += {this, &ArenaLobbyScreen::OnArenaMatchupChangedForFighter};
    OnEventsConnected() += {this, &ArenaLobbyScreen::Reload}; // a fight may have taken place meanwhile
    // Invisible until it is loaded.
    data->ResetAll();
    // Reload instead of Load, because there is no older fighter's data to fade out yet.
    Reload();
}

void ArenaLobbyScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_Main_CityMap::ProfessionalLeague);
}

void ArenaLobbyScreen::ReturnTo() {
    VekScreen::ReturnTo();
    // Frees the game plan button again, even if the lock was still held when the player left.
    spamLock = false;
    HandleFocus();
}

// Fights may have taken place while the screen was in the background.
void ArenaLobbyScreen::HandleFocus() {
    // With a group at hand this only redraws, without a new request. Without one, the last request
    // has brought nothing yet, so it starts again.
    group ? UpdateCurrentFighter() : Load();
}

void ArenaLobbyScreen::Shown() {
    VekScreen::Shown();
    UserController::CurrentUserData().OnArenaSeasonEndDateUpdated +=
        {this, &ArenaLobbyScreen::OnArenaSeasonEndDateUpdated};
    Service::Get<IFrameHookService>().onApplicationFocusGained += {this, &ArenaLobbyScreen::HandleFocus};
}

void ArenaLobbyScreen::Hidden() {
    UserController::CurrentUserData().OnArenaSeasonEndDateUpdated -=
        {this, &ArenaLobbyScreen::OnArenaSeasonEndDateUpdated};
    Service::Get<IFrameHookService>().onApplicationFocusGained -= {this, &ArenaLobbyScreen::HandleFocus};
    // Closes the tutorial's text, which would otherwise stay over the next screen.
    EndTalk();
    VekScreen::Hidden();
}

void ArenaLobbyScreen::Browse(int step) {
    const auto count = static_cast<int>(arenaFighters.size());
    // Adding count before the modulo keeps the index from going negative. With 3 fighters, going
    // back from index 0 gives (0 - 1 + 3) % 3 = 2, and going on from 2 gives (2 + 1 + 3) % 3 = 0.
    currentFighterIndex = static_cast<std::size_t>((static_cast<int>(currentFighterIndex) + step + count) % count);
    Load();
}

void ArenaLobbyScreen::Load() {
    EndTalk(); // the next fighter may have no plan to set
    data->TweenAllReverse();
    // Drops the old group before asking, so that the buttons can't act on the previous fighter's
    // opponent while the answer is under way.
    group = nullptr;
    Reload();
}

void ArenaLobbyScreen::Reload() {
    // Keeps the present group and display until the answer arrives, so an update of the same
    // fighter doesn't blink. Load is for cases where the old data must go first.
    Fetch({this, &ArenaLobbyScreen::UpdateCurrentFighter});
}

// Ignores the response if the player has selected another fighter in the meantime.
void ArenaLobbyScreen::Fetch(const Delegate<>& then) {
    // Copies the fighter at the time of the request. If the player asks for A and moves on to B,
    // A's answer finds B as the current fighter and is dropped, together with its callback.
    const auto loaded = [this, then, fighter = CurrentFighter()](const LeagueDivisionController::Group& fresh) {
        if (fighter != CurrentFighter()) return;
        group = fresh;
        then();
    };
    Arena().GetArenaSeasonGroups(CurrentFighter(), {this, loaded});
}

void ArenaLobbyScreen::OnArenaMatchupChangedForFighter(std::int64_t fighterID) {
    // Other fighters need no update here, because Browse loads their group anew when they are
    // selected.
    if (fighterID == CurrentFighter()->ID()) Reload();
}

// A new season has begun while the screen is open.
void ArenaLobbyScreen::OnArenaSeasonEndDateUpdated() {
    // The stored date is the one last drawn by UpdateArenaSeasonTimer. An update that brings the
    // same date again is no new season and must not show the notice.
    if (UserController::CurrentUserData().ArenaSeasonEndDate() == latestStoredSeasonEnd) return;
    newSeason->SetActive(true);
    CallLater({this,
               [this] {
                   newSeason->SetActive(false);
                   Load();
               }},
              2);
}

void ArenaLobbyScreen::UpdateCurrentFighter() {
    // An answer can arrive while another screen is on top. The group is already stored by then,
    // and HandleFocus draws it on return.
    if (!ActiveAndEnabled()) return; // updated when the player returns
    data->TweenAllForward();
    const FighterPointer& fighter = CurrentFighter();
    fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    if (const auto division = fighter->CurrentDivisionData()) {
        divisionName->SetText(Screens_ArenaLobby::Division(division->Name()));
        divisionIcon->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*division));
    }
    UpdateArenaSeasonTimer();
    // There are three cases: no group yet shows neither the standings nor the waiting notice, a
    // group that can't be joined shows the notice, and one that can be joined shows the standings
    // and the history button.
    const bool isIn = group && group->CanJoinArena();
    leaderboard->Object().SetActive(isIn);
    waitingForSeason->SetActive(group && !isIn);
    history->SetActive(isIn);
    groupLabel->SetText("");
    // Comes before the exit for fighters without a place in a group, since a fighter who has just
    // reached the highest division must still see the popup.
    const bool hasMoved = group && ShowDivisionChange();
    if (!isIn) return UpdateUIIfNoOpponentData();
    const auto fought = group->GetNumberOfMatchupsFought();
    groupLabel->SetText(Screens_ArenaMainScreen::Group(group->Group, fought.Fought, fought.Total));
    // If a popup was opened, it starts the standings itself through its callback, so filling them
    // here too would do it twice and behind the popup.
    if (!hasMoved) StartFillingRankingGrid();
    UpdateOpponentPanel();
    // Has to follow UpdateOpponentPanel, because the last step of the tutorial depends on whether
    // that has activated the game plan button.
    ShowArenaTutorial();
}

// On the first visit, explains everything up to the game plan, which the player then opens.
void ArenaLobbyScreen::ShowArenaTutorial() {
    using Lessons = FeaturesTutorialController;
    using namespace Tutorial_Unlocks_ProfessionalLeague;
    constexpr auto feature = Unlocks::ProfessionalLeague;
    if (!Lessons::ShouldShowFeatureTutorial(feature) || !ActiveAndEnabled()) return;
    Lessons::ProceedToStepOnFeature(feature, 2);
    // Shows one step's text. Confirming it advances the tutorial and calls ShowArenaTutorial
    // again, which picks the next branch, so steps 2, 3 and 4 follow each other without a loop.
    const auto say = [&](const std::string& text, DialoguePosition position, int step) {
        isTalking = true;
        const auto goOn = [this, step] {
            Lessons::ProceedToNextStepOfUnlockTutorial(feature, step);
            ShowArenaTutorial();
        };
        // Step 4 has no confirm button and no callback, and leaves the rest of the screen usable,
        // because the player ends it by pressing the game plan button. OnSetGameplanClicked then
        // marks the tutorial as seen.
        const bool isLast = step == 4;
        Service::Get<IDialogueService>().Show(
            {.text = text,
             .position = DialogueData::GetPosition(position),
             .character = ManagerJourneyController::GetChapterCharacterToUnlock(feature),
             .blockOtherActions = !isLast,
             .isConfirmBtnActive = !isLast,
             .canHideOnTap = false},
            isLast ? Delegate<>() : Delegate<>(this, goOn));
    };
    // Removes the previous step's highlight first, since the member can hold only one.
    if (highlight) highlight->Destroy();
    if (Lessons::IsFeatureOnStep(feature, 2)) {
        say(Message_2.Text(), DialoguePosition::Center, 2);
    } else if (Lessons::IsFeatureOnStep(feature, 3)) {
        Light(Ref(&leaderboard->Object()), HighlightColor::Orange);
        say(Message_3, DialoguePosition::BottomRight, 3);
    } else if (setGameplan->ActiveSelf()) {
        Light(setGameplan, HighlightColor::Blue);
        say(Message_4, DialoguePosition::Left, 4);
    } else {
        EndTalk(); // there is no plan to set any more
    }
}

void ArenaLobbyScreen::EndTalk() {
    // Hides the dialogue only if this tutorial opened it, so that a text shown by other code
    // stays. Resetting the flag in the same step makes repeated calls harmless.
    if (std::exchange(isTalking, false)) Service::Get<IDialogueService>().Hide();
}

void ArenaLobbyScreen::Light(const Ref<SceneObject>& about, HighlightColor color) {
    const bool zooms = color == HighlightColor::Blue; // only for buttons
    // The object must have a widget, because the result of GetComponent is dereferenced unchecked.
    TutorialHighlight* const made = ScreenElementsHelper::GetWidgetHighlight(
        *about->GetComponent<ui::Widget>(), {.zoomEffect = zooms, .highlightColor = color});
    if (made) highlight = &made->Object();
}

// Shows a change of division since the last visit; the new standings follow afterwards. Fighters who reach the highest
// division have no group here.
bool ArenaLobbyScreen::ShowDivisionChange() {
    const FighterPointer& fighter = CurrentFighter();
    // Both must hold: the popup is still unseen for this division, and the division differs from
    // the previous one. The result is true only if a popup really opened, as the caller then
    // leaves the standings to it.
    if (!ArenaFightersPrefs::Instance().HasNotSeenDivisionUpPopup(fighter->ID(), fighter->Division(), true) ||
        fighter->Division() == fighter->fighterSimpleDTO()->PreviousDivision)
        return false;
    PopupSystem& popups = PopupSystem::Instance();
    if (!fighter->IsHighestDivision())
        return popups.Show(Popups::ArenaDivisionUpPopup, fighter, {this, &ArenaLobbyScreen::StartFillingRankingGrid}) !=
               nullptr;
    // The highest division has no standings to show here, so closing this popup leads to the
    // landing screen instead of filling the grid.
    const auto leave = [] {
        ScreensManager::Instance().OpenOrReturn(Screens::Fight_ArenaFightMode_ArenaLandingScreen);
    };
    return popups.Show(Popups::GCDivisionUpPopup, fighter, {this, leave}) != nullptr;
}

void ArenaLobbyScreen::StartFillingRankingGrid() {
    const std::int64_t fighter = CurrentFighter()->ID();
    // Checked again because a popup may call this much later, when Load has already cleared the
    // group or a different one has arrived.
    if (!group || !group->CanJoinArena()) return;
    // Marks the season as seen and tells in the same call whether it was new, so this should run
    // once per display of the standings.
    const bool isNewSeason = ArenaFightersPrefs::Instance().MarkSeasonInLobbyAsSeen(fighter);
    leaderboard->FillRankingsGrid(group->GetRankingDataList(), fighter, !isNewSeason);
}

void ArenaLobbyScreen::UpdateOpponentPanel() {
    const auto start = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
    // An empty start date stands for both a missing group and a group without a further opponent.
    // Below this line group is not null.
    if (!start) return UpdateUIIfNoOpponentData();
    const FighterPointer& opponent = group->CurrentOpponent;
    opponentHolder->SetActive(true);
    noOpponentLabel->Object().SetActive(false);
    opponentName->SetText(ui::Markup::Escape(opponent->GetFullName()));
    opponentFigure->Show(AppearanceData(*opponent->fighterSimpleDTO()->Info));

    // The state decides what is shown. While plans are open: the plan button and a countdown to
    // the lock-in. Between lock-in and start: the watch button and a countdown to the fight.
    // During the fight: the watch button and the live sign, with no countdown.
    const ArenaFightState state = LeagueDivisionController::GetFightState(*start);
    const bool isOpen = state == ArenaFightState::CanSetGamePlan;
    const bool isLive = state == ArenaFightState::OngoingFight;
    setGameplan->SetActive(isOpen);
    watch->SetActive(!isOpen);
    liveNow->SetActive(isLive);
    nextFightTitle->Object().SetActive(!isLive);
    gameplanRedDot->SetActive(isOpen && ArenaFightersPrefs::Instance().HasLastTimeUnSeenRedDotForSetGamePlanForFighter(
                                            CurrentFighter()->ID(), LeagueDivisionController::NextFightWithOpenPlan()));
    if (isLive) return nextFightTimer->ClearAndHide();
    const DateTime next = isOpen ? LeagueDivisionController::GetGamePlanLockedInDate(*start) : *start;
    nextFightTitle->SetText(isOpen ? Game_Common::GameplanLockIn.Text() : Game_Common::FightStartIn.Text());
    // At 0 the panel is built again for the next state, so an open screen moves from lock-in to
    // fight start and then to live by itself. The tutorial follows, because its last step ends
    // when the plan button disappears.
    nextFightTimer->StartupNewCountdown(next, {}, {{0, {this, [this] {
                                                            UpdateOpponentPanel();
                                                            ShowArenaTutorial();
                                                        }}}});
}

// No opponent is left, or the fighter can't join until the next season.
void ArenaLobbyScreen::UpdateUIIfNoOpponentData() {
    opponentHolder->SetActive(true); // shows the player's own fighter, because there is no opponent
    opponentFigure->Show(CurrentFighter()->GetAppearanceData());
    opponentName->SetText("");
    setGameplan->SetActive(false);
    watch->SetActive(false);
    liveNow->SetActive(false);
    nextFightTimer->ClearAndHide();
    nextFightTitle->Object().SetActive(false);
    // Shown only to fighters in a group. For the others waitingForSeason gives the reason, and
    // before the first answer nothing is claimed.
    noOpponentLabel->Object().SetActive(group && group->CanJoinArena());
    if (group && !group->CanJoinArena()) // no plan to set before the next season
        ArenaFightersPrefs::Instance().MarkTheLastSetGameplanForFighterRedDotAsSeen(CurrentFighter()->ID(),
                                                                                    latestStoredSeasonEnd);
}

void ArenaLobbyScreen::UpdateArenaSeasonTimer() {
    // Remembered for OnArenaSeasonEndDateUpdated, which compares later dates with it.
    latestStoredSeasonEnd = UserController::CurrentUserData().ArenaSeasonEndDate();
    if (ServerDateTime::TimeHasExpired(latestStoredSeasonEnd))
        return seasonEndTimer->OverrideLabelText(Screens_ArenaLobby::SeasonEnded);
    // At 0 the method calls itself. The date has then expired, so it takes the branch above and
    // shows that the season has ended.
    seasonEndTimer->StartupNewCountdown(latestStoredSeasonEnd, Screens_ArenaLobby::EndsIn,
                                        {{0, {this, &ArenaLobbyScreen::UpdateArenaSeasonTimer}}});
}

void ArenaLobbyScreen::OnSetGameplanClicked() {
    const auto start = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
    // The order matters: without an opponent the method returns before taking the lock, which
    // nobody would release. With one, exchange takes the lock and returns at once if an earlier
    // press still holds it.
    if (!start || std::exchange(spamLock, true)) return;
    // The cover belongs to the callback and lasts as long as that does. The lock is released first
    // in both outcomes, so the button works again after a refusal.
    const auto done = [this, cover = CoverScreen()](bool isOpen) {
        spamLock = false;
        if (!isOpen) return Reload(); // perhaps another opponent took this one's place
        EndTalk();
        FeaturesTutorialController::MarkFeatureTutorialAsSeen(Unlocks::ProfessionalLeague);
        if (highlight) highlight->Destroy();
        ShowGameplanTutorial();
    };
    // The second callback leads to the fight instead, for the case that there is no plan left to
    // set.
    Arena().PrepareForOpponent(CurrentFighter(), group->CurrentOpponent, *start, {this, done},
                               {this, &ArenaLobbyScreen::OnWatchClicked});
}

// On the first visit, explains the opponent's page, points to the game plan on the next page, and explains its purpose.
void ArenaLobbyScreen::ShowGameplanTutorial() {
    constexpr std::int32_t aboutTheRival = 4;
    VekBundleScreens* const pages = ScreensManager::Instance().CurrentBundle();
    // Needs the tactics page among the opened pages, since the arrow and the later message refer
    // to it.
    if (!FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks::GamePlan) ||
        !pages->HoldsScreen(Screens::Fighter_Tactics_Tactics))
        return;
    // The arrow is optional: without a parent widget or an arrow, the message appears alone.
    if (auto* const page = pages->CurrentScreen()->Object().GetComponentInParent<ui::Widget>())
        if (TutorialArrow* const arrow = ScreenElementsHelper::GetSwipingWidgetArrow(*page))
            highlight = &arrow->Object();
    NavigationQuestsManager::Instance().ShowNavigationMessage(aboutTheRival, DialogueAvatar::Player,
                                                              DialoguePosition::BottomLeft, false);
    // Two ways lead on from here: reaching the tactics page, or closing the pages before that.
    // Both are watched until FinishGamePlanTutorial removes them.
    VekBundleScreens::OnScreenChanged() += {this, &ArenaLobbyScreen::HandlePageChanged};
    ScreensManager::Instance().OnBundleScreensClosed += {this, &ArenaLobbyScreen::HandlePagesClosed};
}

void ArenaLobbyScreen::HandlePageChanged() {
    constexpr std::int32_t aboutThePlan = 3;
    // Other pages are passed over with the subscription kept. On the tactics page it is removed
    // first, so that swiping back and forth doesn't show the message again.
    if (!ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fighter_Tactics_Tactics)) return;
    VekBundleScreens::OnScreenChanged() -= {this, &ArenaLobbyScreen::HandlePageChanged};
    if (highlight) highlight->Destroy();
    NavigationQuestsManager::Instance().ShowNavigationMessage(aboutThePlan, DialogueAvatar::Player,
                                                              DialoguePosition::Top, true,
                                                              {this, &ArenaLobbyScreen::FinishGamePlanTutorial});
}

void ArenaLobbyScreen::HandlePagesClosed(VekBundleScreens& closed) {
    // The event is also raised for other bundles, which must not end this tutorial.
    if (!closed.HoldsScreen(Screens::Fighter_Tactics_Tactics)) return;
    Service::Get<IDialogueService>().Hide();
    FinishGamePlanTutorial();
}

void ArenaLobbyScreen::FinishGamePlanTutorial() {
    // Reached from the confirmed message and from the closed pages. In the second case the page
    // handler may still be subscribed, so both are removed here.
    VekBundleScreens::OnScreenChanged() -= {this, &ArenaLobbyScreen::HandlePageChanged};
    ScreensManager::Instance().OnBundleScreensClosed -= {this, &ArenaLobbyScreen::HandlePagesClosed};
    if (highlight) highlight->Destroy();
    // Counts as seen even if the player closed the pages early.
    FeaturesTutorialController::MarkFeatureTutorialAsSeen(Unlocks::GamePlan);
}

void ArenaLobbyScreen::OnWatchClicked() {
    const auto start = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
    // If the computer slept while the opponent's page was open, this is already the next fight, whose plans are open.
    if (!start || LeagueDivisionController::IsAllowedToSetGameplan(*start) || spamLock) return;
    // A fight that has begun is looked up at once. For a later one, AwaitFight gets the start time
    // and calls Watch.
    if (ServerDateTime::TimeHasExpired(*start)) return Watch();
    FightManager::Instance().AwaitFight(
        {.Fighter = CurrentFighter(), .Opponent = group->CurrentOpponent, .Category = FightCategory::QuickFightRanked},
        *start, {this, &ArenaLobbyScreen::Watch});
}

namespace {

// Serves as the cancel action and as the exit when no fight is to come. The check keeps it from
// closing a different screen that has opened since.
void StopWaiting() {
    if (ScreensManager::Instance().CurrentScreenTypeIs(Screens::LoadingScene))
        ScreensManager::Instance().OpenPreviousBundleScreen();
}

}

// The server computes the fight when it begins; it can be watched a moment later.
void ArenaLobbyScreen::Watch() {
    // Reuses a loading scene that is already in front, as a second one would leave the first
    // behind it when the player goes back.
    auto* waiting = dynamic_cast<LoadingScene*>(ScreensManager::Instance().CurrentScreen());
    if (!waiting) waiting = dynamic_cast<LoadingScene*>(ScreensManager::Instance().Open(Screens::LoadingScene));
    if (!waiting) return;
    // Set before the first request, so the player can leave during the whole wait.
    waiting->SetCancelAction(StopWaiting);
    LookForFight(waiting);
}

// Repeats the request until the fight is available or the player goes back.
void ArenaLobbyScreen::LookForFight(const Ref<LoadingScene>& waiting) {
    const auto looked = [this, waiting] {
        // The reference becomes empty when the scene is gone, which ends the repetition. It is
        // tested after each answer and again after each pause.
        if (!waiting) return;
        const auto start = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
        // This is already the next fight, whose plans are still open.
        if (!start || LeagueDivisionController::IsAllowedToSetGameplan(*start)) return StopWaiting();
        // No fight ID yet means that the result isn't ready. After the pause LookForFight runs
        // again and fetches a fresh group, because this one would stay without an ID.
        if (!group->LastFightId)
            return Service::Get<IFrameHookService>().DelayInvoke(FightManager::SecondsUntilAskedAgain,
                                                                 {this, [this, waiting] {
                                                                      if (waiting) LookForFight(waiting);
                                                                  }});
        AudioManager::Instance().PlaySound(UISound::FightReady);
        FightManager::Instance().LoadFight(*group->LastFightId, CurrentFighter()->ID(),
                                           FightCategory::QuickFightRanked);
    };
    Fetch({this, looked});
}

void ArenaLobbyScreen::OnSeasonHistoryClicked() {
    // Passes the fighter on view, who after browsing may differ from Subject().
    ScreensManager::Instance().Open(Screens::Fight_ArenaFightMode_ArenaSeasonHistory, CurrentFighter());
}

void ArenaLobbyScreen::OnDivisionClicked() {
    ScreensManager::Instance().Open(Screens::Division_DivisionOverview, CurrentFighter());
}

}
