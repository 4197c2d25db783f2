/*
 * Fills two lists: the player's past gladiators and the ranking of a season. Each screen hands its
 * Load method to the list view, which calls it with a page; the answer from the server is added to
 * that page, and the row classes then turn single entries into labels. Both lists arrive whole, so
 * each Load adds one page and gives the full size as the count. Pressing a row of the ranking
 * leads to the manager's profile.
 */
#include "client/gladiator/views/GladiatorLists.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "texts/Gladiator.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GladiatorHistoryElement, ui::ListRow) {
    FIELDS(seasonLabel, fighterNameLabel, wldLabel, rankLabel, shroud);
}
DESCRIBE(GladiatorHistoryScreen, VekScreen) {
    FIELDS(rows);
}
DESCRIBE(GladiatorLeaderboardElement, ui::ListRow) {
    FIELDS(rankLabel, fighterNameLabel, managerNameLabel, serverNameLabel, scoreLabel, mine);
}
DESCRIBE(GladiatorLeaderboardScreen, VekScreen) {
    FIELDS(rows);
}

namespace {

std::string ShortNumber(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

}

void GladiatorHistoryElement::Fill(const GladiatorHistoryDTO& entry) {
    seasonLabel->SetText(Screens_GladiatorHistoryScreen::SeasonNumber(ShortNumber(entry.Season)));
    fighterNameLabel->SetText(ui::Markup::Escape(entry.Name));
    wldLabel->SetText(Game_GladiatorEvent::WinLossFormatting(entry.Wins, entry.Loss));
    // The controller's null rank marks an entry without a place, which is shown as a word instead
    // of a number.
    rankLabel->SetText(entry.Rank == GladiatorController::NullRankEquivalent
                           ? std::string(Screens_GladiatorHistoryScreen::Unranked)
                           : std::string(Game_GladiatorEvent::RankingFormatting(ShortNumber(entry.Rank))));
    const auto last = GladiatorController::gladiatorData();
    // With season 7 as the latest, an entry from season 6 is darkened and one from season 7 is
    // not. Without event data nothing is darkened.
    shroud->SetActive(last && entry.Season < last->SeasonNumber());
}

void GladiatorHistoryScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_GladiatorHistoryScreen::Title);
    rows->Show({this, &GladiatorHistoryScreen::Load});
}

// Loads the whole history, the newest first.
void GladiatorHistoryScreen::Load(ui::Page page) {
    const auto loaded = [page](const RecordList<GladiatorHistoryDTO>& history) {
        std::vector entries(history.begin(), history.end());
        // Entries with the same creation time keep the order in which they arrived.
        std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry->CreatedAt; });
        page.Add(std::move(entries), static_cast<int>(history.size()));
    };
    GladiatorController::Instance().GetGladiatorHistory({this, loaded});
}

void GladiatorLeaderboardElement::Fill(const HighscoreDTO& entry) {
    rankLabel->SetText(ShortNumber(entry.Rank));
    fighterNameLabel->SetText(ui::Markup::Escape(entry.Name));
    managerNameLabel->SetText(ui::Markup::Escape(entry.ManagerName));
    serverNameLabel->SetText(entry.World);
    scoreLabel->SetText(ShortNumber(entry.Score));
    // An entry is the player's own if the controller knows a gladiator with its id.
    const bool isOwn = GladiatorController::Instance().GetGladiatorFighter(entry.Id) != nullptr;
    mine->SetActive(isOwn);
    // Colours are set in both cases, so a row that is filled again with another entry does not
    // keep the accent colour.
    for (const Ref<ui::Label>& label : {rankLabel, fighterNameLabel, scoreLabel})
        label->SetColor(ui::Ink::Named(isOwn ? "onAccent" : "text"));
    for (const Ref<ui::Label>& label : {managerNameLabel, serverNameLabel})
        label->SetColor(ui::Ink::Named(isOwn ? "onAccent" : "secondary"));
}

void GladiatorLeaderboardScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_GladiatorLeaderboardScreen::Title);
    // Removed before it is added, because the screen can be refreshed more than once and a second
    // subscription would send two requests for one press.
    rows->OnPressed -= {this, &GladiatorLeaderboardScreen::OnInfoPressed};
    rows->OnPressed += {this, &GladiatorLeaderboardScreen::OnInfoPressed};
    rows->Show({this, &GladiatorLeaderboardScreen::Load});
}

void GladiatorLeaderboardScreen::Load(ui::Page page) {
    const auto season = GladiatorController::gladiatorData();
    // An empty page is still an answer: it tells the list that loading is over when there is no
    // season to ask about.
    if (!season || !season->HasBackendData()) return page.Add(std::vector<HighscoreDTO>());
    const auto loaded = [page](const GetGameEventToplistResponse& response) {
        page.Add(std::vector(response.List.begin(), response.List.end()), static_cast<int>(response.List.size()));
    };
    Ask(Operations::GetGameEventToplistOp, {.GameEventInstanceId = season->InstanceID()},
        {.answered = {this, loaded}, .failure = Failure::IsSilent});
}

void GladiatorLeaderboardScreen::OnInfoPressed(ui::ListRow& row) {
    // An entry carries the id of the fighter but not of the manager, so the fighter's profile is
    // requested first, under a loading cover, and its UserId opens the manager's popup.
    Ask(Operations::FighterProfileInfoOp, {.FighterId = rows->EntryAt<HighscoreDTO>(row.Index()).Id},
        {.answered = {this,
                      [](const FighterProfileInfoResponse& fighter) {
                          PopupSystem::Instance().Show(Popups::ManagerProfile, fighter.UserId);
                      }},
         .during = PopupSystem::Instance().CoverWithLoading()});
}

}
