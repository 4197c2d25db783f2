#include "client/training/views/FighterAbilityElement.h"

#include "base/ui/Ink.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/training/MentalTrainingController.h"
#include "shared/data/Storage.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterAbilityElement) {
    d.Base<ui::ListRow>()
        .Field("dot", &FighterAbilityElement::dot)
        .Field("dotsPlace", &FighterAbilityElement::dotsPlace)
        .Field("title", &FighterAbilityElement::title)
        .Field("bonus", &FighterAbilityElement::bonus)
        .Field("affordable", &FighterAbilityElement::affordable);
}

void FighterAbilityElement::Fill(const FighterAbility& ability) {
    title->SetText(Storage::GetGrid<FighterAbilitiesGSI>()->Get(ability.Id)->Name());
    const float percent = MentalTrainingController::GetLevelBonus(ability.Id, ability.level);
    bonus->SetText(Game_Common::PercentIncrease(GlobalizationServiceFormatter::NumberToString(percent, 1, false)));
    affordable->SetActive(ability.isAffordable);
    ShowDots(ability);
}

// Full as far as he has come, empty as far as he may go, and the rest is shut.
void FighterAbilityElement::ShowDots(const FighterAbility& ability) {
    while (static_cast<std::int32_t>(dots.size()) < ability.most)
        dots.emplace_back(dot.Make(dotsPlace.Get()));
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const auto level = static_cast<std::int32_t>(i);
        dots[i]->Object().SetActive(level < ability.most);
        dots[i]->SetColor(ui::Ink::Named(level < ability.level ? "accent"
                                         : level < ability.cap ? "text"
                                                               : "strongLine"));
        dots[i]->SetSpriteName(level < ability.level || level >= ability.cap ? "Dot" : "Circle");
    }
}

}
