/*
 * Describes the rows of event tasks, with their limit, period and score multiplier.
 */
#include "shared/tables/GameEventTaskGSI.h"

namespace tolvex {

DESCRIBE(GameEventTaskGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Type);
    MEMBER(2, EventId);
    MEMBER(3, Limit);
    MEMBER(4, Period);
    MEMBER(5, IsRelative);
    MEMBER(6, ScoreMultiplier);
}
GRID(GameEventTaskGSI);

}
