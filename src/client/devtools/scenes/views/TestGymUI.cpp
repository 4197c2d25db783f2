/*
 * Drives a developer view in which a gym machine is picked from a list and shown twice: once
 * standing alone and once with a fighter training on it. A choice of machine refills the texts and
 * the training types, a choice of training type resets the variation slider, and the slider's
 * fraction poses the animated copy. Both copies arrive through callbacks, so each callback first
 * checks that its result is still wanted. Changes of gender, skin or weight class rebuild the
 * trainee and the animated copy. Started must run first, since it fills the item list and makes
 * the trainee.
 */
#include "client/devtools/scenes/views/TestGymUI.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/RandomGenerator.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "base/ui/Toggle.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/devtools/scenes/AnimatedItemBuilder.h"
#include "client/devtools/scenes/views/DebugDrawing.h"
#include "client/training/TrainingHooks.h"
#include "shared/data/Storage.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(TestGymUI, Component) {
    FIELDS(availableItemsList, trainingTypesList, skinTypeList, weightClassList, itemName, animationName, skillName,
           disableText, disableIndicator, variationTrainingType, variationTrainingTypeValue, autoVariation);
    HANDLERS(OnNextItem, OnPreviousItem, OnRotate, OnVariationAnimationChanged, OnAutoVariationChanged, ChangeGender);
}

namespace {

constexpr float StaticItemPlace = 5; // metres to the right of the item in use
constexpr float VariationLasts = 3;

// Shows artists whether a machine stays within its cells.
void ShowRoomOf(SceneObject& item, std::int16_t id) {
    const auto [width, height] = AnimatedItemBuilder{id}.GetCells();
    auto* const room = item.AddComponent<VisualizeEmptySceneObject>();
    // Cell counts serve directly as the size, so a machine of 2 by 3 cells gets a 2 by 3 outline.
    room->cubesize = {static_cast<float>(width), static_cast<float>(height)};
    room->color = {1, 1, 1, 1};
    room->lineLength = 0.5F;
}

// The name is both id and text, so a handler can get the value back by parsing the id.
template<class E>
std::vector<ui::DropDownItemData> NamesOf() {
    std::vector<ui::DropDownItemData> names;
    for (const E value : Enumeration::Values<E>())
        names.push_back({Enumeration::Name(value), Enumeration::Name(value)});
    return names;
}

}

void TestGymUI::Started() {
    std::vector<ui::DropDownItemData> shown;
    for (const auto& [id, row] : Storage::GetGrid<ItemGSI>()->Values()) {
        const auto itemId = static_cast<std::int16_t>(id);
        // Machines without training data are left out of both vectors, so Step cannot land on an
        // entry the list does not offer.
        if (!GymItemsTrainingAnimationData::Of(itemId)) continue;
        items.push_back(itemId);
        // The id is the plain number, which Step also uses to select a row, while the text is
        // padded: item 7 has the id 7 and a text starting with 007.
        shown.push_back({std::to_string(itemId), Format("{0:D3} {1}", itemId, GetItemDisplay(itemId))});
    }
    auto skins = NamesOf<SkinTypes>();
    std::ranges::sort(skins, {}, &ui::DropDownItemData::text);
    skinTypeList->Init(std::move(skins), {this, &TestGymUI::ChangeSkinType},
                       Enumeration::Name(trainerAppearanceContainer.skin));
    weightClassList->Init(NamesOf<WeightClass>(), {this, &TestGymUI::ChangeWeightClass},
                          Enumeration::Name(trainerAppearanceContainer.CurrentWeightClass));
    trainee = trainerAppearanceContainer.MakeFighter();
    // Set up empty before the item list, because OnItemsDropdownChanged leads to
    // ShowTrainingTypes, which replaces the contents of this list.
    trainingTypesList->Init({}, {this, &TestGymUI::OnTrainingTypeDropdownChanged});
    availableItemsList->Init(std::move(shown), {this, &TestGymUI::OnItemsDropdownChanged});
    // The list handlers request machines only for choices of the player, so the first ones are
    // requested here.
    OnGenerate();
}

// A machine named Bench of tier 2 gives Bench_t2; an id without a storage row gives an empty
// string.
std::string TestGymUI::GetItemDisplay(std::int16_t itemID) {
    const auto row = AnimatedItemBuilder{itemID}.GetCurrentStorageItem();
    return row ? Format("{0}_t{1}", row->DisplayName(), row->Tier) : "";
}

