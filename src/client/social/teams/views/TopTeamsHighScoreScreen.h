#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "shared/enums/HighscoreType.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

class TeamBadge;
namespace ui {
class DropDownGrid;
struct DropDownItemData;
class Label;
class ListRow;
class ListView;
}

// A ranking of teams by the category that the player selects: all teams, or those around the player's own.
class TopTeamsHighScoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(TopTeamsHighScoreScreen)

private:
    void HandleRanks(const GetHighscoreRanksResponse& response);
    void FilterChosen(const ui::DropDownItemData& item, bool byPlayer);
    void ComparisonChosen(const ui::DropDownItemData& item, bool byPlayer);
    void ShowOtherList();
    void ShowList();
    void ShowFirst();
    void Load(ui::Page page);
    std::int64_t OwnRank() const;
    void OnTeamTapped(ui::ListRow& row);

    HighscoreType comparisonOptionUsed = HighscoreType::TopTeams;
    bool isAboutOwnTeam = false;
    GetHighscoreRanksResponse ranks;

    Ref<ui::DropDownGrid> filterDropdown;
    Ref<ui::DropDownGrid> comparisonTypeDropdown;
    Ref<ui::ListView> rows;
    Ref<SceneObject> notInATeamLabel;
    Ref<SceneObject> leader; // the best team, shown in large
    Ref<TeamBadge> leaderBadge;
    Ref<ui::Label> leaderName;
};

}
