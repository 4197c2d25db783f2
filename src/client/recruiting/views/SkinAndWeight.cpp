/*
 * Lets the player edit a fighter's skin type and weight class with two sliders. Show loads an
 * appearance into the sliders, the slider handlers write the player's choices back into look, and
 * OnChanged tells the owner to read Look() again. The weight class is not stored but derived from
 * the weight in look, so the label and the permission follow from that one value.
 */
#include "client/recruiting/views/SkinAndWeight.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/Ink.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/gym/Gym.h"
#include "client/screens/ScreenElementsHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/GenderGroupGSI.h"
#include "shared/tables/SkinTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"

namespace tolvex {

DESCRIBE(SkinAndWeight, Component) {
    FIELDS(skintypeSlider, weightclassSlider, weightclassLabel, notAllowed);
    HANDLERS(OnSkintypeChanged, OnWeightclassChanged);
}

AppearanceData SkinAndWeight::DrawRandomFighter() {
    const auto open = Gym::Current()->GetAllTheLowestWeightClasses();
    // The upper bound is exclusive: with three open classes the draw is 0, 1 or 2, each a valid
    // index. The list must hold at least one class.
    const auto drawn = CustomRandom::RandomRange(0, static_cast<std::int32_t>(open.size()));
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(open.at(static_cast<std::size_t>(drawn)));
    return AppearanceGuru::GetRandomAppearance(
        {.isMale = row->GenderGroupGRSI()->IsMale, .weight = static_cast<float>(row->MaxWeight)});
}

void SkinAndWeight::Show(const AppearanceData& somebody) {
    look = somebody;
    // Setting the sliders can trigger their change handlers. While isReady is false these return
    // at once, so look is not overwritten halfway and OnChanged does not fire for values the
    // player did not choose.
    isReady = false;
    skintypeSlider->SetChoice(Storage::GetGrid<SkinTypeGSI>()->Count(), static_cast<int>(look.SkinType));
    // Slider positions are used directly as row ids, here and in OnWeightclassChanged, so ids and
    // positions have to coincide.
    weightclassSlider->SetChoice(Storage::GetGrid<WeightClassGSI>()->Count(), WeightClass());
    isReady = true;
    ShowClass();
}

std::uint8_t SkinAndWeight::WeightClass() const {
    return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), look.Weight);
}

bool SkinAndWeight::IsAllowed() const {
    return Gym::Current()->IsTheLowestPopulatedWeightClass(WeightClass());
}

void SkinAndWeight::ShowClass() {
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(WeightClass());
    weightclassLabel->SetText(ScriptLocalization::Screens_Popup_BonusFighter::WeightclassGenderFormatting(
        row->Name(), row->GenderGroupGRSI()->Name()));
    weightclassLabel->SetColor(ui::Ink::Named(IsAllowed() ? "text" : "bad"));
    notAllowed->SetActive(!IsAllowed());
}

void SkinAndWeight::Light(bool isLit) {
    constexpr int around = 24;
    // The old highlights go first in either case, so lighting twice replaces them instead of
    // stacking a second set. Some may already be gone, hence the test.
    for (const Ref<TutorialHighlight>& light : std::exchange(lights, {}))
        if (light) light->Object().Destroy();
    if (!isLit) return;
    for (const Ref<ui::Slider>& slider : {skintypeSlider, weightclassSlider})
        lights.emplace_back(ScreenElementsHelper::GetWidgetHighlight(
            *slider->GetComponent<ui::Widget>(),
            {.widthOffset = around, .heightOffset = around, .highlightColor = HighlightColor::Orange}));
}

void SkinAndWeight::OnSkintypeChanged() {
    if (!isReady) return;
    look.SkinType = static_cast<SkinTypes>(skintypeSlider->Choice());
    OnChanged();
}

void SkinAndWeight::OnWeightclassChanged() {
    if (!isReady) return;
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(static_cast<std::uint8_t>(weightclassSlider->Choice()));
    const bool isMale = row->GenderGroupGRSI()->IsMale;
    const auto weight = static_cast<float>(row->MaxWeight);
    // Within the same sex only the weight changes and the rest of the look survives. Otherwise a
    // new appearance is drawn, keeping the chosen skin type.
    if (isMale == look.IsMale)
        look.Weight = weight;
    else // this also changes hair and clothes
        look = AppearanceGuru::GetRandomAppearance({.isMale = isMale, .skin = look.SkinType, .weight = weight});
    // The label is updated before the event, so listeners find it in step with the new look.
    ShowClass();
    OnChanged();
}

}
