/*
 * Fills a list row with one ability's texts, its bonus, the markers for what can be done with it,
 * and a dot for each level. Fill sets the texts and markers, then hands over to ShowDots, which
 * remembers the last ability shown so that it can animate levels gained between two fills.
 */
#include "client/training/views/FighterAbilityElement.h"

#include "base/ui/Ink.h"
#include "base/ui/TweenScale.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/training/MentalTrainingController.h"
#include "shared/data/Storage.h"
#include "shared/enums/MentalAbility.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Yellow for abilities that help to attack, blue for defence, green for recovery.
const char* ColorOf(MentalAbility ability) {
    using enum MentalAbility;
    if (ability == Willpower) return "good";
    return ability == Resilience || ability == Instinct ? "info" : "accent";
}

}

DESCRIBE(FighterAbilityElement, ui::ListRow) {
    FIELDS(dot, dotsPlace, title, effect, bonus, affordable, lockedByLevel, nextFighterLevel, maxedOut);
}

void FighterAbilityElement::Fill(const FighterAbility& ability) {
    const auto row = Storage::GetGrid<FighterAbilitiesGSI>()->Get(ability.Id);
    title->SetText(row->Name());
    effect->SetText(row->Description());
    const float percent = MentalTrainingController::GetLevelBonus(ability.Id, ability.level);
    bonus->SetText(Game_Common::PercentIncrease(GlobalizationServiceFormatter::NumberToString(percent, 1)));
    affordable->SetActive(ability.isAffordable);
    // An opensAt of 0 hides the lock; the number below is written in either case.
    lockedByLevel->SetActive(ability.opensAt > 0);
    nextFighterLevel->SetText(GlobalizationServiceFormatter::NumberToString(ability.opensAt));
    maxedOut->SetActive(ability.isMaxedOut);
    ShowDots(ability);
}

// Filled dots show the current level, empty ones the levels up to the cap; the rest is locked. A newly filled dot
// jumps.
void FighterAbilityElement::ShowDots(const FighterAbility& ability) {
    constexpr float jump = 2.4F;
    // Must be read before shown is overwritten. When the row changes to another ability, before
    // equals its current level, so nothing jumps.
    const std::int32_t before = shown.Id == ability.Id ? shown.level : ability.level;
    shown = ability;
    // Dots are only added and then reused; the loop below hides those beyond this ability's most.
    while (static_cast<std::int32_t>(dots.size()) < ability.most)
        dots.emplace_back(dot.Make(dotsPlace.Get()));
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const auto level = static_cast<std::int32_t>(i);
        dots[i]->Object().SetActive(level < ability.most);
        dots[i]->SetColor(
            ui::Ink::Named(level < ability.cap ? ColorOf(static_cast<MentalAbility>(ability.Id)) : "strongLine"));
        // With level 2, cap 4 and most 6, dots 0 and 1 are filled in the ability's colour, 2 and 3
        // are empty circles, and 4 and 5 are filled in the colour for locked levels.
        dots[i]->SetSpriteName(level < ability.level || level >= ability.cap ? "Dot" : "Circle");
        // Going from level 2 to 4 animates dots 2 and 3. A level that stays the same or drops
        // animates none.
        if (level < before || level >= ability.level) continue;
        dots[i]->Object().SetLocalScale({jump, jump, 1});
        ui::TweenScale::Begin(dots[i]->Object(), 0.5F, {1, 1, 1});
    }
}

}
