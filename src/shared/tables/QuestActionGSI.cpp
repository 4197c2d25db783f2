#include "shared/tables/QuestActionGSI.h"

namespace tolvex {

DESCRIBE(QuestActionGRSI) {
    d.Member(0, "NavigationId", &QuestActionGRSI::NavigationId)
        .Member(1, "ActionId", &QuestActionGRSI::ActionId)
        .Member(2, "Action", &QuestActionGRSI::Action);
}
GRID(QuestActionGSI);

}
