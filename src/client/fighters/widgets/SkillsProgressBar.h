#pragma once

#include "client/fighters/SkillData.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

// On a bar: how far a skill is, of what can be trained at the fighter's level.
class SkillsProgressBar : public ProgressBarTweener {
public:
    // `shouldAnimate`: it runs there from where it is. `markRedWhenFull`: no more can be trained now.
    void Show(const SkillData& skill, std::uint8_t fighterLevel, bool shouldAnimate = false,
              bool markRedWhenFull = false);
    // Where points are given: what he had is light, what he would gain is amber.
    void ShowChange(const SkillData& skill, std::uint8_t fighterLevel, std::int32_t before);

    DESCRIBED(SkillsProgressBar)

private:
    float fillTime = 0.6F;
};

}
