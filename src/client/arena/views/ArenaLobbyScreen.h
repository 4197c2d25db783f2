#pragma once

#include "client/arena/LeagueDivisionController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class ArenaLeaderboard;
class FighterFigure;
class LoadingScene;
class RealtimeTimer;
enum class HighlightColor : std::int32_t;
namespace ui {
class Label;
class MultiTweener;
class Sprite;
}

// The arena of one of the player's fighters: the standings of the group, and the next opponent and date. The game plan
// can be changed until shortly before the fight; then the player can wait and watch.
class ArenaLobbyScreen : public ScreenOf<FighterPointer> {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;
    void Shown() override;
    void Hidden() override;

    void OnNextClicked() { Browse(1); }
    void OnPreviousClicked() { Browse(-1); }
    void OnSetGameplanClicked();
    void OnWatchClicked();
    void OnSeasonHistoryClicked();
    void OnDivisionClicked();

    DESCRIBED(ArenaLobbyScreen)

private:
    const FighterPointer& CurrentFighter() const { return arenaFighters[currentFighterIndex]; }
    void Browse(int step);
    void Load();
    void Fetch(const Delegate<>& then);
    void Reload();
    void OnArenaMatchupChangedForFighter(std::int64_t fighterID);
    void OnArenaSeasonEndDateUpdated();
    void UpdateCurrentFighter();
    bool ShowDivisionChange();
    void StartFillingRankingGrid();
    void UpdateOpponentPanel();
    void UpdateUIIfNoOpponentData();
    void ShowArenaTutorial();
    void EndTalk();
    void Light(const Ref<SceneObject>& about, HighlightColor color);
    void HandleFocus();
    void ShowGameplanTutorial();
    void HandlePageChanged();
    void HandlePagesClosed(VekBundleScreens& closed);
    void FinishGamePlanTutorial();
    void UpdateArenaSeasonTimer();
    void Watch();
    void LookForFight(const Ref<LoadingScene>& waiting);

    std::vector<FighterPointer> arenaFighters;
    std::size_t currentFighterIndex = 0;
    LeagueDivisionController::Group group; // of the current fighter; null until it is loaded
    bool spamLock = false;
    DateTime latestStoredSeasonEnd;
    Ref<SceneObject> highlight; // the tutorial's highlight
    bool isTalking = false;     // the tutorial is showing a text

    Ref<ui::Label> fighterName, divisionName, groupLabel, opponentName, noOpponentLabel, nextFightTitle;
    Ref<ui::Sprite> divisionIcon;
    Ref<ArenaLeaderboard> leaderboard;
    Ref<FighterFigure> opponentFigure;
    Ref<SceneObject> browsing, opponentHolder, waitingForSeason, setGameplan, watch, liveNow, history, newSeason;
    Ref<SceneObject> gameplanRedDot;
    Ref<RealtimeTimer> nextFightTimer, seasonEndTimer;
    Ref<ui::MultiTweener> data;
};

}
