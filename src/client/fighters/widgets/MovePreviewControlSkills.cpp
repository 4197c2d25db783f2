/*
 * Shows a skill's name, description and move. A repeated call with the same skill does nothing
 * until the component has been hidden, which resets the remembered skill.
 */
#include "client/fighters/widgets/MovePreviewControlSkills.h"

#include "client/fighters/ShownMoves.h"
#include "client/fighters/widgets/SkillsProgressBar.h"

#include <utility>

namespace tolvex {

DESCRIBE(MovePreviewControlSkills, Component) {
    FIELDS(skillName, skillDescription, preview);
}

void MovePreviewControlSkills::DisplaySkill(const AppearanceData& look, AllSkillsEnum skill) {
    if (std::exchange(lastSkill, skill) == skill) return;
    // The points don't matter here, as just the name and the description are read.
    const SkillData shown(skill, 0);
    skillName->SetText(shown.GetName());
    skillName->SetColor(SkillsProgressBar::ColorOf(skill));
    skillDescription->SetText(shown.GetDescription());
    preview->ShowMove(look, GetMoveFromSkill(skill));
}

}
