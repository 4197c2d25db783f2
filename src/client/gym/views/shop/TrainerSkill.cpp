/*
 * Fills one skill slot for the trainer list and the trainer's page; icons are found by the skill's
 * number, so skill 3 uses skills_icon_3.
 */
#include "client/gym/views/shop/TrainerSkill.h"

#include "client/fighters/SkillData.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(TrainerSkill, Component) {
    FIELDS(icon, skillName, amount);
}

void TrainerSkill::Show(std::uint8_t skill, int points) {
    icon->SetSpriteName("skills_icon_" + std::to_string(skill));
    skillName->SetText(SkillData(static_cast<AllSkillsEnum>(skill), points).GetName());
    amount->SetText(GlobalizationServiceFormatter::NumberToString(points));
    GetComponent<ui::Area>()->SetAlpha(points > 0 ? 1 : 0.4F);
}

}
