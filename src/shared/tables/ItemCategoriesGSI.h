/*
 * Holds the item categories under byte keys, with four lists beside the rows that group them.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct ItemCategoriesGRSI : GridRowStorageItem {
    DESCRIBED(ItemCategoriesGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class ItemCategoriesGSI : public ByteStaticGSI<StorageKeyType::ItemCategories, ItemCategoriesGRSI> {
public:
    /* The table has members of its own, so it is described separately from its rows. */
    DESCRIBED(ItemCategoriesGSI)

    std::vector<std::uint8_t> BaseSkillCategories;
    std::vector<std::uint8_t> FightSkillCategories;
    std::vector<std::uint8_t> RingCategories;
    std::vector<std::uint8_t> MiscCategories;
};

}
