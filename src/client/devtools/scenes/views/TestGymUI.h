/*
 * Declares the component behind the machine viewer and the state its handlers share. The selected
 * item and training type decide what is requested, two scene references hold what is shown at
 * present, and the request counter ties an arriving animated machine to the call that asked for
 * it.
 */
#pragma once

#include "base/ui/DropDownGrid.h"
#include "client/devtools/scenes/FighterAppearanceContainer.h"
#include "client/gym/ItemsTrainingData.h"

namespace tolvex {

namespace ui {
class Slider;
class Sprite;
class Toggle;
}

// Shows one machine, both alone and in use, in each of its training types.
class TestGymUI : public Component {
public:
    // Recreates both machines.
    void OnGenerate();
    void OnNextItem() { Step(1); }
    void OnPreviousItem() { Step(-1); }
    void OnRotate();
    void OnVariationAnimationChanged();
    void OnAutoVariationChanged();
    void ChangeGender();

    void Started() override;
    void Frame() override;

    DESCRIBED(TestGymUI)

private:
    static std::string GetItemDisplay(std::int16_t itemID);

    void Step(int direction);
    void OnItemsDropdownChanged(const ui::DropDownItemData& value, bool byPlayer);
    void OnTrainingTypeDropdownChanged(const ui::DropDownItemData& value, bool byPlayer);
    void ChangeSkinType(const ui::DropDownItemData& value, bool byPlayer);
    void ChangeWeightClass(const ui::DropDownItemData& value, bool byPlayer);
    void ShowItem();
    void ShowTrainingTypes(const GymItemAnimationData* training);
    void ShowStatic();
    void ShowAnimated();
    void UpdateTrainerAppearance();
    int Variations() const;

    Ref<ui::DropDownGrid> availableItemsList;
    Ref<ui::DropDownGrid> trainingTypesList;
    Ref<ui::DropDownGrid> skinTypeList;
    Ref<ui::DropDownGrid> weightClassList;
    Ref<ui::Label> itemName;
    Ref<ui::Label> animationName;
    Ref<ui::Label> skillName;
    Ref<ui::Label> disableText;
    Ref<ui::Sprite> disableIndicator;
    Ref<ui::Slider> variationTrainingType;
    Ref<ui::Label> variationTrainingTypeValue;
    Ref<ui::Toggle> autoVariation;

    std::vector<std::int16_t> items; // in list order
    // Stays 0 until an item is selected, and returns to 0 if a row's id is not a number.
    std::int16_t currentItemIDSelected = 0;
    // 0 means that no type is chosen, in which case there are no variations.
    std::uint8_t currentTrainingTypeIDSelected = 0;
    // Holds the look of the trainee; a change has no effect until MakeFighter is called again.
    FighterAppearanceContainer trainerAppearanceContainer;
    FighterPointer trainee;
    Ref<SceneObject> currentStaticItem;
    // Null until the first request has been answered, which OnRotate and
    // OnVariationAnimationChanged check.
    Ref<SceneObject> currentAnimatedItem;
    float currentUpdateTime = 0; // since the last automatic change of the variation
    int request = 0;             // results of an earlier request are discarded
};

}
