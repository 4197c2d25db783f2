/*
 * Shows how far a training has brought a skill towards a move. InitProgress picks the move and
 * starts the number and the bar, whose callback UpdateUnlock ends the waiting and reveals a new
 * move. After that a tap opens the popup, and closing it starts InitProgress again if the move was
 * new.
 */
#include "client/fighters/widgets/FightMoveProgressionDisplay.h"

#include "base/ui/Label.h"
#include "client/fighters/MovesOfSkill.h"
#include "client/fighters/MovesShown.h"
#include "client/fighters/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr float RunningTime = 1.4F;

}

DESCRIBE(FightMoveProgressionDisplay, Component) {
    FIELDS(moveName, movePoints, moveBar, unlocked);
    HANDLERS(OnTapUnlock);
}

void FightMoveProgressionDisplay::InitProgress(const FighterPointer& trained, AllSkillsEnum trainedSkill,
                                               std::int32_t before) {
    fighter = trained;
    skill = trainedSkill;
    skillsBeforeTraining = before;
    const std::int32_t now = fighter->GetSkillValue(skill);
    const auto move = MoveOnTheWay(skill, before, now);
    Object().SetActive(move.has_value());
    if (!move) return;
    isNew = waitingToUnlockNewMove = move->isNew;
    unlocked->SetActive(false);
    moveName->SetText(move->name);
    // Number and bar both stop at the needed points. With 40 before, 55 now and 50 needed, the
    // number runs from 40 to 50 and the bar from 0.8 to 1.
    movePoints->StartLerp(before, std::min(now, move->needed), move->needed);
    const auto part = [&](std::int32_t points) {
        return std::min(static_cast<float>(points) / static_cast<float>(std::max(move->needed, 1)), 1.F);
    };
    moveBar->TweenToValue(part(before), part(now), RunningTime, {this, &FightMoveProgressionDisplay::UpdateUnlock});
}

// Hidden calls this too, so the waiting also ends if the display disappears before the bar is
// full.
void FightMoveProgressionDisplay::UpdateUnlock() {
    waitingToUnlockNewMove = false;
    unlocked->SetActive(isNew);
}

// Shows the next move when the popup closes.
void FightMoveProgressionDisplay::OnTapUnlock() {
    if (waitingToUnlockNewMove) return;
    const auto before = isNew ? std::optional(skillsBeforeTraining) : std::nullopt;
    PopupSystem::Instance().Show(Popups::FightMoveUnlockedDisplayPopup, MovesShown{skill, fighter, before},
                                 {this, [this] {
                                      // The present value is now the start, so this training's
                                      // gain isn't played again.
                                      if (isNew) InitProgress(fighter, skill, fighter->GetSkillValue(skill));
                                  }});
}

}
