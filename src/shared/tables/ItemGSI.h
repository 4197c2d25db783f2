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
    ItemIdCounts Price; // of buying it, or of upgrading to this tier
    bool DisplayInShop = false;
    std::vector<std::uint8_t> TrainingTypeIds;
    std::uint8_t ItemCategoryId = 0;
    bool IsDecoration = false;
    float GeneratePrestige = 0; // per hour
    float PrestigeLimit = 0;    // that it holds until collected
    std::string Name;           // of the group whose rows are the tiers of one item
    ItemSubcategory SubCategory{};
    double CashMultiplier = 0;        // its weight in the stash of cash
    double FocusPointsMultiplier = 0; // likewise, and those that follow
    double RerollTokensMultiplier = 0;
    double CommonDisciplinePointsMultiplier = 0;
    double EpicDisciplinePointsMultiplier = 0;
    double LegendaryDisciplinePointsMultiplier = 0;
    std::int32_t Size = 0;        // in floor space
    double UpgradeMultiplier = 0; // of the upgrade time of its equipment tier

    std::string DisplayName() const { return Localise(LocKey, "DisplayName"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "DisplayName"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    tolvex::ItemCategory ItemCategory() const { return static_cast<tolvex::ItemCategory>(ItemCategoryId); }
    bool IsPremiumEquipment() const { return !IsDecoration && TrainingTimeReduce != 0; }
    RowPointer<EquipmentTierGRSI> TierGRSI() const;
    // Whole seconds, of the upgrade that leads to it.
    std::int32_t UpgradeTime() const;
};

class ItemGSI : public ShortStaticGSI<StorageKeyType::Items, ItemGRSI> {
public:
    DESCRIBED(ItemGSI)

    std::uint8_t SellPercent = 0; // of the price
    std::int16_t SellCurrencyId = 0;

    // The tiers of each item, the lowest first, by their common name. Valid for as long as the table is held.
    using Groups = std::map<std::string, std::vector<const ItemGRSI*>, std::less<>>;
    const Groups& GetItemGroupMapping() const;

    std::vector<RowPointer<ItemGRSI>> GetItemsByName(std::string_view name) const;
    std::vector<RowPointer<ItemGRSI>> GetTierItemsByName(int tier, std::string_view name) const;
    // 1 for a name that no item has.
    int GetMaxTierOfItem(std::string_view groupName) const;
    // An item's tier stays below the gym's.
    bool CanUpgradeItem(std::string_view groupName, int itemCurrentTier, int gymCurrentTier) const;
    bool MoreThanOneItemInGroup(const ItemGRSI& item) const;
    // The next tier of the same thing; null for the highest.
    RowPointer<ItemGRSI> GetNextUpgradeItem(const ItemGRSI& item) const;
    // What the tiers below cost together; of a first tier its own price.
    std::optional<ItemIdCounts> GetTotalUpgradePrice(std::int16_t key) const;

private:
    mutable Groups cachedItemGroupMapping;
};

// What makes a player's items yield more prestige.
struct PrestigeBonuses {
    double Vip = 0;         // in percent
    double ManagerPerk = 0; // as a fraction
    double AdPerk = 1;      // a factor of everything
    bool SkipGameEvent = false;
};

namespace ItemGRSIExt {

// The prestige that an item has gathered since then, on the server's clock, up to its limit.
std::int32_t Regenerate(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses);
double GetPrestigePerHour(const ItemGRSI& item, const PrestigeBonuses& bonuses);
std::int32_t GetPrestigeLimit(const ItemGRSI& item, const PrestigeBonuses& bonuses);
// The largest span for an item that yields nothing.
TimeSpan TimeToFull(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses);
// The price after the player's discount, which decorations do not have.
ItemIdCounts GetPrice(const ItemGRSI& item, const PerkLevels& perkLevels);
// A share of what it costs without a discount. At least 1, also when the item was not bought in that currency.
ItemIdCount GetSellPrice(const ItemGRSI& item);

}

}
