#pragma once

#include "base/engine/Template.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "client/fights/views/DamageNumber.h"
#include "client/fights/views/FightScreen.h"
#include "client/fights/views/FighterInFightUI.h"
#include "client/widgets/LatePresses.h"

namespace tolvex {

// The screen over the cage during a round: both fighters' health, the clock, and the names of strikes that land.
class FightArenaFight : public FightScreen {
public:
    void Init() override;
    bool MultiTouchEnabled() const override { return true; } // two fingers control the camera

    void SetRound(Fight::RoundNumbers round, std::int32_t seconds);
    void StartClock(std::int32_t roundSeconds);
    void StopClock();
    // Shows the name only after the strike has landed, so that it doesn't reveal the outcome.
    void ShowStep(const FightStep& step);
    void DisplayRoundOverMessage();
    // Hides the numbers during the winner's celebration.
    void MakeRoomForWinner();

    void OnToggleSpeed();
    // Switches between manual and automatic camera.
    void OnToggleCameraControl();
    void OnExit();

    void Frame() override;

    DESCRIBED(FightArenaFight)

private:
    void ShowTime(double left);
    void ShowWord(ui::Label& label, const std::string& text, float seconds);
    void HideWords();
    bool IsTimeUp() const;

    Ref<ui::Label> roundLabel, timeLabel, call;
    Ref<ui::Label> bell; // above standing fighters
    Ref<ui::Label> word; // larger, beside a winner and above a beaten fighter
    TemplateOf<DamageNumber> damageNumber;
    Ref<SceneObject> damageNumbers;
    Ref<ui::Widget> speed;
    Ref<SceneObject> cameraControl, calls;
    Ref<ui::Sprite> cameraSign;
    Ref<ui::Button> exitFight;
    Ref<FighterInFightUI> leftFighter, rightFighter;
    Ref<ui::MultiTweener> numbersLeave;
    Ref<LatePresses> latePresses;
    double clockBegan = 0; // game time
    std::int32_t roundSeconds = 0;
    std::int32_t shownSeconds = -1;
    bool isClockStoped = true;
    float wordLeft = 0; // seconds left for `bell` and `word`, and for `call`
    float callLeft = 0;
};

}
