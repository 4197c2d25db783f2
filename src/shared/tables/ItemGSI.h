#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/ItemCategory.h"
#include "shared/enums/ItemSubcategory.h"
#include "shared/rules/ManagerPerksHelper.h"
#include "shared/tables/EquipmentTierGSI.h"

namespace tolvex {

struct ItemGRSI : GridRowStorageItem {
    DESCRIBED(ItemGRSI)

    std::string LocKey;
    std::uint8_t Tier = 0;
    std::uint8_t TrainingTimeReduce = 0;
    ItemIdCounts Price; // of the purchase, or of the upgrade to this tier
    bool DisplayInShop = false;
    std::vector<std::uint8_t> TrainingTypeIds;
    std::uint8_t ItemCategoryId = 0;
    bool IsDecoration = false;
    float GeneratePrestige = 0; // per hour
    float PrestigeLimit = 0;    // maximum amount before it is collected
    std::string Name;           // common name of all tiers of an item
    ItemSubcategory SubCategory{};
    double CashMultiplier = 0;        // share in the cash stash
    double FocusPointsMultiplier = 0; // shares in the other stashes, from here on
    double RerollTokensMultiplier = 0;
    double CommonDisciplinePointsMultiplier = 0;
    double EpicDisciplinePointsMultiplier = 0;
    double LegendaryDisciplinePointsMultiplier = 0;
    std::int32_t Size = 0;        // required floor space
    double UpgradeMultiplier = 0; // factor for the upgrade time of its equipment tier

    std::string DisplayName() const { return Localise(LocKey, "DisplayName"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "DisplayName"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    tolvex::ItemCategory ItemCategory() const { return static_cast<tolvex::ItemCategory>(ItemCategoryId); }
    bool IsPremiumEquipment() const { return !IsDecoration && TrainingTimeReduce != 0; }
    RowPointer<EquipmentTierGRSI> TierGRSI() const;
    // The duration of the upgrade to this tier, in whole seconds.
    std::int32_t UpgradeTime() const;
};

class ItemGSI : public ShortStaticGSI<StorageKeyType::Items, ItemGRSI> {
public:
    DESCRIBED(ItemGSI)

    std::uint8_t SellPercent = 0; // percentage of the price
    std::int16_t SellCurrencyId = 0;

    // The tiers of each item by their common name, the lowest first. Valid while the table is in use.
    using Groups = std::map<std::string, std::vector<const ItemGRSI*>, std::less<>>;
    const Groups& GetItemGroupMapping() const;

    std::vector<RowPointer<ItemGRSI>> GetItemsByName(std::string_view name) const;
    std::vector<RowPointer<ItemGRSI>> GetTierItemsByName(int tier, std::string_view name) const;
    // 1 for an unknown name.
    int GetMaxTierOfItem(std::string_view groupName) const;
    // An item can be upgraded only while its tier is below the gym's tier.
    bool CanUpgradeItem(std::string_view groupName, int itemCurrentTier, int gymCurrentTier) const;
    bool MoreThanOneItemInGroup(const ItemGRSI& item) const;
    // The next tier of the item; null for the highest.
    RowPointer<ItemGRSI> GetNextUpgradeItem(const ItemGRSI& item) const;
    // The total price of all lower tiers; for the first tier, its own price.
    std::optional<ItemIdCounts> GetTotalUpgradePrice(std::int16_t key) const;

private:
    mutable Groups cachedItemGroupMapping;
};

// The player's bonuses for the prestige from items.
struct PrestigeBonuses {
    double Vip = 0;         // in percent
    double ManagerPerk = 0; // as a fraction
    double AdPerk = 1;      // factor for the total
    bool SkipGameEvent = false;
};

namespace ItemGRSIExt {

// The prestige that an item has produced since `generatedAt`, up to its limit. Uses the server's clock.
std::int32_t Regenerate(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses);
double GetPrestigePerHour(const ItemGRSI& item, const PrestigeBonuses& bonuses);
std::int32_t GetPrestigeLimit(const ItemGRSI& item, const PrestigeBonuses& bonuses);
// The maximum value for an item without prestige.
TimeSpan TimeToFull(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses);
// The price with the player's discount, which doesn't apply to decorations.
ItemIdCounts GetPrice(const ItemGRSI& item, const PerkLevels& perkLevels);
// A percentage of the price without discounts. At least 1, even if the item was bought with another currency.
ItemIdCount GetSellPrice(const ItemGRSI& item);

}

}