void TestGymUI::OnItemsDropdownChanged(const ui::DropDownItemData& value, bool byPlayer) {
    currentItemIDSelected = value.IdAs<std::int16_t>().value_or(0);
    ShowItem();
    if (byPlayer) OnGenerate();
}

void TestGymUI::ShowItem() {
    const AnimatedItemBuilder builder{currentItemIDSelected};
    itemName->SetText(GetItemDisplay(currentItemIDSelected));
    animationName->SetText(builder.GetCurrentStorageItemAnimationName().value_or(""));
    const GymItemAnimationData* const training = GymItemsTrainingAnimationData::Of(currentItemIDSelected);
    disableText->SetText(training ? "Enabled" : "Disabled");
    disableIndicator->SetColor(training ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
    ShowTrainingTypes(training);
}

// Pairs are shown in every type of training.
void TestGymUI::ShowTrainingTypes(const GymItemAnimationData* training) {
    const auto names = AnimatedItemBuilder::GetTrainingTypeNames();
    std::vector<ui::DropDownItemData> types;
    // A type that storage does not name is still listed, with a notice in place of its name.
    const auto add = [&](std::uint8_t type) {
        const auto name = names.find(type);
        types.push_back({std::to_string(type),
                         Format("{0:D2} {1}", type, name == names.end() ? "Storage not found" : name->second)});
    };
    // A machine without training data adds nothing, which leaves the list empty.
    if (training && training->IsFightType)
        for (const auto& [type, name] : names)
            add(type);
    else if (training)
        for (const auto& [type, states] : training->TrainingTypeVariations)
            add(type);
    // The padding makes text order equal number order for up to two digits: 03 comes before 12,
    // whereas a bare 3 would come after it.
    std::ranges::sort(types, {}, &ui::DropDownItemData::text);
    // The old type may not exist for this item. Until another is selected, Variations returns 0.
    currentTrainingTypeIDSelected = 0;
    trainingTypesList->UpdateContent(std::move(types));
}

// Counts the variations of the current item and type. Machines for pairs take the sparring entries
// of the type, others the states stored with the item; a type the item does not have counts as 0.
int TestGymUI::Variations() const {
    const GymItemAnimationData* const training = GymItemsTrainingAnimationData::Of(currentItemIDSelected);
    if (!training || currentTrainingTypeIDSelected == 0) return 0;
    if (training->IsFightType)
        return static_cast<int>(GymItemsTrainingAnimationData::SparringFor(currentTrainingTypeIDSelected).size());
    const auto* const states = training->TrainingTypeVariations.Find(currentTrainingTypeIDSelected);
    return states ? static_cast<int>(states->size()) : 0;
}

void TestGymUI::OnTrainingTypeDropdownChanged(const ui::DropDownItemData& value, bool byPlayer) {
    currentTrainingTypeIDSelected = value.IdAs<std::uint8_t>().value_or(0);
    skillName->SetText(value.text);
    autoVariation->SetValue(false);
    // One step more than there are variations: with 4 of them, 5 steps let the label run from 0/4
    // to 4/4.
    variationTrainingType->numberOfSteps = Variations() + 1;
    variationTrainingType->SetValue(0);
    // Called directly, so that the label gets the new total even if the slider already stood at 0.
    OnVariationAnimationChanged();
    if (byPlayer) ShowAnimated();
}

// The slider holds a fraction: 0.5 with 4 variations reads 2/4, and without variations the text is
// 0/0. The machine receives the fraction unrounded.
void TestGymUI::OnVariationAnimationChanged() {
    const int variations = Variations();
    const float part = variationTrainingType->Value();
    variationTrainingTypeValue->SetText(
        Format("{0}/{1}", std::lround(part * static_cast<float>(variations)), variations));
    if (currentAnimatedItem) ShowTrainingVariation(*currentAnimatedItem, part);
}

void TestGymUI::OnAutoVariationChanged() {
    // The player cannot move the slider while Frame does. Clearing the time below makes the first
    // automatic change wait a full interval.
    variationTrainingType->interactable = !autoVariation->Value();
    currentUpdateTime = 0;
}

void TestGymUI::Frame() {
    if (!autoVariation->Value()) return;
    currentUpdateTime += World::Current().GetTime().Delta();
    if (currentUpdateTime <= VariationLasts) return;
    currentUpdateTime = 0;
    variationTrainingType->SetValue(static_cast<float>(CustomRandom::Random().NextDouble()));
}

// Adding the count keeps the index from going negative: with 5 items, a step back from index 0
// gives (0 - 1 + 5) % 5 = 4, and a step forward from 4 gives (4 + 1 + 5) % 5 = 0.
void TestGymUI::Step(int direction) {
    const auto now = std::ranges::find(items, currentItemIDSelected) - items.begin();
    const auto count = static_cast<std::ptrdiff_t>(items.size());
    const auto next = static_cast<std::size_t>((now + direction + count) % count);
    availableItemsList->ExternalSelection(std::to_string(items[next]));
    // Set here too, so that ShowItem and OnGenerate use the new id whether or not the list reports
    // the selection made above.
    currentItemIDSelected = items[next];
    ShowItem();
    OnGenerate();
}

void TestGymUI::OnGenerate() {
    ShowStatic();
    ShowAnimated();
}

// The previous machine stays in place until its replacement arrives. The captured id tells whether
// the selection has changed meanwhile; if so, the late machine is destroyed.
void TestGymUI::ShowStatic() {
    AssetsLoader::InstantiateItemAsync(currentItemIDSelected,
                                       {this, [this, id = currentItemIDSelected](SceneObject* made) {
                                            if (!made) return;
                                            if (id != currentItemIDSelected) return made->Destroy();
                                            if (currentStaticItem) currentStaticItem->Destroy();
                                            currentStaticItem = made;
                                            made->SetName(Format("{0}_{1}_Static", id, currentTrainingTypeIDSelected));
                                            made->SetLocalPosition({StaticItemPlace, 0, 0});
                                            ShowRoomOf(*made, id);
                                        }});
}

// Compares a request number instead of the item id, because the same item can be requested again
// with another type or trainee. Of two quick calls numbered 1 and 2, only the result of 2 is kept.
void TestGymUI::ShowAnimated() {
    ShowFighterAtWork(
        trainee, currentItemIDSelected, currentTrainingTypeIDSelected,
        {this, [this, own = ++request](SceneObject* made) {
             if (!made) return;
             if (own != request) return made->Destroy();
             // Carries over the turns made by OnRotate. It has to be read before the old machine
             // is destroyed.
             const Quaternion turn = currentAnimatedItem ? currentAnimatedItem->LocalRotation() : Quaternion();
             if (currentAnimatedItem) currentAnimatedItem->Destroy();
             currentAnimatedItem = made;
             made->SetName(Format("{0}_{1}_Animated", currentItemIDSelected, currentTrainingTypeIDSelected));
             made->SetLocalRotation(turn);
             // Applies the slider's present fraction to the new machine, as only its predecessor
             // had received it.
             OnVariationAnimationChanged();
         }});
}

void TestGymUI::OnRotate() {
    if (!currentAnimatedItem) return void(Log::e("Can't rotate, the item is null"));
    currentAnimatedItem->SetLocalRotation(currentAnimatedItem->LocalRotation() * Quaternion::FromAxis({0, 1, 0}, -90));
}

void TestGymUI::ChangeGender() {
    trainerAppearanceContainer.isMale = !trainerAppearanceContainer.isMale;
    UpdateTrainerAppearance();
}

void TestGymUI::ChangeSkinType(const ui::DropDownItemData& value, bool byPlayer) {
    // Only the player's choices rebuild the trainee. The id parses because NamesOf filled the list
    // with names of the same enumeration.
    if (!byPlayer) return;
    trainerAppearanceContainer.skin = Enumeration::Parse<SkinTypes>(value.id).value();
    UpdateTrainerAppearance();
}

void TestGymUI::ChangeWeightClass(const ui::DropDownItemData& value, bool byPlayer) {
    if (!byPlayer) return;
    trainerAppearanceContainer.CurrentWeightClass = Enumeration::Parse<WeightClass>(value.id).value();
    UpdateTrainerAppearance();
}

// Builds a new trainee from the container, so the container must be changed before this call. The
// static machine has no fighter and is left alone.
void TestGymUI::UpdateTrainerAppearance() {
    trainee = trainerAppearanceContainer.MakeFighter();
    ShowAnimated();
}

}
