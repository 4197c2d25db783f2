/*
 * Shows the bracket tree of one tournament and keeps it current while the screen is visible. Init
 * builds the empty grid from the number of stages, and RefreshScreen subscribes to the
 * controller's events. Load fetches the tournament record if it isn't cached, then the brackets,
 * and passes them to the tree and the status line. Events, the end of the countdown and the find
 * button lead back to Load.
 */
#include "client/privatetournaments/views/PrivateTournamentBracketsScreen.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/gestures/ZoomListener.h"
#include "client/tournaments/Screens.h"
#include "client/tournaments/widgets/TournamentGridBuilder.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/enums/TournamentStage.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PrivateTournamentBracketsScreen, VekScreen) {
    FIELDS(tree, zoom, nowLiveLabel, timeLeftTimer, prizeDisplay, prize, findMyFighterButton);
    HANDLERS(OnFindMyFighter);
}

void PrivateTournamentBracketsScreen::Init() {
    VekScreen::Init();
    const std::int32_t stages = Subject()->Data().Stages;
    std::vector<std::string> names;
    // Counts down because the tree takes the names from the highest stage number to the lowest: 3
    // stages give the names of 3, 2 and 1.
    for (std::int32_t stage = stages; stage >= 1; --stage)
        names.push_back(Util::GetLocalizedStageName(static_cast<TournamentStage>(stage)));
    tree->fromBothSides = true;
    tree->BuildTournamentGrid(stages, names);
    tree->onDetails = {this, &PrivateTournamentBracketsScreen::OpenDetails};
    tree->ZoomWith(*zoom);
    Load(true);
}

void PrivateTournamentBracketsScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(ui::Markup::Escape(Subject()->Data().Name));
    // Unsubscribes first, so that a second refresh without a Hidden in between doesn't register
    // the handlers twice.
    Hidden();
    PrivateTournamentsController& controller = PrivateTournamentsController::Instance();
    controller.OnTournamentBracketUpdate += {this, &PrivateTournamentBracketsScreen::OnTournamentUpdate};
    controller.OnTournamentUpdate += {this, &PrivateTournamentBracketsScreen::OnTournamentUpdate};
    controller.OnPrivateTournamentDeleted += {this, &PrivateTournamentBracketsScreen::OnPrivateTournamentDeleted};
    Load(false);
}

void PrivateTournamentBracketsScreen::Hidden() {
    PrivateTournamentsController& controller = PrivateTournamentsController::Instance();
    controller.OnTournamentBracketUpdate -= {this, &PrivateTournamentBracketsScreen::OnTournamentUpdate};
    controller.OnTournamentUpdate -= {this, &PrivateTournamentBracketsScreen::OnTournamentUpdate};
    controller.OnPrivateTournamentDeleted -= {this, &PrivateTournamentBracketsScreen::OnPrivateTournamentDeleted};
}

void PrivateTournamentBracketsScreen::OnTournamentUpdate(std::int64_t tournament) {
    // Both events carry the id of the brackets, while the deletion event below carries the
    // tournament's own id. The two must not be swapped.
    if (tournament == Subject()->TournamentBracketsID()) Load(false);
}

void PrivateTournamentBracketsScreen::OnPrivateTournamentDeleted(std::int64_t id) {
    if (id == Subject()->Id()) PrivateTournamentsController::Instance().LeaveDeletedTournament();
}

void PrivateTournamentBracketsScreen::Load(bool findsFighter) {
    const std::int64_t tournament = Subject()->TournamentBracketsID();
    // The callback captures the cover and so keeps it until loading has ended. Silent reloads have
    // none.
    const auto cover = findsFighter ? CoverScreen() : nullptr;
    // After a failed silent reload, the tree and the status keep what they showed before.
    const auto show = [this, findsFighter, cover](const TournamentBracketsCache* brackets) {
        if (!brackets)
            return findsFighter ? PopupSystem::Instance().ShowMessagePopup(
                                      Screens_Popup_TvtTournamentsScreen::FailedLoadingBracket)
                                : void();
        tree->FillBrackets(*brackets);
        UpdateStatusDisplay(*brackets);
        // There is no such bracket if the player has no fighter in the tournament; the view then
        // stays where it is.
        if (findsFighter)
            if (const BracketPointer own = brackets->HighestUserBracket()) tree->BracketSelected(own->Seed);
    };
    PrivateTournamentsController& controller = PrivateTournamentsController::Instance();
    // UpdateStatusDisplay reads the record from the cache, so the record has to be there before
    // the brackets are shown.
    if (controller.GetCachedTournamentData(tournament)) return controller.GetBrackets(tournament, {this, show});
    // The result is ignored on purpose: without a record the brackets can still be drawn, and the
    // status then treats the tournament as not running.
    controller.GetTournamentData(
        tournament,
        {this, [=, this](bool) { PrivateTournamentsController::Instance().GetBrackets(tournament, {this, show}); }});
}

// Shows a running fight, or the start of the next ones.
void PrivateTournamentBracketsScreen::UpdateStatusDisplay(const TournamentBracketsCache& brackets) {
    const auto tree_ =
        PrivateTournamentsController::Instance().GetCachedTournamentData(Subject()->TournamentBracketsID());
    std::optional<std::int32_t> next;
    bool isLive = false;
    // Finds the earliest round that is still ahead. At time 200, with rounds at 500, 100 and 300,
    // next becomes 500, skips the expired 100 and ends at 300.
    for (const BracketPointer& bracket : brackets.AllBrackets()) {
        isLive |= StateOf(bracket.get()) == TournamentBracketElementState::Live;
        if (bracket->NextRound && !ServerDateTime::TimeHasExpired(*bracket->NextRound) &&
            (!next || *bracket->NextRound < *next))
            next = bracket->NextRound;
    }
    const bool isRunning = tree_ && tree_->State == TournamentState::Ongoing;
    tree->HighlightStage(isRunning ? tree_->CurrentStage : 0);
    nowLiveLabel->Object().SetActive(isLive || next);
    nowLiveLabel->SetText(
        isLive && isRunning
            ? Util::GetLocalizedStageName(static_cast<TournamentStage>(tree_->GetTournamentCurrentStage()))
            : Screens_OfficialTournaments_SlotsScreen_TimerSubstring::NextFight.Text());
    nowLiveLabel->SetColor(ui::Ink::Named(isLive ? "bad" : "secondary"));
    // A running fight takes precedence over the countdown, even if a later round is known. When
    // the countdown reaches 0, a silent reload brings in the fights that have started.
    if (!isLive && next)
        timeLeftTimer->StartupNewCountdown(ServerDateTime(*next), {}, {{0, {this, [this] { Load(false); }}}});
    else
        timeLeftTimer->ClearAndHide();
    const std::int32_t reward = Subject()->Data().ActualReward;
    prize->SetActive(reward > 0);
    prizeDisplay->Init(ItemIdCount{CurrencyType::Credits, reward});
    findMyFighterButton->SetActive(Subject()->IsMeJoined());
}

void PrivateTournamentBracketsScreen::OnFindMyFighter() {
    Load(true);
}

void PrivateTournamentBracketsScreen::OpenDetails(const BracketPointer& bracket) {
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentExtendedBracketInfo, bracket);
}

}
