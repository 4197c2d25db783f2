/*
 * Shows the two fighters of a bracket with its time and buttons and, once it is decided, its
 * replay and statistics. Changes arrive through OnBracketUpdated, which works in steps: a new pair
 * of fighter ids starts LoadFighters, which calls it again when done; then an undecided bracket
 * gets its buttons, and a decided one loads its fight once. News only triggers LoadBracket, which
 * requests the brackets from the controller for that kind of tournament and feeds the newest
 * record back in.
 */
#include "client/tournaments/views/TournamentBreakdown.h"

#include "base/ui/Label.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/widgets/FightInfoFighterDisplay.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingScene.h"
#include "client/tournaments/OfficialTournaments.h"
#include "client/tournaments/TournamentRecords.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/enums/TournamentDay.h"
#include "shared/enums/TournamentStage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Fights.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

DESCRIBE(TournamentBreakdown, VekScreen) {
    FIELDS(firstFighterDisplay, secondFighterDisplay, dateLabel, stageNameLabel, gameplanDisclamer, timeLeftTimer,
           prepareButton, watchButton, replayButton, statsGrid, statsTemplate);
    HANDLERS(OnPrepare, OnWatchLive, OnWatchReplay);
}

namespace {

bool IsPrivate(const TournamentBracketDTO& bracket) {
    return bracket.FightCategory == FightCategory::PrivateTournament;
}

// How long before the fight the game plan is locked.
TimeSpan LockIn(const TournamentBracketDTO& bracket) {
    // Private and official tournaments have separate settings. Buttons, countdown and game plan
    // all take the time from here, so they agree on the moment of locking.
    return ConfigHelper::GetTimeSpan(IsPrivate(bracket) ? ConfigTypes::private_tournament_watchable_button_duration
                                                        : ConfigTypes::official_tournament_watchable_button_duration);
}

std::string StageName(const TournamentBracketDTO& bracket) {
    if (!IsPrivate(bracket))
        return Util::GetLocalizedOfficialTournamentDayString(static_cast<TournamentDay>(bracket.TournamentStage));
    const auto tree = PrivateTournamentsController::Instance().GetCachedTournamentData(bracket.TournamentId);
    // The stage number is turned round, so that the last stage gets the same name in a tournament
    // of any size: with 3 stages, stage 1 becomes 3 and stage 3 becomes 1. The name stays empty if
    // the tournament is not cached.
    return tree ? Util::GetLocalizedStageName(
                      static_cast<TournamentStage>(tree->TotalStages - bracket.TournamentStage + 1))
                : "";
}

}

// Data

void TournamentBreakdown::Init() {
    VekScreen::Init();
    // The buttons stay hidden until the fighters are loaded and the state of the bracket is known.
    for (const Ref<SceneObject>& button : {prepareButton, watchButton, replayButton})
        button->SetActive(false);
    // This also sets the bracket that the other methods read without a check, so it has to happen
    // before the first refresh.
    OnBracketUpdated(Subject());
}

void TournamentBreakdown::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle("", Balance::IsShown);
    // Called to unsubscribe, so that a repeated refresh doesn't add the handlers twice.
    Hidden();
    OfficialTournaments::Instance().OnBracketUpdated += {this, &TournamentBreakdown::HandleOfficial};
    PrivateTournamentsController& privates = PrivateTournamentsController::Instance();
    privates.OnTournamentBracketUpdate += {this, &TournamentBreakdown::HandlePrivate};
    privates.OnPrivateTournamentDeleted += {this, &TournamentBreakdown::HandleDeleted};
    LoadBracket();
}

void TournamentBreakdown::Hidden() {
    OfficialTournaments::Instance().OnBracketUpdated -= {this, &TournamentBreakdown::HandleOfficial};
    PrivateTournamentsController& privates = PrivateTournamentsController::Instance();
    privates.OnTournamentBracketUpdate -= {this, &TournamentBreakdown::HandlePrivate};
    privates.OnPrivateTournamentDeleted -= {this, &TournamentBreakdown::HandleDeleted};
}

