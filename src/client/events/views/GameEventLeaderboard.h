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

// Who leads in an event, managers, teams or fighters, and what the places earn.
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
    ui::ListView& Toplist() const; // of those whom this event ranks

    GameEventScope scope = GameEventScope::User; // whom it ranks
    Ref<ui::Label> eventNameLabel;
    Ref<ui::Toggle> rewardsTab;
    Ref<ui::ListView> toplistGrid;
    Ref<ui::ListView> teamToplistGrid;
    Ref<ui::ListView> fighterToplistGrid;
    Ref<ui::ListView> rewardsGrid;
};

}
