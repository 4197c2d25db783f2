#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestActionWithItems.h"
#include "shared/enums/QuestType.h"

namespace tolvex {

struct QuestItemsGRSI : GridRowStorageItem {
    DESCRIBED(QuestItemsGRSI)

    std::string LocKey;
    std::string Category;
    QuestActionWithItems Action{};
    std::int32_t ActionCount = 0;
    ItemIdCounts Reward;
    std::int16_t ItemId = 0;
    std::vector<std::int16_t> QuestIds;
    QuestType Type{};
    std::vector<std::int16_t> NavigationValues;
    std::string Series;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class QuestItemsGSI : public DynamicGSI<StorageKeyType::QuestItems, std::int16_t, QuestItemsGRSI> {};

}
