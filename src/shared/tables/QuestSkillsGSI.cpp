/*
 * Registers the columns of skill quests; apart from Action and SkillId, the fields are inherited
 * from IDayQuest.
 */
#include "shared/tables/QuestSkillsGSI.h"

namespace tolvex {

DESCRIBE(QuestSkillsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Category);
    MEMBER(2, Action);
    MEMBER(3, ActionCount);
    MEMBER(4, Reward);
    MEMBER(5, SkillId);
    MEMBER(6, QuestIds);
    MEMBER(7, Type);
    MEMBER(8, NavigationValues);
    MEMBER(9, Series);
}
GRID(QuestSkillsGSI);

}
