#pragma once

#include "client/fighters/SkillData.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

// On a bar: how far a skill is, of what can be trained at the fighter's level.
class SkillsProgressBar : public ProgressBarTweener {
public:
    // It runs there from where it is.
    void Show(const SkillData& skill, std::uint8_t fighterLevel);
    // In any bar: the body's own qualities are told apart from what is learnt for the fight. Where it
    // matters that nothing can be added any more, a full bar is red.
    static void ShowKind(const ui::ProgressBar& bar, AllSkillsEnum skill, bool isCapped = false);

    DESCRIBED(SkillsProgressBar)
};

}