void TournamentBreakdown::LoadBracket() {
    const Delegate<const TournamentBracketsCache*> show(this, [this](const TournamentBracketsCache* brackets) {
        // If the load fails or the answer lacks this bracket, the screen keeps what it shows.
        if (const BracketPointer newest = brackets ? brackets->GetBracket(bracket->BracketId) : nullptr)
            OnBracketUpdated(newest);
    });
    if (IsPrivate(*bracket))
        PrivateTournamentsController::Instance().GetBrackets(bracket->TournamentId, show);
    else
        OfficialTournaments::Instance().GetBrackets(bracket->TournamentId, show);
}

void TournamentBreakdown::HandleOfficial(const TournamentBracketDTO& updated) {
    if (updated.BracketId == bracket->BracketId) LoadBracket();
}

void TournamentBreakdown::HandlePrivate(std::int64_t tournament) {
    if (IsPrivate(*bracket) && tournament == bracket->TournamentId) LoadBracket();
}

void TournamentBreakdown::HandleDeleted(std::int64_t) {
    const auto& known = PrivateTournamentsController::Instance().UserPrivateTournaments;
    // The id passed in is not used. What counts is whether this bracket's tournament is still
    // among the known ones, so the deletion of another tournament changes nothing here.
    if (!IsPrivate(*bracket) || known.GetPrivateTournamentByTournamentBracketsID(bracket->TournamentId)) return;
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::GetPrivateTournamentFailed,
                                             {this, [this] {
                                                  // The player may have left this screen while the
                                                  // popup was open; then the navigation is left alone.
                                                  if (!IsOpen()) return;
                                                  ScreensManager::Instance().ReturnToScreentype(
                                                      Screens::PrivateTournament_PrivateTournamentOverviewScreen,
                                                      Screens::Main);
                                              }});
}

void TournamentBreakdown::OnBracketUpdated(const BracketPointer& updated) {
    bracket = updated;
    stageNameLabel->SetText(StageName(*bracket));
    dateLabel->SetText(bracket->NextRound ? GlobalizationServiceFormatter::FormatShortDate(
                                                ServerDateTime(*bracket->NextRound).DateTime.ToLocal())
                                          : "");
    // The opponent may become known while the screen is open.
    const std::pair fighters(bracket->FirstFighterId, bracket->SecondFighterId);
    // The new pair is stored while it is compared with the old one. When an open second slot is
    // filled by fighter 8, the pairs differ and both fighters are requested again. Because the
    // pair is stored before loading, the call made by LoadFighters gets past this line instead of
    // loading once more.
    if (std::exchange(askedFor, fighters) != fighters) return LoadFighters();
    if (!firstFighter && !secondFighter) return; // the fighters are still loading
    if (!bracket->WinnerFighterId) {
        ShowSides(nullptr);
        return SetupButtonsUI();
    }
    // The flag is set as it is tested, so later updates of a decided bracket don't show the
    // statistics a second time.
    if (!std::exchange(hasAskedForFight, true)) LoadFight();
}

void TournamentBreakdown::LoadFighters() {
    std::vector<std::int64_t> ids;
    for (const auto& id : {bracket->FirstFighterId, bracket->SecondFighterId})
        if (id) ids.push_back(*id);
    const auto loaded = [this](const GymFighters::Fighters& fighters) {
        for (FighterPointer fighter : fighters) {
            if (!fighter) continue;
            // The gym's own object replaces the loaded one. OpenFighterInfo relies on this when it
            // compares a fighter with the result of OwnFighter.
            if (const auto own = Gym::Current()->GetFighter(fighter->ID())) fighter = own;
            (bracket->FirstFighterId == fighter->ID() ? firstFighter : secondFighter) = fighter;
        }
        // The ids are unchanged, so this pass goes beyond the loading step and on to the display.
        if (firstFighter || secondFighter) OnBracketUpdated(bracket);
    };
    const auto failed = [this](std::int16_t code) {
        // Forgetting the pair lets a later update request the fighters again.
        askedFor = {};
        CloseAfterError(code);
    };
    Gym::BatchLoadFightersSimpleData(std::move(ids), {this, loaded}, {this, failed});
}

