#include "shared/tables/ManagerJourneyFightsGSI.h"

namespace tolvex {

DESCRIBE(ManagerJourneyFightsGRSI) {
    d.Member(0, "LocKey", &ManagerJourneyFightsGRSI::LocKey)
        .Member(1, "ArenaId", &ManagerJourneyFightsGRSI::ArenaId)
        .Member(2, "CharacterId", &ManagerJourneyFightsGRSI::CharacterId)
        .Member(3, "PreDialoguesIds", &ManagerJourneyFightsGRSI::PreDialoguesIds)
        .Member(4, "WinDialoguesIds", &ManagerJourneyFightsGRSI::WinDialoguesIds)
        .Member(5, "LossDialoguesIds", &ManagerJourneyFightsGRSI::LossDialoguesIds);
}
GRID(ManagerJourneyFightsGSI);

}
