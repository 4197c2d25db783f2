/*
 * Registers the columns of item quests, spelling out each column's number, name and field.
 */
#include "shared/tables/QuestItemsGSI.h"

namespace tolvex {

// Only Action and ItemId are declared in the row itself; the other fields come from IDayQuest and
// are reached through pointers to the derived type.
DESCRIBE(QuestItemsGRSI) {
    d.Member(0, "LocKey", &QuestItemsGRSI::LocKey)
        .Member(1, "Category", &QuestItemsGRSI::Category)
        .Member(2, "Action", &QuestItemsGRSI::Action)
        .Member(3, "ActionCount", &QuestItemsGRSI::ActionCount)
        .Member(4, "Reward", &QuestItemsGRSI::Reward)
        .Member(5, "ItemId", &QuestItemsGRSI::ItemId)
        .Member(6, "QuestIds", &QuestItemsGRSI::QuestIds)
        .Member(7, "Type", &QuestItemsGRSI::Type)
        .Member(8, "NavigationValues", &QuestItemsGRSI::NavigationValues)
        .Member(9, "Series", &QuestItemsGRSI::Series);
}
GRID(QuestItemsGSI);

}
