#include "client/arena/views/ArenaSeasonHistory.h"

#include "base/ui/ListView.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/fighters/FightOfFighter.h"
#include "client/fights/HistoryFight.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Arena.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ArenaSeasonHistory) {
    d.Base<VekScreen>()
        .Field("fights", &ArenaSeasonHistory::fights)
        .Field("noHistory", &ArenaSeasonHistory::noHistory)
        .Field("nextFight", &ArenaSeasonHistory::nextFight);
}

void ArenaSeasonHistory::Init() {
    VekScreen::Init();
    fights->OnPressed += {this, &ArenaSeasonHistory::HandlePressed};
    ShowScreenLoading();
    LeagueDivisionController::Instance().GetArenaSeasonFightHistory(Subject()->ID(), {this, &ArenaSeasonHistory::Show});
}

void ArenaSeasonHistory::RefreshScreen() {
    VekScreen::RefreshScreen();
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Titles::history, false);
}

void ArenaSeasonHistory::Show(std::vector<Record<FightHistoryDTO>> history) {
    HideScreenLoading();
    std::ranges::stable_sort(history, std::greater(), [](const auto& fight) { return fight->Date; });
    std::vector<FightOfFighter> entries;
    for (const auto& fight : history)
        entries.push_back({.fight = fight, .fighterId = Subject()->ID()});
    noHistory->SetActive(entries.empty());
    if (entries.empty()) ShowNextFight();
    fights->Show(std::move(entries));
}

void ArenaSeasonHistory::ShowNextFight() {
    const auto& group = LeagueDivisionController::Instance().CurrentArenaSeasonGroup();
    const auto next = group ? group->GetCurrentOpponentFightStartDate() : std::nullopt;
    if (next && !ServerDateTime::TimeHasExpired(*next))
        nextFight->StartupNewCountdown(*next, Screens_ArenaHistory::NoFightYetNextFightIn,
                                       {{0, {this, &ArenaSeasonHistory::ShowNextFight}}});
    else
        nextFight->OverrideLabelText(Screens_ArenaHistory::NoFightYet);
}

void ArenaSeasonHistory::HandlePressed(ui::ListRow& row) {
    ScreensManager::Instance().Open(VekScreen_Type::Fight_HistoryFightInfo,
                                    HistoryFight{fights->EntryAt<FightOfFighter>(row.Index()).fight});
}

}
