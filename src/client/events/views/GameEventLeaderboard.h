#pragma once

#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

struct GetGameEventToplistResponse;
namespace ui {
class Label;
class ListRow;
class ListView;
class Page;
class Toggle;
}

// The ranking of managers, teams or fighters in an event, and the rewards for each place.
class GameEventLeaderboard : public PopupOf<GameEventController::Pointer> {
public:
    void Refresh() override;
    void ToggleRewardsView();
    void OnTeamTapped(ui::ListRow& row);
    void OnFighterTapped(ui::ListRow& row);

    DESCRIBED(GameEventLeaderboard)

private:
    void Load(ui::Page page);
    void ShowRanking(const GetGameEventToplistResponse& response, const ui::Page& page);
    ui::ListView& Toplist() const; // the list for this event's scope

    GameEventScope scope = GameEventScope::User; // who is ranked
    Ref<ui::Label> eventNameLabel;
    Ref<SceneObject> takesAFight; // for the championship
    Ref<ui::Toggle> rewardsTab;
    Ref<ui::ListView> toplistGrid;
    Ref<ui::ListView> teamToplistGrid;
    Ref<ui::ListView> fighterToplistGrid;
    Ref<ui::ListView> rewardsGrid;
    Ref<SceneObject> tabs;
};

}
