#pragma once

#include "client/widgets/LevelBar.h"

namespace tolvex {

namespace ui {
class MultiTweener;
}

// Animates from a fighter's old skill points to the new ones, and celebrates a new level.
class AnimatedLevelBar : public LevelBar {
public:
    void AnimateToNewValue(std::int32_t oldTotalSkillpoints, std::int32_t addedSkillpoints, std::uint8_t level,
                           std::uint8_t newLevel);

    DESCRIBED(AnimatedLevelBar)

private:
    Routine Animate(std::int32_t from, std::int32_t added, std::uint8_t level, std::uint8_t newLevel);

    float initialDelay = 0.3F;
    float animationDuration = 1;
    float delayBetweenFillAndLevelFX = 0.2F;
    Ref<ui::MultiTweener> levelUpFXTweeners;
    RoutineHandle running;
};

}
