/*
 * Connects a result screen's navigation panel to the flow of the fight and lets a tap complete the
 * running animations.
 */
#include "client/fights/views/FightResultBase.h"

#include "base/ui/Tween.h"
#include "client/fights/views/FightResultNavigationsPanel.h"

namespace tolvex {

DESCRIBE(FightResultBase, VekScreen) {
    FIELDS(fightResultNavigationPanel);
    HANDLERS(ScreenTapped);
}

void FightResultBase::Init() {
    VekScreen::Init();
    fightResultNavigationPanel->InitWithResultScreenSetup({this, &FightResultBase::Proceed});
}

void FightResultBase::ScreenTapped() {
    // Tweens of any other style than Once are left running.
    for (ui::Tween* tween : Object().GetComponentsInChildren<ui::Tween>())
        if (tween->Enabled() && tween->style == ui::TweenStyle::Once) tween->Finish();
}

void FightResultBase::Proceed() {
    Subject()->ProceedScreenFlow();
}

}
