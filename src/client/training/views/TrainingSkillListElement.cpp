#include "client/training/views/TrainingSkillListElement.h"

#include "base/ui/Ink.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(TrainingSkillListElement) {
    d.Base<ui::ListRow>()
        .Field("icon", &TrainingSkillListElement::icon)
        .Field("number", &TrainingSkillListElement::number)
        .Field("recommended", &TrainingSkillListElement::recommended)
        .Field("capped", &TrainingSkillListElement::capped)
        .Field("tooHigh", &TrainingSkillListElement::tooHigh);
}

void TrainingSkillListElement::Fill(const TrainingSkill& skill) {
    icon->SetSpriteName("skills_icon_" + std::to_string(skill.SkillID()));
    number->SetText(GlobalizationServiceFormatter::NumberToString(skill.CurrentSkillPoints()));
    recommended->SetActive(skill.IsRecommendedSkill());
    capped->SetActive(skill.HasReachedMaxCap());
    tooHigh->SetActive(skill.IsSkillRequiresHigherGymTierToUnlock());
}

void TrainingSkillListElement::ShowChosen(bool isChosen) {
    const Color color = ui::Ink::Named(isChosen ? "onAccent" : "secondary");
    icon->SetColor(color);
    number->SetColor(color);
}

}
