#include "client/gladiator/views/GladiatorLists.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "texts/Gladiator.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GladiatorHistoryElement) {
    d.Base<ui::ListRow>()
        .Field("seasonLabel", &GladiatorHistoryElement::seasonLabel)
        .Field("fighterNameLabel", &GladiatorHistoryElement::fighterNameLabel)
        .Field("wldLabel", &GladiatorHistoryElement::wldLabel)
        .Field("rankLabel", &GladiatorHistoryElement::rankLabel)
        .Field("shroud", &GladiatorHistoryElement::shroud);
}
DESCRIBE(GladiatorHistoryScreen) {
    d.Base<VekScreen>()
        .Field("rows", &GladiatorHistoryScreen::rows)
        .Field("noHistory", &GladiatorHistoryScreen::noHistory);
}
DESCRIBE(GladiatorLeaderboardElement) {
    d.Base<ui::ListRow>()
        .Field("rankLabel", &GladiatorLeaderboardElement::rankLabel)
        .Field("fighterNameLabel", &GladiatorLeaderboardElement::fighterNameLabel)
        .Field("managerNameLabel", &GladiatorLeaderboardElement::managerNameLabel)
        .Field("serverNameLabel", &GladiatorLeaderboardElement::serverNameLabel)
        .Field("scoreLabel", &GladiatorLeaderboardElement::scoreLabel)
        .Field("mine", &GladiatorLeaderboardElement::mine);
}
DESCRIBE(GladiatorLeaderboardScreen) {
    d.Base<VekScreen>()
        .Field("rows", &GladiatorLeaderboardScreen::rows)
        .Field("noData", &GladiatorLeaderboardScreen::noData);
}

namespace {

std::string Number(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

}

void GladiatorHistoryElement::Fill(const GladiatorHistoryDTO& entry) {
    seasonLabel->SetText(Screens_GladiatorHistoryScreen::SeasonNumber(Number(entry.Season)));
    fighterNameLabel->SetText(ui::Markup::Escape(entry.Name));
    wldLabel->SetText(Game_GladiatorEvent::WinLossFormatting(entry.Wins, entry.Loss));
    rankLabel->SetText(entry.Rank == GladiatorController::NullRankEquivalent
                           ? std::string(Screens_GladiatorHistoryScreen::Unranked)
                           : std::string(Game_GladiatorEvent::RankingFormatting(Number(entry.Rank))));
    const auto last = GladiatorController::gladiatorData();
    shroud->SetActive(last && entry.Season < last->SeasonNumber());
}

void GladiatorHistoryScreen::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_GladiatorHistoryScreen::Title, false);
    noHistory->SetActive(false);
    rows->Show({this, &GladiatorHistoryScreen::Load});
}

void GladiatorHistoryScreen::Load(ui::Page page) {
    GladiatorController::Instance().GetGladiatorHistory(
        {this, [this, page](const RecordList<GladiatorHistoryDTO>& history) { ShowHistory(history); }});
}

// The newest first.
void GladiatorHistoryScreen::ShowHistory(const RecordList<GladiatorHistoryDTO>& history) {
    std::vector<GladiatorHistoryDTO> entries;
    for (const auto& entry : history)
        entries.push_back(*entry);
    std::ranges::stable_sort(entries, std::greater(), &GladiatorHistoryDTO::CreatedAt);
    noHistory->SetActive(entries.empty());
    rows->Show(std::move(entries));
}

void GladiatorLeaderboardElement::Fill(const HighscoreDTO& entry) {
    rankLabel->SetText(Number(entry.Rank));
    fighterNameLabel->SetText(ui::Markup::Escape(entry.Name));
    managerNameLabel->SetText(ui::Markup::Escape(entry.ManagerName));
    serverNameLabel->SetText(entry.World);
    scoreLabel->SetText(Number(entry.Score));
    const bool isOwn = GladiatorController::Instance().GetGladiatorFighter(entry.Id) != nullptr;
    mine->SetActive(isOwn);
    for (const Ref<ui::Label>& label : {rankLabel, fighterNameLabel, scoreLabel})
        label->SetColor(ui::Ink::Named(isOwn ? "onAccent" : "text"));
    for (const Ref<ui::Label>& label : {managerNameLabel, serverNameLabel})
        label->SetColor(ui::Ink::Named(isOwn ? "onAccent" : "secondary"));
}

void GladiatorLeaderboardScreen::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_GladiatorLeaderboardScreen::Title, false);
    rows->OnPressed -= {this, &GladiatorLeaderboardScreen::OnInfoPressed};
    rows->OnPressed += {this, &GladiatorLeaderboardScreen::OnInfoPressed};
    const auto season = GladiatorController::gladiatorData();
    noData->SetActive(!season || !season->HasBackendData());
    if (!noData->ActiveSelf()) rows->Show({this, &GladiatorLeaderboardScreen::Load});
}

// The list that comes takes the place of the page.
void GladiatorLeaderboardScreen::Load(ui::Page page) {
    Ask(Operations::GetGameEventToplistOp, {.GameEventInstanceId = GladiatorController::gladiatorData()->InstanceID()},
        {.answered = {this, [this, page](const GetGameEventToplistResponse& response) { ShowList(response); }}});
}

void GladiatorLeaderboardScreen::ShowList(const GetGameEventToplistResponse& response) {
    std::vector<HighscoreDTO> entries;
    for (const auto& entry : response.List)
        entries.push_back(*entry);
    noData->SetActive(entries.empty());
    rows->Show(std::move(entries));
}

void GladiatorLeaderboardScreen::OnInfoPressed(ui::ListRow& row) {
    Ask(Operations::FighterProfileInfoOp, {.FighterId = rows->EntryAt<HighscoreDTO>(row.Index()).Id},
        {.answered = {this,
                      [](const FighterProfileInfoResponse& fighter) {
                          PopupSystem::Instance().Show("ManagerProfile", fighter.UserId);
                      }},
         .during = PopupSystem::Instance().CoverWithLoading()});
}

}