void TournamentBreakdown::LoadFight() {
    // The sides are filled a second time, now with details from the fight.
    const auto loaded = [this](const FightResponse& response) {
        ShowSides(response.Fight.get());
        StartRoutine(ShowStatistics(response.Fight));
    };
    // Shows the result at once, before the record arrives; this display remains if the request
    // fails. A failure also clears the flag, so that the next update tries again.
    ShowSides(nullptr);
    Ask(Operations::FightDataOp, {.FightId = bracket->GetLatestFightID()},
        {.answered = {this, loaded},
         .failed = {this, [this](std::int16_t) { hasAskedForFight = false; }},
         .failure = Failure::IsSilent}); // the record may be gone: records are kept for a month
}

// Display

void TournamentBreakdown::ShowSides(const FightDTO* fight) {
    const Delegate<bool> open(this, &TournamentBreakdown::OpenFighterInfo);
    firstFighterDisplay->Init(firstFighter, *bracket, fight, true, open);
    secondFighterDisplay->Init(secondFighter, *bracket, fight, false, open);
    const bool isOver = bracket->WinnerFighterId.has_value();
    statsGrid->SetActive(isOver);
    // A latest fight id of 0 means there is no fight to replay, even though the bracket is
    // decided.
    replayButton->SetActive(isOver && bracket->GetLatestFightID() != 0);
    // For an undecided bracket the caller goes on with SetupButtonsUI, which handles the timer and
    // the other buttons.
    if (!isOver) return;
    timeLeftTimer->ClearAndHide();
    for (const Ref<SceneObject>& button : {prepareButton, watchButton})
        button->SetActive(false);
    gameplanDisclamer->Object().SetActive(bracket->IsTechnicalWin); // the fighter won without an opponent
    gameplanDisclamer->SetText(Game_Fight::noContest);
}

// The player can prepare until the plans are locked, then wait, then watch.
void TournamentBreakdown::SetupButtonsUI() {
    const bool isOwn = OwnFighter() != nullptr;
    const ServerDateTime start(bracket->NextRound.value_or(0));
    // A missing start time was replaced by 0, which would count as expired, so this test and the
    // next ask for NextRound first.
    const bool hasBegun = bracket->NextRound && start.TimeHasExpired();
    // With a start at 20:00 and a lock of 10 minutes, this becomes true at 19:50: the prepare
    // button disappears and the watch button appears. The fight has begun only at 20:00.
    const bool isLocked = bracket->NextRound && ServerDateTime::TimeHasExpired(start.DateTime - LockIn(*bracket));
    const bool mayPrepare = isOwn && !isLocked;
    prepareButton->SetActive(mayPrepare);
    watchButton->SetActive(isLocked);
    gameplanDisclamer->Object().SetActive(mayPrepare);
    gameplanDisclamer->SetText(Screens_OfficialTournaments::GameplanLockDisclaimer(
        static_cast<std::int32_t>(LockIn(*bracket).TotalMinutes())));
    if (!bracket->NextRound || hasBegun) return timeLeftTimer->ClearAndHide();
    const Delegate<> again(this, &TournamentBreakdown::SetupButtonsUI);
    // Calls this method again at both marks, which are seconds before the start: with a lock of 10
    // minutes, at 600 and at 0. Each run reads the clock anew, and the last one hides the timer.
    timeLeftTimer->StartupNewCountdown(
        start, {}, {{static_cast<std::int32_t>(LockIn(*bracket).TotalSeconds()), again}, {0, again}});
}

// Shows the lines one by one.
Routine TournamentBreakdown::ShowStatistics(Record<FightDTO> fight) {
    // Both scores are worked out before the first pause, so a bracket update during the display
    // doesn't change them. The fight is a parameter by value, which the coroutine keeps alive
    // between pauses.
    const BreakdownScore first(*fight, bracket->FirstFighterId.value_or(0));
    const BreakdownScore second(*fight, bracket->SecondFighterId.value_or(0));
    for (const std::uint8_t group : BreakdownScore::ShowGroupIds) {
        BreakdownStatItem* const item = statsTemplate.Make(statsGrid.Get());
        item->Init(group);
        item->Show(first.Of(group), second.Of(group));
        // The pauses add up: the fourth line appears about 0.6 seconds after the first.
        co_await RealSeconds(0.2);
    }
}

// Actions

