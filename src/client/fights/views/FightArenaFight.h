#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "client/fights/views/DamageNumber.h"
#include "client/fights/views/FightScreen.h"
#include "client/fights/views/FighterInFightUI.h"

namespace tolvex {

// What lies over the cage while they fight: both fighters' health, the clock, and the names of blows that land.
class FightArenaFight : public FightScreen {
public:
    void Init() override;
    bool MultiTouchEnabled() const override { return true; } // two fingers hold the camera

    void SetRound(Fight::RoundNumbers round, std::int32_t seconds);
    void StartClock(std::int32_t roundSeconds);
    void StopClock();
    // Before a blow has landed, its name would give it away.
    void ShowStep(const FightStep& step);
    void DisplayRoundOverMessage();
    void ShowWord(std::string word, float seconds);
    // The numbers leave the view to whoever celebrates.
    void MakeRoomForWinner();

    void OnToggleSpeed();
    // Into the player's hands, or back to the one who films by himself.
    void OnToggleCameraControl();
    void OnExit();

    void Frame() override;

    DESCRIBED(FightArenaFight)

private:
    void ShowTime(double left);
    bool IsTimeUp() const;

    Ref<ui::Label> roundLabel, timeLabel, word, call;
    TemplateOf<DamageNumber> damageNumber;
    Ref<SceneObject> damageNumbers;
    Ref<ui::Widget> speed;
    Ref<SceneObject> cameraControl;
    Ref<ui::Sprite> cameraSign;
    Ref<ui::Button> exitFight;
    Ref<FighterInFightUI> leftFighter, rightFighter;
    Ref<ui::MultiTweener> numbersLeave;
    double clockBegan = 0; // game time
    std::int32_t roundSeconds = 0;
    std::int32_t shownSeconds = -1;
    bool isClockStoped = true;
    float wordLeft = 0; // seconds for which each is still shown
    float callLeft = 0;
};

}
