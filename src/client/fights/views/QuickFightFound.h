#pragma once

#include "client/fights/FightManager.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class SingleCurrencyDisplay;
class TaleOfTheTape;
class TrophyStake;
namespace ui {
class Button;
class Label;
class Sprite;
class TweenAlpha;
}

// Finds an opponent for the player's fighter and shows both; the player can start the fight or search again.
class QuickFightFound : public ScreenOf<Pairing> {
public:
    void Init() override;
    void RefreshScreen() override;

    void Fight();
    void NextOpponent();

    DESCRIBED(QuickFightFound)

private:
    void LookForOpponent();
    void OnFindOpponent(const OpponentFoundWrapper& found);
    void OnFailToFindOpponent(std::int16_t errorCode);
    void ShowRank(const OpponentFoundWrapper& found);
    void Lock(bool isLooking);

    Ref<TaleOfTheTape> tape;
    Ref<TrophyStake> stake;
    Ref<ui::Sprite> managerFrom; // the manager's flag
    Ref<ui::Label> rankLabel, managerName, headToHead, topDivisionNote;
    Ref<SingleCurrencyDisplay> nextPrice;
    Ref<ui::Button> fight, next;
    Ref<ui::TweenAlpha> opponentEnters;
    Ref<SceneObject> found, fighterFigure, opponentFigure, topDivisionDisclaimer;
    FighterPointer opponent; // null during the search
};

}