FighterPointer TournamentBreakdown::OwnFighter() const {
    // Null for a spectator, and also when the player's fighter in this bracket is no longer in the
    // gym.
    const auto own = TournamentBracketDTOExt::UsersFighter(*bracket, Gym::Current()->OwnedFighterIDs());
    return own ? Gym::Current()->GetFighter(*own) : nullptr;
}

// Opens the game plan, with the opponent's page beside it. Without an opponent, all pages of the fighter are there.
void TournamentBreakdown::OnPrepare() {
    // The player must have a fighter here. The prepare button is shown only in that case, and
    // OpenFighterInfo comes here only after finding that fighter.
    const FighterPointer own = OwnFighter();
    const FighterPointer opponent = OpponentOf(*own);
    const FighterVisit visit{.kind = opponent ? InfoBundleType::UNRANKEDPVP : InfoBundleType::ROSTER,
                             .fighter = own,
                             .opponent = opponent,
                             .category = bracket->FightCategory,
                             .firstPage = Screens::Fighter_Tactics_Tactics};
    // Without a start time there is no moment at which the plans close, so the visit has no limit.
    if (!bracket->NextRound) return NavigationBundlesHelper::Open(visit);
    // The screen type is read now and stored, because the player is on another screen when the
    // callback runs.
    const auto comeBack = [type = ScreenType()] { ScreensManager::Instance().ReturnToScreentype(type, Screens::Main); };
    NavigationBundlesHelper::OpenUntilPlansClose(visit, ServerDateTime(*bracket->NextRound).DateTime - LockIn(*bracket),
                                                 {this, comeBack});
}

FighterPointer TournamentBreakdown::OpponentOf(const FighterInfo& own) const {
    // Null while the opponent is not known yet.
    return secondFighter && own.ID() == secondFighter->ID() ? firstFighter : secondFighter;
}

void TournamentBreakdown::OpenFighterInfo(bool firstFighterTapped) {
    const FighterPointer& fighter = firstFighterTapped ? firstFighter : secondFighter;
    // Nobody is in this slot yet, so a tap does nothing.
    if (!fighter) return;
    // While the bracket is undecided, tapping the player's own fighter leads to the game plan
    // instead of the limited page used for others.
    if (!bracket->WinnerFighterId && fighter == OwnFighter()) return OnPrepare();
    NavigationBundlesHelper::OpenOpponentInfoLimited(fighter, bracket->FightCategory, true);
}

// Spectators always see a replay. Before the fight begins, the player waits for it or goes back.
void TournamentBreakdown::OnWatch(bool isReplay) {
    const FighterPointer own = OwnFighter();
    // The player's own fighter takes this place whichever slot he has; a spectator gets the
    // fighter of the first slot.
    const std::int64_t left = own ? own->ID() : bracket->FirstFighterId.value_or(0);
    // Captures values instead of this screen, so it still works if the screen closes during the
    // wait. The callbacks below are bound to the fight manager, not to the screen, with the same
    // effect.
    const auto watch = [shown = bracket, left, isWatched = isReplay || !own] {
        FightManager::Instance().ViewBracket(shown->BracketId, left, shown->FightCategory, isWatched);
    };
    const ServerDateTime start(bracket->NextRound.value_or(0));
    // A missing start time is 0 and so lies in the past, which means the fight is shown at once.
    if (start.TimeHasExpired()) return watch();
    // Only a player whose opponent is known waits through the fight manager. Spectators, and
    // players without an opponent, wait in the loading scene.
    if (const FighterPointer opponent = own ? OpponentOf(*own) : nullptr)
        return FightManager::Instance().AwaitFight(
            {.Fighter = own, .Opponent = opponent, .Category = bracket->FightCategory}, start.DateTime,
            {&FightManager::Instance(), watch});
    auto* const waiting = dynamic_cast<LoadingScene*>(ScreensManager::Instance().Open(Screens::LoadingScene));
    const auto begins = [watch] {
        // Leaves the loading scene before the fight is opened.
        ScreensManager::Instance().OpenPreviousBundleScreen();
        watch();
    };
    if (waiting) waiting->WaitForFight(start.DateTime, {&FightManager::Instance(), begins});
}

}
