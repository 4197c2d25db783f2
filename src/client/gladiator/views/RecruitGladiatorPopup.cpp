/*
 * Draws a random gladiator and lets the player adjust it before the customization screen opens.
 * The appearance member is the shared state: DrawRandomFighter fills it, the slider handlers
 * change it, and UpdateFighter applies the chosen weight class and redraws the figure. A change of
 * gender starts a new draw, because the list of weight classes depends on it. OnProceed turns the
 * result into a recruit marked as a gladiator.
 */
#include "client/gladiator/views/RecruitGladiatorPopup.h"

#include "base/core/RandomGenerator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/Screens.h"
#include "client/recruiting/RecruitableFighter.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/GenderGroupGSI.h"
#include "shared/tables/SkinTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"

namespace tolvex {

DESCRIBE(RecruitGladiatorPopup, PopupPanel) {
    FIELDS(genderTabs, figure, skintypeSlider, weightclassSlider, weightclassLabel);
    HANDLERS(OnGenderChanged, OnSkintypeChanged, OnWeightclassChanged, OnProceed);
}

void RecruitGladiatorPopup::Refresh() {
    DrawRandomFighter(CustomRandom::RandomRange(0, 2) == 0);
}

void RecruitGladiatorPopup::DrawRandomFighter(bool isMale) {
    // Keeps the slider handlers from acting until both sliders fit the new class list. Otherwise
    // UpdateFighter could use an old slider position as an index into a shorter list.
    isReady = false;
    // Set silently so that OnGenderChanged doesn't start another draw from inside this one.
    genderTabs[isMale ? 0 : 1]->SetValueSilently(true);
    viableWeightclassesForGender.clear();
    for (const auto& [id, row] : Storage::GetGrid<WeightClassGSI>()->Values())
        if (row->GenderGroupGRSI()->IsMale == isMale) viableWeightclassesForGender.push_back(row);
    const auto classes = static_cast<int>(viableWeightclassesForGender.size());
    const std::int32_t drawn = CustomRandom::RandomRange(0, classes);
    const auto& row = viableWeightclassesForGender.at(static_cast<std::size_t>(drawn));
    appearance = AppearanceGuru::GetRandomAppearance({.isMale = isMale, .weight = static_cast<float>(row->MaxWeight)});
    skintypeSlider->SetChoice(Storage::GetGrid<SkinTypeGSI>()->Count(), static_cast<int>(appearance.SkinType));
    // The slider counts from 1 and the list from 0: a drawn index of 2 becomes choice 3, and
    // UpdateFighter subtracts the 1 again.
    weightclassSlider->SetChoice(classes, drawn + 1);
    isReady = true;
    UpdateFighter();
}

// A second press on a gender switches it off.
void RecruitGladiatorPopup::OnGenderChanged() {
    // With both tabs off, the current gender is kept and drawn anew, which also switches its tab
    // back on.
    const bool isOff = !genderTabs.front()->Value() && !genderTabs.back()->Value();
    DrawRandomFighter(isOff ? appearance.IsMale : genderTabs.front()->Value());
}

void RecruitGladiatorPopup::OnSkintypeChanged() {
    if (!isReady) return;
    appearance.SkinType = static_cast<SkinTypes>(skintypeSlider->Choice());
    UpdateFighter();
}

void RecruitGladiatorPopup::OnWeightclassChanged() {
    if (isReady) UpdateFighter();
}

void RecruitGladiatorPopup::UpdateFighter() {
    const auto& row = viableWeightclassesForGender[static_cast<std::size_t>(weightclassSlider->Choice() - 1)];
    appearance.Weight = static_cast<float>(row->MaxWeight);
    weightclassLabel->SetText(row->Name());
    figure->Show(appearance);
}

void RecruitGladiatorPopup::OnProceed() {
    const auto recruit =
        std::make_shared<RecruitableFighter>(RecruitableFighter::CreateStandardFighterBase(appearance, 0));
    recruit->IsGladiator = true;
    recruit->UpdateFromCustomization(CustomizationWrapper::WithRandomNameAndCity(appearance));
    Hide();
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, recruit);
}

void RecruitGladiatorPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

}
