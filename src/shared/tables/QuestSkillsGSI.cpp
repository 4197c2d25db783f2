#include "shared/tables/QuestSkillsGSI.h"

namespace tolvex {

DESCRIBE(QuestSkillsGRSI) {
    d.Member(0, "LocKey", &QuestSkillsGRSI::LocKey)
        .Member(1, "Category", &QuestSkillsGRSI::Category)
        .Member(2, "Action", &QuestSkillsGRSI::Action)
        .Member(3, "ActionCount", &QuestSkillsGRSI::ActionCount)
        .Member(4, "Reward", &QuestSkillsGRSI::Reward)
        .Member(5, "SkillId", &QuestSkillsGRSI::SkillId)
        .Member(6, "QuestIds", &QuestSkillsGRSI::QuestIds)
        .Member(7, "Type", &QuestSkillsGRSI::Type)
        .Member(8, "NavigationValues", &QuestSkillsGRSI::NavigationValues)
        .Member(9, "Series", &QuestSkillsGRSI::Series);
}
GRID(QuestSkillsGSI);

}
