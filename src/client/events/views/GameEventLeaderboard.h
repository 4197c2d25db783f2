#pragma once

#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

struct GetGameEventToplistResponse;
namespace ui {
class Label;
class ListView;
class Toggle;
}

// Who leads in an event, and what the places earn. Where teams or fighters are ranked, it tells only of the prizes.
class GameEventLeaderboard : public PopupOf<GameEventController::Pointer> {
public:
    void Refresh() override;
    void ToggleRewardsView();

    DESCRIBED(GameEventLeaderboard)

private:
    void ShowRanking(const GetGameEventToplistResponse& response);

    Ref<ui::Label> eventNameLabel;
    Ref<SceneObject> tabs;
    Ref<ui::Toggle> rewardsTab;
    Ref<ui::ListView> toplistGrid;
    Ref<ui::ListView> rewardsGrid;
};

}
