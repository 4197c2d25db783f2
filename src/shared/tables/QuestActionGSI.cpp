/*
 * Describes a quest action row with its two ids and action.
 */
#include "shared/tables/QuestActionGSI.h"

namespace tolvex {

DESCRIBE(QuestActionGRSI) {
    MEMBER(0, NavigationId);
    MEMBER(1, ActionId);
    MEMBER(2, Action);
}
GRID(QuestActionGSI);

}
