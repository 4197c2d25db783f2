#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/ItemSubcategory.h"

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
};

class ItemGSI : public ShortStaticGSI<StorageKeyType::Items, ItemGRSI> {
public:
    DESCRIBED(ItemGSI)

    std::uint8_t SellPercent = 0; // of the price
    std::int16_t SellCurrencyId = 0;
};

}
