#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

// A past gladiator with the results of the season.
class GladiatorHistoryElement : public ui::RowOf<GladiatorHistoryDTO> {
public:
    DESCRIBED(GladiatorHistoryElement)

protected:
    void Fill(const GladiatorHistoryDTO& entry) override;

private:
    Ref<ui::Label> seasonLabel, fighterNameLabel, wldLabel, rankLabel;
    Ref<SceneObject> shroud; // darkens entries from before the last season
};

class GladiatorHistoryScreen : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(GladiatorHistoryScreen)

private:
    void Load(ui::Page page);

    Ref<ui::ListView> rows;
};

// One of the best gladiators of a season, with the manager.
class GladiatorLeaderboardElement : public ui::RowOf<HighscoreDTO> {
public:
    DESCRIBED(GladiatorLeaderboardElement)

protected:
    void Fill(const HighscoreDTO& entry) override;

private:
    Ref<ui::Label> rankLabel, fighterNameLabel, managerNameLabel, serverNameLabel, scoreLabel;
    Ref<SceneObject> mine;
};

// The ranking of the current season, or of the last one.
class GladiatorLeaderboardScreen : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(GladiatorLeaderboardScreen)

private:
    void Load(ui::Page page);
    void OnInfoPressed(ui::ListRow& row); // opens the fighter's page, which leads to the manager's

    Ref<ui::ListView> rows;
};

}
