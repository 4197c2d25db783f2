/*
 * Runs the shop's entry page and the page of equipment categories below it. The press handlers
 * open the next screen through ScreensManager, usually with the trainer type or item category that
 * it should list. Some of them first complete a step of ShopGuide, and the refresh of both pages
 * reads that progress to choose the button to lead to. ShowNavigation serves the other way in: a
 * navigation step names items or trainers, and the page points at the buttons behind which they
 * are found.
 */
#include "client/gym/views/shop/ShopIndexFirst.h"

#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Screens.h"
#include "client/gym/ShopItem.h"
#include "client/gym/TrainerType.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "texts/Common.h"
#include "texts/Tutorial.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopIndexFirst, VekScreen) {
    FIELDS(equipment, trainers, coaches, facilities);
    HANDLERS(OnEquipment, OnTrainersPressed, OnCoachesPressed);
}

void ShopIndexFirst::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::shop);
    DisableGatingElements(); // during the tutorial, the player may have opened the shop without being guided
    ShowLesson();
}

void ShopIndexFirst::ShowLesson() {
    using enum ShopGuide::Step;
    // One of the four buttons is the target in this whole range: trainers while the step lies
    // between FindTrainers and FindEquipment, otherwise equipment.
    if (ShopGuide::IsBetween(FindTrainers, Over)) {
        const bool needsTrainer = ShopGuide::IsBetween(FindTrainers, FindEquipment);
        ShopGuide::Lead(*this, {equipment, trainers, coaches, facilities}, needsTrainer ? trainers : equipment);
    }
    if (ShopGuide::IsAt(FindEquipment))
        ShopGuide::ShowMessage(Tutorial_Unlocks_BaseSkills::Message_4, DialoguePosition::TopRight);
    // After the tutorial, the shop leads beginners to new gyms until the lesson about base stats starts.
    const bool isBeginner = !IsOnboardingRunning() && !UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills);
    // A navigation that is already showing takes precedence, so that the player doesn't get a
    // second pointer. The red dot's rule is looked up and run only when the other conditions hold.
    if (isBeginner && !ShowingNavigation() && RedDotRule::Find(NotificationTypes::ShopFacilities)())
        ShopGuide::PointAt(*this, facilities);
}

// Coaches and trainers have separate buttons for the same list.
void ShopIndexFirst::ShowNavigation(const NavigationStep& step) {
    // Without IDs there is no table row to tell coaches from trainers, so such steps go to the
    // base class, like those for other screens.
    if (step.itemIds.empty() || step.nextScreen != Screens::Shop_Trainers) return VekScreen::ShowNavigation(step);
    DisableGatingElements();
    // Both buttons get a pointer if the IDs include a coach and a trainer. IDs without a table row
    // are passed over.
    for (const std::int16_t id : step.itemIds)
        if (const auto row = Storage::GetGrid<TrainerGSI>()->Get(id))
            ShopGuide::PointAt(*this, row->IsCoach ? coaches : trainers);
}

void ShopIndexFirst::OnEquipment() {
    // Completed before opening, because the categories page asks ShopGuide for the current step
    // when it refreshes.
    ShopGuide::CompleteStep(ShopGuide::FindEquipment);
    ScreensManager::Instance().Open(Screens::Shop_EquipmentCategories);
}

void ShopIndexFirst::OnTrainersPressed() {
    ShopGuide::CompleteStep(ShopGuide::FindTrainers);
    ScreensManager::Instance().Open(Screens::Shop_Trainers, TrainerType::GymTrainer);
}

void ShopIndexFirst::OnCoachesPressed() {
    // Completes no step, unlike OnTrainersPressed: the lesson leads to trainers or equipment, not
    // to this button.
    ScreensManager::Instance().Open(Screens::Shop_Trainers, TrainerType::FightCoach);
}

DESCRIBE(ShopEquipmentsCategories, VekScreen) {
    FIELDS(body, fight, rings, misc);
    HANDLERS(OnGymEquipment, OnFightEquipment, OnRings, OnMisc);
}

void ShopEquipmentsCategories::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::equipment);
    if (ShopGuide::IsBetween(ShopGuide::FindGymEquipment, ShopGuide::Over))
        ShopGuide::Lead(*this, {body, fight, rings, misc}, body);
}

// Guides to all categories with an item that the player can buy now.
void ShopEquipmentsCategories::ShowNavigation(const NavigationStep& step) {
    // An empty ID list means that every item counts. With the single ID of a ring that is
    // displayed and not locked, leadsOn is true for Rings alone. Each call searches the item table
    // anew.
    const auto leadsOn = [&](ItemCategory category) {
        return std::ranges::any_of(Storage::GetGrid<ItemGSI>()->Values(), [&](const auto& entry) {
            const bool isWanted = step.itemIds.empty() || std::ranges::count(step.itemIds, entry.first);
            return isWanted && entry.second->ItemCategory() == category && entry.second->DisplayInShop &&
                   !ShopItem::IsEquipmentLocked(*entry.second);
        });
    };
    // The first pair is written out because the type of the others is deduced from it.
    for (const auto& [way, category] : {std::pair(body, ItemCategory::GymEquipment),
                                        {fight, ItemCategory::FightEquipment},
                                        {rings, ItemCategory::Rings},
                                        {misc, ItemCategory::Misc}}) {
        // Several buttons can be pointed at together. Buttons that lead to nothing wanted are
        // disabled during onboarding only; at other times the player may still browse there.
        if (leadsOn(category))
            ShopGuide::PointAt(*this, way);
        else if (step.isOnboarding)
            way->SetInteractable(false);
    }
}

void ShopEquipmentsCategories::OnGymEquipment() {
    ShopGuide::CompleteStep(ShopGuide::FindGymEquipment);
    ScreensManager::Instance().Open(Screens::Shop_Equipments, ItemCategory::GymEquipment);
}

void ShopEquipmentsCategories::OnFightEquipment() {
    ScreensManager::Instance().Open(Screens::Shop_Equipments, ItemCategory::FightEquipment);
}

void ShopEquipmentsCategories::OnRings() {
    ScreensManager::Instance().Open(Screens::Shop_Equipments, ItemCategory::Rings);
}

void ShopEquipmentsCategories::OnMisc() {
    // Misc has a screen of its own, while the other three categories share Shop_Equipments.
    ScreensManager::Instance().Open(Screens::Shop_Decorations, ItemCategory::Misc);
}

}
