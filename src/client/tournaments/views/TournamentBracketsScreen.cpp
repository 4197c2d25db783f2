/*
 * Shows the brackets of an official tournament as a tree and keeps them current. Init builds the
 * grid once and loads with a search for the player's fighter; RefreshScreen subscribes to news and
 * reloads. Bracket news, a new stage, the connection of the event link and the end of the
 * countdown all lead to Reload. Every load passes through Load, which fills the tree, updates the
 * status line and may move the view to the player's bracket.
 */
#include "client/tournaments/views/TournamentBracketsScreen.h"

#include "base/ui/Label.h"
#include "client/link/EventsConnected.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/ScreensManager.h"
#include "client/tournaments/Screens.h"
#include "client/tournaments/widgets/TournamentGridBuilder.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/enums/TournamentDay.h"
#include "shared/rules/TournamentHelper.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

DESCRIBE(TournamentBracketsScreen, VekScreen) {
    FIELDS(tree, nowLiveLabel, timeLeftTimer, prizeDisplay, prize);
    HANDLERS(OnFindMyFighter);
}

namespace {

// A fight begins at the same moment for everybody, so its weekday depends on the player's time zone.
std::string WeekdayOf(std::int32_t stage) {
    const DateTime fight = TournamentHelper::GetOfficialTournamentFightStart(CustomDate::ServerNow(), stage).ToLocal();
    // Shifts the week to begin with Monday as 0: Sunday becomes (0 + 6) % 7 = 6 and Monday (1 + 6)
    // % 7 = 0.
    return Util::GetLocalizedWeekDayString((fight.DayOfWeek() + 6) % 7); // Sunday is 0
}

}

void TournamentBracketsScreen::Init() {
    VekScreen::Init();
    std::vector<std::string> days;
    for (std::int32_t stage = 1; stage <= OfficialTournaments::MaxStagesAmount; ++stage)
        days.push_back(WeekdayOf(stage) + " · " +
                       Util::GetLocalizedOfficialTournamentDayString(static_cast<TournamentDay>(stage)));
    // The grid has to exist before the load below, whose answer fills it.
    tree->BuildTournamentGrid(OfficialTournaments::MaxStagesAmount, days);
    tree->onDetails = {this, &TournamentBracketsScreen::OpenDetails};
    Load(true);
}

void TournamentBracketsScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_Tournaments::OfficialTournament);
    OfficialTournaments& controller = OfficialTournaments::Instance();
    // Without this, a second refresh with no Hidden in between would subscribe each handler twice.
    Ignore();
    controller.OnBracketUpdated += {this, &TournamentBracketsScreen::HandleBracket};
    controller.OnStageChanged += {this, &TournamentBracketsScreen::HandleStage};
    OnEventsConnected() += {this, &TournamentBracketsScreen::Reload};
    Reload();
}

void TournamentBracketsScreen::Hidden() {
    Ignore();
    VekScreen::Hidden();
}

void TournamentBracketsScreen::Ignore() {
    OfficialTournaments& controller = OfficialTournaments::Instance();
    controller.OnBracketUpdated -= {this, &TournamentBracketsScreen::HandleBracket};
    controller.OnStageChanged -= {this, &TournamentBracketsScreen::HandleStage};
    OnEventsConnected() -= {this, &TournamentBracketsScreen::Reload};
}

void TournamentBracketsScreen::HandleBracket(const TournamentBracketDTO& bracket) {
    // The event comes for any official tournament, so others are filtered out. The bracket itself
    // is not used; the whole set is requested again.
    if (bracket.TournamentId == Subject()) Reload();
}

void TournamentBracketsScreen::Load(bool findsFighter) {
    // The callback never uses the cover, but capturing it keeps it alive until the callback is
    // released.
    const auto cover = findsFighter ? CoverScreen() : nullptr;
    const auto show = [this, findsFighter, cover](const TournamentBracketsCache* brackets) {
        // Without an answer the tree keeps what it shows.
        if (!brackets) return;
        tree->FillBrackets(*brackets);
        UpdateStatusDisplay(*brackets);
        const BracketPointer own = brackets->HighestUserBracket();
        // A plain reload moves the view only when the fighter has got further: with stageFound at
        // 2, a bracket in stage 2 leaves the view alone and one in stage 3 moves it. A search
        // moves it in any case.
        if (!own || (!findsFighter && own->TournamentStage <= stageFound)) return;
        stageFound = own->TournamentStage;
        tree->BracketSelected(own->Seed);
    };
    OfficialTournaments::Instance().GetBrackets(Subject(), {this, show});
}

void TournamentBracketsScreen::UpdateStatusDisplay(const TournamentBracketsCache& brackets) {
    const auto all = brackets.AllBrackets();
    const bool isLive = std::ranges::any_of(all, [](const BracketPointer& bracket) {
        return StateOf(bracket.get()) == TournamentBracketElementState::Live;
    });
    const auto* entry = OfficialTournaments::Instance().GetTournamentTeamsData(Subject());
    const bool isRunning = OfficialTournaments::Instance().IsTournamentRunning(Subject());
    const std::int32_t stage = OfficialTournaments::GetCurrentOngoingStage();
    // Stages count from 1, so 0 stands for no column.
    tree->HighlightStage(isRunning ? stage : 0);
    nowLiveLabel->Object().SetActive(isLive || isRunning);
    // A live fight shows the name of the day. Between fights the label announces the next one,
    // with the countdown beside it; when neither applies, the label is hidden.
    nowLiveLabel->SetText(isLive ? Util::GetLocalizedOfficialTournamentDayString(static_cast<TournamentDay>(stage))
                                 : Screens_OfficialTournaments_SlotsScreen_TimerSubstring::NextFight.Text());
    nowLiveLabel->SetColor(ui::Ink::Named(isLive ? "bad" : "secondary"));
    if (!isLive && isRunning)
        timeLeftTimer->StartupNewCountdown(OfficialTournaments::GetTimeOfNextFight(), {},
                                           {{0, {this, &TournamentBracketsScreen::Reload}}});
    else
        timeLeftTimer->ClearAndHide();
    // The reward depends on the level stored with the player's entry, so without an entry there is
    // nothing to show.
    prize->SetActive(entry != nullptr);
    if (entry)
        prizeDisplay->Init(OfficialTournaments::GetTournamentWinRewards(entry->second->Tournament->FighterLevel));
}

void TournamentBracketsScreen::OnFindMyFighter() {
    Load(true);
}

void TournamentBracketsScreen::OpenDetails(const BracketPointer& bracket) {
    ScreensManager::Instance().Open(Screens::Fight_Tournament_ExtendedBracketInfo, bracket);
}

}
