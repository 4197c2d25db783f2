#pragma once

#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/TeamVsTeam.h"

namespace tolvex {

class TVTDivisionDisplay;
namespace ui {
class Label;
class ListView;
class Sprite;
}

// A team's result in one season, or its current standing.
class TVTRecordElement : public ui::RowOf<TeamVsTeamHistoryItemDTO> {
public:
    DESCRIBED(TVTRecordElement)

protected:
    void Fill(const TeamVsTeamHistoryItemDTO& season) override;

private:
    Ref<TVTDivisionDisplay> divisionDisplay;
    Ref<ui::Label> subTitle, dateLabel, seasonName;
    Ref<SceneObject> seasonWinnerFX;
    Ref<ui::Sprite> elementEdge;
};

// All seasons of a team, and its best one. Without a subject it shows the player's own team.
class TVTTeamRecordScreen : public ScreenOf<std::optional<std::int64_t>> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(TVTTeamRecordScreen)

private:
    void Load(ui::Page page);
    void ShowHistory(const GetTeamVsTeamHistoryResponse& history);

    Ref<ui::ListView> seasons;
    Ref<SceneObject> bestSeason; // hidden until it is loaded
    Ref<TVTDivisionDisplay> bestSeasonDisplay;
    Ref<ui::Label> rankLabel, seasonName;
};

}
