#include "client/widgets/AnimatedLevelBar.h"

#include "base/engine/World.h"
#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Training.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AnimatedLevelBar, LevelBar) {
    FIELDS(initialDelay, animationDuration, delayBetweenFillAndLevelFX);
    OPTIONAL_FIELDS(levelUpFXTweeners);
}

void AnimatedLevelBar::AnimateToNewValue(std::int32_t oldTotalSkillpoints, std::int32_t addedSkillpoints,
                                         std::uint8_t level, std::uint8_t newLevel) {
    running.Stop();
    running = StartRoutine(Animate(oldTotalSkillpoints, addedSkillpoints, level, newLevel));
}

Routine AnimatedLevelBar::Animate(std::int32_t from, std::int32_t added, std::uint8_t level, std::uint8_t newLevel) {
    const std::int32_t end = FighterSkillHelper::GetMaxSkillPointsForLevel(level);
    const std::int32_t to = std::min(from + added, end);
    const float before = FighterSkillHelper::LevelBarFillValue(from, level);
    const float after = to < end ? FighterSkillHelper::LevelBarFillValue(to, level) : 1;
    const auto show = [&](float part) {
        const auto points = static_cast<std::int32_t>(std::lround(std::lerp(from, to, part)));
        bar->SetValue(std::lerp(before, after, part));
        if (skillpoints)
            skillpoints->SetText(points < end ? SkillpointsLabel(points, level)
                                              : std::string(Screens_TrainingComplete::LevelUp));
    };
    InitLevel(level);
    bar->SetExtraValue(0);
    show(0);
    if (levelUpFXTweeners) levelUpFXTweeners->ResetAll();
    co_await Seconds(initialDelay);
    for (float passed = 0; passed < animationDuration;) {
        co_await NextFrame();
        passed += World::Current().GetTime().Delta();
        show(std::sin(std::min(passed / animationDuration, 1.F) * Pi / 2));
    }
    co_await Seconds(delayBetweenFillAndLevelFX);
    if (after < 1 || added <= 0 || newLevel == level) co_return;
    InitLevel(newLevel);
    if (levelUpFXTweeners) levelUpFXTweeners->TweenAllForward();
}

}
