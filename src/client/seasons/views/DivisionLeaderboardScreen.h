#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/SeasonStanding.h"

namespace tolvex {

class MultiCurrencyDisplay;
class TVTDivisionDisplay;
namespace ui {
class DropDownGrid;
struct DropDownItemData;
class Label;
class ListRow;
class ListView;
}

// The teams of the player's division, sorted by points: all of them, or those around the player's team.
class DivisionLeaderboardScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(DivisionLeaderboardScreen)

private:
    void ShowStatus(const GetTeamVsTeamDivisionStatusResponse* status);
    void FilterChosen(const ui::DropDownItemData& item, bool byPlayer);
    void GetData(ui::Page page);
    void OnTeamTapped(ui::ListRow& row);

    std::int32_t ownRow = 0; // of the player's team, from 1; each response contains it
    std::int32_t firstRow = 0;

    Ref<ui::DropDownGrid> filterDropdown;
    Ref<ui::ListView> rows;
    Ref<SceneObject> divisionInfo; // hidden until it is loaded
    Ref<TVTDivisionDisplay> divisionDisplay;
    Ref<ui::Label> amountOfTeams, statsLabel;
    Ref<MultiCurrencyDisplay> endOfSeasonRewardDisplay;
};

}
