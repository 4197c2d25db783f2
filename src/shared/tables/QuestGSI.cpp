#include "shared/tables/QuestGSI.h"

namespace tolvex {

DESCRIBE(QuestGRSI) {
    d.Member(0, "LocKey", &QuestGRSI::LocKey)
        .Member(1, "Action", &QuestGRSI::Action)
        .Member(2, "ActionCount", &QuestGRSI::ActionCount)
        .Member(3, "NavigationValues", &QuestGRSI::NavigationValues)
        .Member(4, "QuestIds", &QuestGRSI::QuestIds)
        .Member(5, "Reward", &QuestGRSI::Reward)
        .Member(6, "Type", &QuestGRSI::Type)
        .Member(7, "Category", &QuestGRSI::Category)
        .Member(8, "ForceNavigate", &QuestGRSI::ForceNavigate)
        .Member(9, "Series", &QuestGRSI::Series)
        .Member(10, "Tier", &QuestGRSI::Tier)
        .Member(11, "Unlocks", &QuestGRSI::Unlocks)
        .Member(12, "RewardCustomizationItems", &QuestGRSI::RewardCustomizationItems)
        .Member(13, "ActionValue", &QuestGRSI::ActionValue)
        .Member(14, "DialoguesIds", &QuestGRSI::DialoguesIds)
        .Member(15, "AssetId", &QuestGRSI::AssetId)
        .Member(16, "StartFromZero", &QuestGRSI::StartFromZero)
        .Member(17, "OTPs", &QuestGRSI::OTPs)
        .Member(18, "Enabled", &QuestGRSI::Enabled);
}
GRID(QuestGSI);

}
