#include "shared/tables/GameEventTaskGSI.h"

namespace tolvex {

DESCRIBE(GameEventTaskGRSI) {
    d.Member(0, "LocKey", &GameEventTaskGRSI::LocKey)
        .Member(1, "Type", &GameEventTaskGRSI::Type)
        .Member(2, "EventId", &GameEventTaskGRSI::EventId)
        .Member(3, "Limit", &GameEventTaskGRSI::Limit)
        .Member(4, "Period", &GameEventTaskGRSI::Period)
        .Member(5, "IsRelative", &GameEventTaskGRSI::IsRelative)
        .Member(6, "ScoreMultiplier", &GameEventTaskGRSI::ScoreMultiplier);
}
GRID(GameEventTaskGSI);

}
