/*
 * Defines quests about an item, in a table with 16-bit keys.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/QuestActionWithItems.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

struct QuestItemsGRSI : IDayQuest {
    DESCRIBED(QuestItemsGRSI)

    QuestActionWithItems Action{};
    std::int16_t ItemId = 0; // to collect or spend

    // The cast keeps the number, so an action needs the same number in both enums.
    QuestAction GetActionCode() const override { return static_cast<QuestAction>(Action); }
};

class QuestItemsGSI : public DynamicGSI<StorageKeyType::QuestItems, std::int16_t, QuestItemsGRSI> {};

}
