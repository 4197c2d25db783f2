#include "client/events/views/GameEventLeaderboard.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/events/widgets/FighterRewardInfoElements.h"
#include "client/player/UserController.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GameEventLeaderboard) {
    d.Base<PopupPanel>()
        .Field("eventNameLabel", &GameEventLeaderboard::eventNameLabel)
        .Field("tabs", &GameEventLeaderboard::tabs)
        .Field("rewardsTab", &GameEventLeaderboard::rewardsTab)
        .Field("toplistGrid", &GameEventLeaderboard::toplistGrid)
        .Field("rewardsGrid", &GameEventLeaderboard::rewardsGrid)
        .Handler("ToggleRewardsView", &GameEventLeaderboard::ToggleRewardsView);
}

void GameEventLeaderboard::Refresh() {
    const GameEventData& event = *Subject();
    eventNameLabel->SetText(event.NameWithSuffix());
    rewardsGrid->Show(RewardOfPlaces::Of(event.EventType(), event.Partition()));
    toplistGrid->Clear();
    const bool ranksManagers = event.EventScope() == GameEventScope::User;
    tabs->SetActive(ranksManagers);
    if (ranksManagers)
        Ask(Operations::GetGameEventToplistOp, {.GameEventInstanceId = event.InstanceID()},
            {.answered = {this, &GameEventLeaderboard::ShowRanking}});
    else
        rewardsTab->SetValue(true);
    ToggleRewardsView();
}

void GameEventLeaderboard::ToggleRewardsView() {
    toplistGrid->Object().SetActive(!rewardsTab->Value());
    rewardsGrid->Object().SetActive(rewardsTab->Value());
}

// The player sees himself at once.
void GameEventLeaderboard::ShowRanking(const GetGameEventToplistResponse& response) {
    toplistGrid->Show(std::vector(response.List.begin(), response.List.end()));
    const auto own = std::ranges::find_if(response.List, [](const Record<HighscoreDTO>& entry) {
        return entry->Id == UserController::CurrentOrLastUserID();
    });
    if (own != response.List.end()) toplistGrid->GoTo(static_cast<int>(own - response.List.begin()), 0.5F);
}

}
