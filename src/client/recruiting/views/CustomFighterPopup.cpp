#include "client/recruiting/views/CustomFighterPopup.h"

#include "base/core/RandomGenerator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/BonusFighterSetupGSI.h"
#include "shared/tables/GenderGroupGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/SkinTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CustomFighterPopup) {
    d.Base<PopupPanel>()
        .Field("figure", &CustomFighterPopup::figure)
        .Field("skintypeSlider", &CustomFighterPopup::skintypeSlider)
        .Field("weightclassSlider", &CustomFighterPopup::weightclassSlider)
        .Field("weightclassLabel", &CustomFighterPopup::weightclassLabel)
        .Field("notAllowed", &CustomFighterPopup::notAllowed)
        .Field("proceed", &CustomFighterPopup::proceed)
        .Handler("OnSkintypeChanged", &CustomFighterPopup::OnSkintypeChanged)
        .Handler("OnWeightclassChanged", &CustomFighterPopup::OnWeightclassChanged)
        .Handler("OnProceed", &CustomFighterPopup::OnProceed);
}

namespace {

std::uint8_t ClassOf(const AppearanceData& look) {
    return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), look.Weight);
}

IRecruitableFighterService& Recruits() {
    return Service::Get<IRecruitableFighterService>();
}

}

void CustomFighterPopup::Refresh() {
    isReady = false;
    // Who comes back to this step finds him as he left him.
    const RecruitableFighter* const begun = Recruits().CurrentRecruitableFighter();
    if (begun && begun->IsCustomFighter && !begun->FirstName.empty())
        appearance = begun->AppearanceData;
    else
        DrawSomebody();
    skintypeSlider->SetChoice(Storage::GetGrid<SkinTypeGSI>()->Count(), static_cast<int>(appearance.SkinType));
    weightclassSlider->SetChoice(Storage::GetGrid<WeightClassGSI>()->Count(), ClassOf(appearance));
    isReady = true;
    UpdateFighter();
}

void CustomFighterPopup::DrawSomebody() {
    const auto open = Gym::Current()->GetAllTheLowestWeightClasses();
    const auto drawn = CustomRandom::RandomRange(0, static_cast<std::int32_t>(open.size()));
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(open.at(static_cast<std::size_t>(drawn)));
    appearance = AppearanceGuru::GetRandomAppearance(
        {.isMale = row->GenderGroupGRSI()->IsMale, .weight = static_cast<float>(row->MaxWeight)});
}

void CustomFighterPopup::OnSkintypeChanged() {
    if (!isReady) return;
    appearance.SkinType = static_cast<SkinTypes>(skintypeSlider->Choice());
    UpdateFighter();
}

void CustomFighterPopup::OnWeightclassChanged() {
    if (!isReady) return;
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(static_cast<std::uint8_t>(weightclassSlider->Choice()));
    const bool isMale = row->GenderGroupGRSI()->IsMale;
    const auto weight = static_cast<float>(row->MaxWeight);
    if (isMale == appearance.IsMale)
        appearance.Weight = weight;
    else // another hair and other clothes come with it
        appearance =
            AppearanceGuru::GetRandomAppearance({.isMale = isMale, .skin = appearance.SkinType, .weight = weight});
    UpdateFighter();
}

void CustomFighterPopup::UpdateFighter() {
    if (Subject() == CustomizationMode::BonusFighter)
        appearance.SetAssetIds(Storage::GetGrid<BonusFighterSetupGSI>()->Offered()->Assets);
    const std::uint8_t weightClass = ClassOf(appearance);
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    const bool isAllowed = Gym::Current()->IsTheLowestPopulatedWeightClass(weightClass);
    weightclassLabel->SetText(
        Screens_Popup_BonusFighter::WeightclassGenderFormatting(row->Name(), row->GenderGroupGRSI()->Name()));
    weightclassLabel->SetColor(ui::Ink::Named(isAllowed ? "text" : "bad"));
    notAllowed->SetActive(!isAllowed);
    proceed->SetInteractable(isAllowed);
    figure->Show(appearance);
}

void CustomFighterPopup::OnProceed() {
    const bool isBonus = Subject() == CustomizationMode::BonusFighter;
    const RecruitableFighter* const base = Recruits().CurrentRecruitableFighter();
    const auto tier = Storage::GetGrid<GymTierGSI>()->Get(UserController::UserGymData()->HighestGymTier());
    RecruitableFighter recruit =
        isBonus && base ? RecruitableFighter::CreateBonusFighterBase(*base, appearance)
                        : RecruitableFighter::CreateStandardFighterBase(appearance, tier->RecuitedFighterSkillPoints);
    recruit.UpdateFromCustomization(CustomizationWrapper::WithRandomNameAndCity(appearance));
    Recruits().StartRecruitmentFlow(recruit);
    Hide();
    ScreensManager::Instance().Open(VekScreen_Type::Recruit_CustomizationScreen);
}

void CustomFighterPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

void CustomFighterPopup::CloseOnBackButton() {
    Recruits().ClearRecruitmentFlow();
    Hide();
}

}
