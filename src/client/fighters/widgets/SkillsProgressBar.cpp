/*
 * Fills a bar by a skill's share of the highest trainable value, and chooses sprite and colour by
 * whether the skill is a base stat. The static functions need no instance, so other widgets can
 * style their own bars and texts with them.
 */
#include "client/fighters/widgets/SkillsProgressBar.h"

#include "base/ui/Ink.h"
#include "base/ui/ProgressBar.h"
#include "client/foundation/Constant.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(SkillsProgressBar, ProgressBarTweener) {}

void SkillsProgressBar::Show(const SkillData& skill, std::uint8_t fighterLevel) {
    constexpr float fillTime = 0.6F;
    ShowKind(Bar(), skill.Skill);
    // At least 1 to avoid dividing by zero; 30 points of 120 fill a quarter.
    const auto most = static_cast<float>(std::max(skill.MaxTrainableSkillPointsOnThisLevel(fighterLevel), 1));
    TweenToValue(static_cast<float>(skill.Value) / most, fillTime);
}

void SkillsProgressBar::ShowKind(const ui::ProgressBar& bar, AllSkillsEnum skill, bool isCapped) {
    const char* const kind = SkillData::IsBaseStat(skill) ? Constant::SpriteName::baseStatProgressBarFill : "barFill";
    // Being capped overrides the kind of skill.
    bar.foreground->GetComponent<ui::Sprite>()->SetSpriteName(isCapped ? Constant::SpriteName::cappedProgressBarFill
                                                                       : kind);
}

Color SkillsProgressBar::ColorOf(AllSkillsEnum skill) {
    return ui::Ink::Named(SkillData::IsBaseStat(skill) ? "special" : "text");
}

}
