#include "shared/tables/ItemCategoriesGSI.h"

namespace tolvex {

DESCRIBE(ItemCategoriesGRSI) {
    d.Member(0, "LocKey", &ItemCategoriesGRSI::LocKey);
}
DESCRIBE(ItemCategoriesGSI) {
    d.Member(1, "BaseSkillCategories", &ItemCategoriesGSI::BaseSkillCategories)
        .Member(2, "FightSkillCategories", &ItemCategoriesGSI::FightSkillCategories)
        .Member(3, "RingCategories", &ItemCategoriesGSI::RingCategories)
        .Member(4, "MiscCategories", &ItemCategoriesGSI::MiscCategories);
}
GRID(ItemCategoriesGSI);

}
