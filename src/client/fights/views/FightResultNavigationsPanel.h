#pragma once

#include "base/engine/Component.h"
#include "client/fights/FightWrapper.h"

namespace tolvex {

class RealtimeTimer;
class SingleCurrencyDisplay;
namespace ui {
class Button;
class Label;
}

// The buttons after a round or a fight: continue, repeat, or next opponent.
class FightResultNavigationsPanel : public Component {
public:
    void InitWithRoundEndSetup(const Delegate<>& next);
    void InitWithResultScreenSetup(const Delegate<>& next);
    void InitWithMatchEndSetup(const Delegate<>& next);
    // The text of the button that leaves the last screen of a fight.
    static std::string GetProceedButtonString(FightCategory category, bool isReplay);

    void ButtonClicked();
    void OnRematch();
    void OnNextFightClicked();
    void OnTryAgain();

    DESCRIBED(FightResultNavigationsPanel)

private:
    void ShowWhatFollows();
    void OfferTryAgain();
    void ShowNextOfClub();
    struct Offers {
        bool rematch = false;
        bool nextFight = false;
    };
    void Setup(const std::string& ready, Offers offers, const Delegate<>& next);
    // Leaves instead if the fighter was released on another device.
    void FightAgain(void (*fight)(const FighterPointer& own));

    Ref<SceneObject> rematchButton, nextFightButton, readyButton;
    Ref<SingleCurrencyDisplay> rematchPrice, nextFightPrice;
    Ref<ui::Button> tryAgainButton;
    Ref<SingleCurrencyDisplay> attemptCost;
    Ref<ui::Label> attemptsLeftLabel;
    Ref<RealtimeTimer> fightClubNextMatchTimer;
    Delegate<> buttonClicked;
};

}
