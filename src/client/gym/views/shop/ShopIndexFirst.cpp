#include "client/gym/views/shop/ShopIndexFirst.h"

#include "client/gym/TrainerType.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/ScreensManager.h"
#include "shared/enums/ItemCategory.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopIndexFirst) {
    d.Base<VekScreen>()
        .Handler("OnTrainersPressed", &ShopIndexFirst::OnTrainersPressed)
        .Handler("OnCoachesPressed", &ShopIndexFirst::OnCoachesPressed);
}

void ShopIndexFirst::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Titles::shop, false, false);
}

void ShopIndexFirst::OnTrainersPressed() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Trainers, TrainerType::GymTrainer);
}

void ShopIndexFirst::OnCoachesPressed() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Trainers, TrainerType::FightCoach);
}

DESCRIBE(ShopEquipmentsCategories) {
    d.Base<VekScreen>()
        .Handler("OnGymEquipment", &ShopEquipmentsCategories::OnGymEquipment)
        .Handler("OnFightEquipment", &ShopEquipmentsCategories::OnFightEquipment)
        .Handler("OnRings", &ShopEquipmentsCategories::OnRings)
        .Handler("OnMisc", &ShopEquipmentsCategories::OnMisc);
}

void ShopEquipmentsCategories::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Titles::equipment, false, false);
}

void ShopEquipmentsCategories::OnGymEquipment() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Equipments, ItemCategory::GymEquipment);
}

void ShopEquipmentsCategories::OnFightEquipment() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Equipments, ItemCategory::FightEquipment);
}

void ShopEquipmentsCategories::OnRings() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Equipments, ItemCategory::Rings);
}

void ShopEquipmentsCategories::OnMisc() {
    ScreensManager::Instance().Open(VekScreen_Type::Shop_Decorations, ItemCategory::Misc);
}

}
