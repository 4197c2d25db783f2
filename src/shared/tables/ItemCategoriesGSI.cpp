/*
 * Describes each row's text key and the four category lists of the table itself.
 */
#include "shared/tables/ItemCategoriesGSI.h"

namespace tolvex {

DESCRIBE(ItemCategoriesGRSI) {
    MEMBER(0, LocKey);
}
DESCRIBE(ItemCategoriesGSI) {
    MEMBER(1, BaseSkillCategories);
    MEMBER(2, FightSkillCategories);
    MEMBER(3, RingCategories);
    MEMBER(4, MiscCategories);
}
GRID(ItemCategoriesGSI);

}
