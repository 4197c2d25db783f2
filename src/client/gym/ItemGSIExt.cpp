/*
 * Feeds the player's current perks and bonuses into the shared rules for item prices and
 * popularity income, and finds the text for an item's subcategory.
 */
#include "client/gym/ItemGSIExt.h"

#include "client/device/assets/AssetEntry.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/GymHooks.h"
#include "texts/Gym.h"

namespace tolvex {

using namespace ScriptLocalization;

ItemIdCounts ItemGSIExt::GetItemPrice(const ItemGRSI& item) {
    // Checked before the price is calculated: an item that the first steps give away has an empty
    // price, whatever the perks.
    if (IsGiftOfFirstSteps(QuestAction::BuyFreeItem, static_cast<std::int16_t>(item.InnerKey()))) return {};
    return ItemGRSIExt::GetPrice(item, CurrentManagerPerkLevels());
}

PrestigeBonuses ItemGSIExt::CurrentPrestigeBonuses() {
    // The VIP bonus is in percent, but the advertised one is a factor, so without such a perk it
    // is 1 and not 0.
    return {.Vip = VIPPrestigeIncomeModifier(),
            .ManagerPerk =
                ManagerPerksHelper::GetPerkLevelModifier(CurrentManagerPerkLevels(), ManagerPerks::perk_pr_expertise),
            .AdPerk = AdvertisedPrestigeGeneration().value_or(1)};
}

double ItemGSIExt::GetPrestigePerHour(const ItemGRSI& item) {
    return ItemGRSIExt::GetPrestigePerHour(item, CurrentPrestigeBonuses());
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
    // A subcategory without a case of its own gets the text for none.
    default:
        return Game_DecorationSubcategory::None;
    }
}

}
