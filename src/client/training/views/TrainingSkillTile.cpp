/*
 * Fills one cell of a skill list from a TrainingSkill: the icon, the fighter's points, and the
 * markers for a recommended or capped skill. ShowChosen then tints the icon and the number alike.
 */
#include "client/training/views/TrainingSkillTile.h"

#include "base/ui/Ink.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(TrainingSkillTile) {
    d.Base<ui::ListRow>()
        .Field("icon", &TrainingSkillTile::icon)
        .Field("number", &TrainingSkillTile::number)
        .Field("recommended", &TrainingSkillTile::recommended)
        .Field("capped", &TrainingSkillTile::capped);
}

void TrainingSkillTile::Fill(const TrainingSkill& skill) {
    // The sprite is found by skill ID: skill 7 takes "skills_icon_7".
    icon->SetSpriteName("skills_icon_" + std::to_string(skill.SkillID()));
    number->SetText(GlobalizationServiceFormatter::NumberToString(skill.CurrentSkillPoints()));
    recommended->SetActive(skill.IsRecommendedSkill());
    capped->SetActive(skill.HasReachedMaxCap());
}

void TrainingSkillTile::ShowChosen(bool isChosen) {
    const Color color = ui::Ink::Named(isChosen ? "onAccent" : "secondary");
    icon->SetColor(color);
    number->SetColor(color);
}

}
