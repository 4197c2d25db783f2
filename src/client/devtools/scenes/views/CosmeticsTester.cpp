/*
 * Shows a male and a female test fighter side by side, wearing chosen textures, and lets sliders
 * turn them and tilt the camera. A change of skin type through ShowSkinType leads to LoadFighters,
 * which removes the old pair and calls Make for each new one. The two appearances are kept between
 * loads, so the same people can be rebuilt with other clothes or be drawn anew.
 */
#include "client/devtools/scenes/views/CosmeticsTester.h"

#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterLook.h"
#include "client/appearance/FighterModelController.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(CosmeticsTester, Component) {
    FIELDS(glovesTexture, shirtTexture, pantsTexture, tattooTexture, femaleGlovesVariant, femaleShirtVariant,
           femalePantsVariant, femaleTattooVariant, defaultFighterRotation, defaultCameraTilt, maleFighterParent,
           femaleFighterParent, cameraParent, fighterRotationSlider, cameraRotationSlider, worldShaderCheckbox,
           coverFemalePartsCheckbox, showGlovesCheckbox, showShirtCheckbox, showPantsCheckbox, showTattooCheckbox,
           skintypeInput);
    HANDLERS(GenerateNewAppearances, ReloadFighters, OnSkinTypeInput, OnNextSkinType, OnPreviousSkinType,
             OnFighterRotationChanged, OnCameraRotationChanged);
}

namespace {

constexpr float MostDegrees = 179; // in both directions

std::int32_t SkinCount() {
    return static_cast<std::int32_t>(Enumeration::Values<SkinTypes>().size());
}

float Part(const ui::Slider& slider) {
    return std::clamp(slider.Value(), 0.F, 1.F);
}

}

void CosmeticsTester::Started() {
    fighterRotationSlider->SetValue(defaultFighterRotation);
    cameraRotationSlider->SetValue(defaultCameraTilt);
    OnFighterRotationChanged();
    OnCameraRotationChanged();
    // Ends in LoadFighters(true), which creates the first pair.
    ShowSkinType(static_cast<std::int32_t>(skinType));
}

SceneObject* CosmeticsTester::Make(AppearanceData& look, bool isMale, bool regenerate, SceneObject& parent) {
    // `look` refers to the stored appearance, so a later call without `regenerate` builds the same
    // person again.
    if (regenerate) look = AppearanceGuru::GetRandomAppearance({.isMale = isMale, .skin = skinType});
    SceneObject* const made = worldShaderCheckbox->Value() ? FighterModelController::CreateGymFighter(look, &parent)
                                                           : FighterModelController::CreateFighter(look, &parent);
    if (!made) return nullptr;
    auto& worn = made->GetComponent<FighterLook>()->worn;
    const auto wear = [&](AssetEntryType slot, const ui::Toggle& isShown, const Asset<Texture>& shared,
                          const Asset<Texture>& female) {
        // The female variant is used only for the woman and only if it is set; otherwise both wear
        // the shared texture.
        const auto& picture = !isMale && female ? female : shared;
        if (isShown.Value() && picture) worn[slot] = picture.Get();
    };
    wear(AssetEntryType::Gloves, *showGlovesCheckbox, glovesTexture, femaleGlovesVariant);
    wear(AssetEntryType::Shirt, *showShirtCheckbox, shirtTexture, femaleShirtVariant);
    wear(AssetEntryType::Pants, *showPantsCheckbox, pantsTexture, femalePantsVariant);
    wear(AssetEntryType::Tattoo1, *showTattooCheckbox, tattooTexture, femaleTattooVariant);
    // try_emplace adds the undershirt only if no shirt is worn yet, so it doesn't replace one put
    // on above.
    if (!isMale && !coverFemalePartsCheckbox->Value())
        worn.try_emplace(AssetEntryType::Shirt, Texture::Get("Cloth/under1"));
    made->GetOrAddComponent<AnimatorCommunicator>()->DisplayMoves({UI_Fighter_Moves::IDLE_CALM_COLLECTION});
    return made;
}

void CosmeticsTester::LoadFighters(bool regenerate) {
    for (Ref<SceneObject>* fighter : {&maleFighter, &femaleFighter})
        if (*fighter) (*fighter)->Destroy();
    maleFighter = Make(maleAppearance, true, regenerate, *maleFighterParent);
    femaleFighter = Make(femaleAppearance, false, regenerate, *femaleFighterParent);
}

// Only stores a valid type; text that isn't one leaves the old type. The fighters change at the
// next load that draws new appearances.
void CosmeticsTester::OnSkinTypeInput() {
    const auto typed = Enumeration::Parse<SkinTypes>(skintypeInput->Value());
    if (typed && Enumeration::IsDefined(*typed)) skinType = *typed;
}

void CosmeticsTester::OnNextSkinType() {
    // Steps up and wraps round, for types numbered from 1 without gaps: with six types, 3 becomes
    // 4 and 6 becomes 1.
    ShowSkinType(static_cast<std::int32_t>(skinType) % SkinCount() + 1);
}

void CosmeticsTester::OnPreviousSkinType() {
    // Adding the count before taking the remainder keeps the number from going negative: with six
    // types, 1 gives (1 + 6 - 2) % 6 + 1 = 6, and 3 gives 2.
    ShowSkinType((static_cast<std::int32_t>(skinType) + SkinCount() - 2) % SkinCount() + 1);
}

void CosmeticsTester::ShowSkinType(std::int32_t value) {
    skinType = static_cast<SkinTypes>(value);
    skintypeInput->SetValueSilently(std::to_string(value));
    LoadFighters(true);
}

void CosmeticsTester::OnFighterRotationChanged() {
    // Maps the slider's 0 to 1 onto -179 to 179 degrees: the middle is 0, and 0.75 gives 89.5.
    const float turn = MostDegrees * (2 * Part(*fighterRotationSlider) - 1);
    for (const Ref<SceneObject>& place : {maleFighterParent, femaleFighterParent})
        place->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, turn));
}

void CosmeticsTester::OnCameraRotationChanged() {
    // Tilts in one direction only, from 0 degrees at the slider's start to -179 at its end.
    cameraParent->SetLocalRotation(Quaternion::FromAxis({1, 0, 0}, -MostDegrees * Part(*cameraRotationSlider)));
}

}
