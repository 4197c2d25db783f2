/*
 * Draws one skill of the list. Fill stores the colors of the unchosen state and ShowChosen applies
 * either them or the light one, so Fill must come first.
 */
#include "client/training/views/TrainingSkillListElement.h"

#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(TrainingSkillListElement, ui::ListRow) {
    FIELDS(ground, icon, number, recommended, capped, tooHigh);
}

void TrainingSkillListElement::Fill(const TrainingSkill& skill) {
    icon->SetSpriteName("skills_icon_" + std::to_string(skill.SkillID()));
    number->SetText(GlobalizationServiceFormatter::NumberToString(skill.CurrentSkillPoints()));
    recommended->SetActive(skill.IsRecommendedSkill());
    capped->SetActive(skill.HasReachedMaxCap());
    tooHigh->SetActive(skill.IsSkillRequiresHigherGymTierToUnlock());
    ground->SetAlpha(skill.IsUnfamiliar() ? 0.35F : 1); // the unfamiliar skills at the end form their own group
    restingColor = ui::Ink::Named(skill.IsBaseStat() ? "special" : "secondary");
    // The gym tier's maximum counts only for fight skills; a base stat is at its limit only at the
    // maximum cap.
    const bool isAtLimit = skill.HasReachedMaxCap() || (!skill.IsBaseStat() && skill.IsSkillMaxedForCurrentGymTier());
    numberColor = ui::Ink::Named(isAtLimit ? "secondary" : skill.IsBaseStat() ? "accent" : "text");
}

void TrainingSkillListElement::ShowChosen(bool isChosen) {
    // Reads the cap back from the marker set in Fill. A skill that has only reached the gym tier's
    // maximum stays pressable.
    GetComponent<ui::Button>()->SetInteractable(isChosen || !capped->ActiveSelf());
    const Color light = ui::Ink::Named("onAccent");
    icon->SetColor(isChosen ? light : restingColor);
    number->SetColor(isChosen ? light : numberColor);
}

}
