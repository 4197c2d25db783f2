#pragma once

#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "shared/enums/AllSkillsEnum.h"

namespace tolvex {

// A skill that gets points: its name and description, and the fighter's move with it.
class MovePreviewControlSkills : public Component {
public:
    void Hidden() override { lastSkill = {}; }
    void DisplaySkill(const AppearanceData& look, AllSkillsEnum skill);

    DESCRIBED(MovePreviewControlSkills)

private:
    AllSkillsEnum lastSkill{};
    Ref<ui::Label> skillName;
    Ref<ui::Label> skillDescription;
    Ref<FighterFigure> preview;
};

}
