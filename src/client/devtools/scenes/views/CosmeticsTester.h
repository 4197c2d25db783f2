#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

namespace ui {
class Slider;
class TextInput;
class Toggle;
}

// A man and a woman in clothes and ink that are being drawn, to see them on both bodies. The scene's file names the pictures.
class CosmeticsTester : public Component {
public:
    void GenerateNewAppearances() { LoadFighters(true); }
    // Who they are stays.
    void ReloadFighters() { LoadFighters(false); }
    // Nothing happens with what is no number of a skin.
    void OnSkinTypeInput();
    void OnNextSkinType();
    void OnPreviousSkinType();
    void OnFighterRotationChanged();
    void OnCameraRotationChanged();

    void Started() override;

    DESCRIBED(CosmeticsTester)

private:
    void LoadFighters(bool regenerate);
    void ShowSkinType(std::int32_t value);
    SceneObject* Make(AppearanceData& look, bool isMale, bool regenerate, SceneObject& parent);

    // For both, and those that she wears instead where they are given.
    Asset<Texture> glovesTexture, shirtTexture, pantsTexture, tattooTexture;
    Asset<Texture> femaleGlovesVariant, femaleShirtVariant, femalePantsVariant, femaleTattooVariant;
    float defaultFighterRotation = 0.5F;
    float defaultCameraTilt = 0.12F;

    Ref<SceneObject> maleFighterParent;
    Ref<SceneObject> femaleFighterParent;
    Ref<SceneObject> cameraParent;
    Ref<ui::Slider> fighterRotationSlider;
    Ref<ui::Slider> cameraRotationSlider;
    Ref<ui::Toggle> worldShaderCheckbox;      // as they are seen in the gym, with few triangles
    Ref<ui::Toggle> coverFemalePartsCheckbox; // with a top over her skin, or else only painted, as close as skin
    Ref<ui::Toggle> showGlovesCheckbox;
    Ref<ui::Toggle> showShirtCheckbox;
    Ref<ui::Toggle> showPantsCheckbox;
    Ref<ui::Toggle> showTattooCheckbox;
    Ref<ui::TextInput> skintypeInput;

    SkinTypes skinType = SkinTypes::American;
    Ref<SceneObject> maleFighter;
    Ref<SceneObject> femaleFighter;
    AppearanceData maleAppearance;
    AppearanceData femaleAppearance;
};

}
