#pragma once

#include "client/fighters/SkillData.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

// A skill's progress towards the highest value that can be trained at the fighter's level.
class SkillsProgressBar : public ProgressBarTweener {
public:
    // Animates from the current value.
    void Show(const SkillData& skill, std::uint8_t fighterLevel);
    // Sets the colour of any bar: base stats differ from fight skills. With `isCapped`, the bar is red.
    static void ShowKind(const ui::ProgressBar& bar, AllSkillsEnum skill, bool isCapped = false);
    // The colour of texts and icons about a skill, which matches the bars.
    static Color ColorOf(AllSkillsEnum skill);

    DESCRIBED(SkillsProgressBar)
};

}
