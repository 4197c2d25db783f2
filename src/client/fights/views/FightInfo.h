#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/fights/HistoryFight.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class SingleCurrencyDisplay;
class TaleOfTheTape;
namespace ui {
class Label;
}

// A past fight: the fighters and the result. It can be replayed for a month, and the loser may ask for a rematch.
class FightInfo : public ScreenOf<HistoryFight> {
public:
    void RefreshScreen() override;

    void OnReplay();
    void OnRematch();
    void OnShare();
    void ShowManagerInfo(); // the opponent's manager
    // Opens the details of a fighter, unless another manager's are secret.
    void RedFighterInfo() { OpenFighterInfo(left); }
    void BlueFighterInfo() { OpenFighterInfo(right); }

    DESCRIBED(FightInfo)

private:
    void Load();
    void Show(const std::vector<FighterPointer>& fighters);
    void ShowFight(const FighterSimpleDTO& red, const FighterSimpleDTO& blue);
    void HandleFailure(std::int16_t errorCode);
    bool HasRecord() const;
    bool WasArenaFight() const;
    bool TellsOfOpponent() const;
    void OpenFighterInfo(const FighterPointer& fighter) const;

    Ref<TaleOfTheTape> tape;
    Ref<ui::Label> result, dateLabel, headToHead;
    Ref<SceneObject> leftFigure, rightFigure, replayButton, rematchButton, managerButton, details;
    Ref<SingleCurrencyDisplay> rematchPrice;
    FighterPointer left, right; // red and blue
    bool isOneNoMore = false;   // deleted, or released by the gym
    int loadAttempts = 0;
};

}
