/*
 * Describes a story fight row, with its arena, character and three lists of dialogue ids.
 */
#include "shared/tables/ManagerJourneyFightsGSI.h"

namespace tolvex {

DESCRIBE(ManagerJourneyFightsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, ArenaId);
    MEMBER(2, CharacterId);
    MEMBER(3, PreDialoguesIds);
    MEMBER(4, WinDialoguesIds);
    MEMBER(5, LossDialoguesIds);
}
GRID(ManagerJourneyFightsGSI);

}
