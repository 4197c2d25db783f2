#include "client/gym/ItemGSIExt.h"

#include "client/device/assets/AssetEntry.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/GymHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "texts/Gym.h"

namespace tolvex {

using namespace ScriptLocalization;

ItemIdCounts ItemGSIExt::GetItemPrice(const ItemGRSI& item) {
    if (IsGiftOfFirstSteps(QuestAction::BuyFreeItem, static_cast<std::int16_t>(item.InnerKey()))) return {};
    return ItemGRSIExt::GetPrice(item, CurrentManagerPerkLevels());
}

PrestigeBonuses ItemGSIExt::CurrentPrestigeBonuses() {
    return {.Vip = VIPPrestigeIncomeModifier(),
            .ManagerPerk =
                ManagerPerksHelper::GetPerkLevelModifier(CurrentManagerPerkLevels(), ManagerPerks::perk_pr_expertise),
            .AdPerk = AdvertisedPrestigeGeneration().value_or(1)};
}

double ItemGSIExt::GetPrestigePerHour(const ItemGRSI& item) {
    const PrestigeBonuses bonuses = CurrentPrestigeBonuses();
    const auto event = Storage::GetGrid<GameEventPerksGSI>()->GetValueDuring(
        GameEventType::ItemPrestigeBoost, GameEventPerksGSI::ItemPrestigeIncreasePercent);
    const double percent = bonuses.Vip + (item.IsDecoration ? 0 : event.value_or(0));
    return item.GeneratePrestige * (1 + percent / 100 + bonuses.ManagerPerk) * bonuses.AdPerk;
}

std::string ItemGSIExt::GetLocalizedSubCategory(const ItemGRSI& item) {
    switch (item.SubCategory) {
    case ItemSubcategory::Entertainment:
        return Game_DecorationSubcategory::Entertainment;
    case ItemSubcategory::Gear:
        return Game_DecorationSubcategory::Gear;
    case ItemSubcategory::Lounge:
        return Game_DecorationSubcategory::Lounge;
    case ItemSubcategory::Plant:
        return Game_DecorationSubcategory::Plants;
    default:
        return Game_DecorationSubcategory::None;
    }
}

}
