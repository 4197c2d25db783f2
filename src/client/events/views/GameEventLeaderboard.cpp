/*
 * Shows the ranking of one event in a popup, with a second tab for the rewards of the places.
 * Refresh works out who is ranked, and this scope then decides which of the three lists is used,
 * how the response is read and whose entry counts as the player's own. The ranking arrives later:
 * the list for the scope calls Load, which asks the server, and ShowRanking adds the answer to the
 * page. A tap on a team or fighter closes the popup and opens the matching screen.
 */
#include "client/events/views/GameEventLeaderboard.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/events/widgets/FighterRewardInfoElements.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/ScreensManager.h"
#include "client/social/teams/Screens.h"
#include "client/social/widgets/TopTeamHighscore.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GameEventLeaderboard, PopupPanel) {
    FIELDS(eventNameLabel, takesAFight, rewardsTab, toplistGrid, teamToplistGrid, fighterToplistGrid, rewardsGrid,
           tabs);
    HANDLERS(ToggleRewardsView);
}

void GameEventLeaderboard::Refresh() {
    const GameEventData& event = *Subject();
    // Managers register for the gladiator event, but it ranks their gladiators.
    scope = event.EventType() == GameEventType::Gladiator ? GameEventScope::Fighter : event.EventScope();
    eventNameLabel->SetText(event.NameWithSuffix());
    takesAFight->SetActive(event.EventType() == GameEventType::ChampionshipDivision);
    rewardsGrid->Show(RewardOfPlaces::Of(event.EventType(), event.Partition()));
    // Clears the lists of the other scopes too, since the popup may have shown a different kind of
    // event before.
    for (const auto& list : {toplistGrid, teamToplistGrid, fighterToplistGrid})
        list->Clear();
    // Refresh can run more than once, so the handlers are removed before they are added. Otherwise
    // one tap would be handled several times.
    teamToplistGrid->OnPressed -= {this, &GameEventLeaderboard::OnTeamTapped};
    teamToplistGrid->OnPressed += {this, &GameEventLeaderboard::OnTeamTapped};
    fighterToplistGrid->OnPressed -= {this, &GameEventLeaderboard::OnFighterTapped};
    fighterToplistGrid->OnPressed += {this, &GameEventLeaderboard::OnFighterTapped};
    tabs->SetActive(rewardsGrid->Count() > 0); // some events have no rewards for places
    // Has to come after the tabs are set, because it reads whether they are active.
    ToggleRewardsView();
    Toplist().Show({this, &GameEventLeaderboard::Load});
}

ui::ListView& GameEventLeaderboard::Toplist() const {
    switch (scope) {
    case GameEventScope::Team:
        return *teamToplistGrid;
    case GameEventScope::Fighter:
        return *fighterToplistGrid;
    default:
        return *toplistGrid;
    }
}

void GameEventLeaderboard::ToggleRewardsView() {
    // The toggle may still be on from an earlier event. Without tabs its value is ignored, or else
    // an empty reward list would take the place of the ranking.
    const bool showsRewards = tabs->ActiveSelf() && rewardsTab->Value();
    rewardsGrid->Object().SetActive(showsRewards);
    for (const auto& list : {toplistGrid, teamToplistGrid, fighterToplistGrid})
        list->Object().SetActive(!showsRewards && &*list == &Toplist());
}

void GameEventLeaderboard::Load(ui::Page page) {
    // The callback keeps its own copy of the page, because the answer comes after Load has
    // returned.
    Ask(Operations::GetGameEventToplistOp, {.GameEventInstanceId = Subject()->InstanceID()},
        {.answered = {this,
                      [this, page](const GetGameEventToplistResponse& response) { ShowRanking(response, page); }}});
}

// The response contains the whole list; scrolls to the player's own entry.
void GameEventLeaderboard::ShowRanking(const GetGameEventToplistResponse& response, const ui::Page& page) {
    // The position is searched in the response, not in the rows made from it, so both need the
    // same order. If the player's entry is the third, the list goes to index 2; without an own
    // entry it doesn't scroll.
    const auto show = [&](const auto& list, auto entries, const auto& isOwn) {
        page.Add(std::move(entries), static_cast<int>(list.size()));
        const auto own = std::ranges::find_if(list, [&](const auto& entry) { return isOwn(entry->Id); });
        if (own != list.end()) Toplist().GoTo(static_cast<int>(own - list.begin()), 0.5F);
    };
    if (scope == GameEventScope::Team)
        return show(response.TeamsList, TopTeamHighscoreWrapper::Of(response.TeamsList, {}),
                    [](std::int64_t team) { return team == UserController::UserTeam().TeamID(); });
    show(response.List, std::vector(response.List.begin(), response.List.end()), [&](std::int64_t id) {
        return scope == GameEventScope::Fighter ? FighterHelper::IsOfPlayer(id)
                                                : id == UserController::CurrentOrLastUserID();
    });
}

void GameEventLeaderboard::OnTeamTapped(ui::ListRow& row) {
    Hide();
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, row.Id());
}

void GameEventLeaderboard::OnFighterTapped(ui::ListRow& row) {
    Hide();
    ScreensManager::Instance().Open(Screens::Fighter_Profile, row.Id());
}

}
