#pragma once

#include "base/ui/Button.h"
#include "base/ui/TweenScale.h"
#include "client/fights/views/Fight.h"
#include "client/fights/views/FighterInFightUI.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// What lies over the cage while they fight: both fighters' health, the clock, and the names of blows that land.
class FightArenaFight : public ScreenOf<Ref<Fight>> {
public:
    void Init() override;

    void SetRound(Fight::RoundNumbers round, std::int32_t seconds);
    void StartClock(std::int32_t roundSeconds);
    void StopClock();
    // Before a blow has landed, its name would give it away.
    void ShowStep(const FightStep& step);
    void DisplayRoundOverMessage();
    void ShowWord(std::string word, float seconds);

    void OnToggleSpeed();
    // Back to the one who films by himself.
    void OnAutomaticCamera();
    void OnExit();

    void Frame() override;

    DESCRIBED(FightArenaFight)

private:
    void ShowTime(double left);
    void ShowDamage(const FightStep& step, bool ofPlayer);
    void PlaceDamage();

    Ref<ui::Label> roundLabel, timeLabel, word, call, damage, combo;
    Ref<ui::TweenScale> damagePop;
    Ref<ui::Widget> speed;
    Ref<SceneObject> automaticCamera;
    Ref<ui::Button> exitFight;
    Ref<FighterInFightUI> leftFighter, rightFighter;
    Vector3 hitAt;
    double clockBegan = 0; // game time
    std::int32_t roundSeconds = 0;
    std::int32_t shownSeconds = -1;
    bool isClockStoped = true;
    float wordLeft = 0; // seconds for which each is still shown
    float callLeft = 0;
};

}
