/*
 * Lists the fights of one fighter in the arena season and, if there are none, says when the first
 * will be. The list view asks Load for its page; Load requests the fights, sorts them and hands
 * them all over at once, and each row draws itself in Fill. An empty answer leads to a second
 * request, for the fighter's group, from which ShowNextFight takes the date. Pressing a row opens
 * the details of its fight.
 */
#include "client/arena/views/ArenaSeasonHistory.h"

#include "base/core/CustomDate.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/fights/HistoryFight.h"
#include "client/fights/Screens.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/messages/Arena.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ArenaHistoryItem, ui::ListRow) {
    FIELDS(result, opponent, when, title, method, points);
}
DESCRIBE(ArenaSeasonHistory, VekScreen) {
    FIELDS(fights, noHistory, nextFight);
}

void ArenaHistoryItem::Fill(const FightOfFighter& entry) {
    constexpr int won = 1;
    const FightHistoryDTO& fight = *entry.fight;
    // 1 is a win and 0 a draw; any other value is treated as a defeat. Icon, colour, title and
    // points all follow from this.
    const int outcome = fight.OwnerWon(entry.fighterId);
    const bool isDraw = outcome == 0;
    const Color ink = ui::Ink::Named(outcome == won ? "good" : isDraw ? "secondary" : "bad");
    result->SetSpriteName(outcome == won ? "Check" : isDraw ? "Minus" : "Cross");
    result->SetColor(ink);
    // The fighter may be on either side, so the opponent is the blue one if the fighter is red,
    // and otherwise the red one.
    opponent->SetText(ui::Markup::Escape(fight.RedId == entry.fighterId ? fight.BlueName : fight.RedName));
    // The difference can be 0 or negative if the fight has only just ended or the clocks differ
    // slightly. It is raised to at least 1, so -3 seconds is shown as 1.
    const TimeSpan passed = CustomDate::ServerNow() - CustomDate::ToDateTime(fight.Date);
    when->SetText(
        Screens_Chat::timeAgo(Util::IntToTimeString(std::max(TimeSpanExtensions::TotalSecondsInt(passed), 1), 2)));
    title->SetText(isDraw           ? ""
                   : outcome == won ? Screens_ArenaHistory::YouWonBy.Text()
                                    : Screens_ArenaHistory::YouLostBy.Text());
    method->SetText(Util::GetFightResultString(fight.WinTypeId));
    const auto point = ConfigHelper::GetInt(ConfigTypes::arena_win_points);
    // If the configured value is 3, a win shows an increase of 3, and a draw or defeat an increase
    // of 0.
    points->SetText(Game_Common::UnitIncrease(outcome == won ? point : 0));
    points->SetColor(ink);
}

void ArenaSeasonHistory::Init() {
    VekScreen::Init();
    // Subscribed before Show, which starts the loading.
    fights->OnPressed += {this, &ArenaSeasonHistory::HandlePressed};
    fights->Show({this, &ArenaSeasonHistory::Load});
}

void ArenaSeasonHistory::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_Titles::history);
}

void ArenaSeasonHistory::Load(ui::Page page) {
    // Keeps its own copy of page, because the answer arrives after Load has returned.
    const auto answered = [this, page](const GetArenaSeasonFightHistoryResponse& response) {
        std::vector<FightOfFighter> entries;
        for (const auto& fight : response.Fights)
            entries.push_back({.fight = fight, .fighterId = Subject()->ID()});
        // Stable, so fights with the same date keep the order of the response.
        std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry.fight->Date; });
        noHistory->SetActive(entries.empty());
        if (entries.empty())
            LeagueDivisionController::Instance().GetArenaSeasonGroups(Subject(),
                                                                      {this, &ArenaSeasonHistory::ShowNextFight});
        // Read before the entries are moved away. The total equals the number handed over, which
        // tells the list that no further page follows.
        const auto total = static_cast<int>(entries.size());
        page.Add(std::move(entries), total);
    };
    Ask(Operations::GetArenaSeasonFightHistoryOp, {.FighterId = Subject()->ID()}, {.answered = {this, answered}});
}

void ArenaSeasonHistory::ShowNextFight(const LeagueDivisionController::Group& group) {
    const auto next = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
    // At 0 the method runs again with the same group, without a new request. If the group then
    // gives no future date, the plain text replaces the countdown.
    if (next && !ServerDateTime::TimeHasExpired(*next))
        nextFight->StartupNewCountdown(*next, Screens_ArenaHistory::NoFightYetNextFightIn,
                                       {{0, {this, [this, group] { ShowNextFight(group); }}}});
    else
        nextFight->OverrideLabelText(Screens_ArenaHistory::NoFightYet);
}

void ArenaSeasonHistory::HandlePressed(ui::ListRow& row) {
    ScreensManager::Instance().Open(Screens::Fight_HistoryFightInfo,
                                    HistoryFight{fights->EntryAt<FightOfFighter>(row.Index()).fight});
}

}
