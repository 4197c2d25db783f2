#include "client/fighters/widgets/SkillsProgressBar.h"

#include "base/ui/DualProgressBar.h"

#include <algorithm>

namespace tolvex {

namespace {

float PartOf(std::int32_t points, const SkillData& skill, std::uint8_t fighterLevel) {
    return static_cast<float>(points) /
           static_cast<float>(std::max(skill.MaxTrainableSkillPointsOnThisLevel(fighterLevel), 1));
}

}

DESCRIBE(SkillsProgressBar) {
    d.Base<ProgressBarTweener>().Field("fillTime", &SkillsProgressBar::fillTime);
}

void SkillsProgressBar::Show(const SkillData& skill, std::uint8_t fighterLevel, bool shouldAnimate,
                             bool markRedWhenFull) {
    const float part = PartOf(skill.Value, skill, fighterLevel);
    Bar().foreground->GetComponent<ui::Sprite>()->SetSpriteName(markRedWhenFull && part >= 1 ? "cappedProgressBar"
                                                                                             : "barFill");
    TweenToValue(part, shouldAnimate ? fillTime : 0);
}

void SkillsProgressBar::ShowChange(const SkillData& skill, std::uint8_t fighterLevel, std::int32_t before) {
    TweenToValue(PartOf(std::min(before, skill.Value), skill, fighterLevel), 0);
    GetComponent<ui::DualProgressBar>()->SetExtraValue(PartOf(skill.Value, skill, fighterLevel));
}

}
