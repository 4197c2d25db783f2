#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

// A gladiator of the past, with what he has reached in his season.
class GladiatorHistoryElement : public ui::RowOf<GladiatorHistoryDTO> {
public:
    DESCRIBED(GladiatorHistoryElement)

protected:
    void Fill(const GladiatorHistoryDTO& entry) override;

private:
    Ref<ui::Label> seasonLabel, fighterNameLabel, wldLabel, rankLabel;
    Ref<SceneObject> shroud; // over those of seasons before the last
};

class GladiatorHistoryScreen : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(GladiatorHistoryScreen)

private:
    void Load(ui::Page page);

    Ref<ui::ListView> rows;
};

// One of the best of a season, and whose he is.
class GladiatorLeaderboardElement : public ui::RowOf<HighscoreDTO> {
public:
    DESCRIBED(GladiatorLeaderboardElement)

protected:
    void Fill(const HighscoreDTO& entry) override;

private:
    Ref<ui::Label> rankLabel, fighterNameLabel, managerNameLabel, serverNameLabel, scoreLabel;
    Ref<SceneObject> mine;
};

// The ranking of the season that is on, or of the last one.
class GladiatorLeaderboardScreen : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(GladiatorLeaderboardScreen)

private:
    void Load(ui::Page page);
    void OnInfoPressed(ui::ListRow& row); // his fighter's page, and from there his manager's

    Ref<ui::ListView> rows;
};

}
