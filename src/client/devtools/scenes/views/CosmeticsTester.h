#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/Texture.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

namespace ui {
class Slider;
class TextInput;
class Toggle;
}

// Shows unfinished clothes and tattoos on a male and a female fighter. The scene's file contains the names of the
// textures.
class CosmeticsTester : public Component {
public:
    void GenerateNewAppearances() { LoadFighters(true); }
    // Keeps the same fighters.
    void ReloadFighters() { LoadFighters(false); }
    // Ignores numbers without a skin type.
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

    // For both fighters; the female variants replace them if they are set.
    Asset<Texture> glovesTexture, shirtTexture, pantsTexture, tattooTexture;
    Asset<Texture> femaleGlovesVariant, femaleShirtVariant, femalePantsVariant, femaleTattooVariant;
    float defaultFighterRotation = 0.5F;
    float defaultCameraTilt = 0.12F;

    Ref<SceneObject> maleFighterParent;
    Ref<SceneObject> femaleFighterParent;
    Ref<SceneObject> cameraParent;
    Ref<ui::Slider> fighterRotationSlider;
    Ref<ui::Slider> cameraRotationSlider;
    Ref<ui::Toggle> worldShaderCheckbox;      // uses the low-poly models and the shader of the gym
    Ref<ui::Toggle> coverFemalePartsCheckbox; // covers her with a separate top; otherwise the top is only painted on
                                              // her body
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
