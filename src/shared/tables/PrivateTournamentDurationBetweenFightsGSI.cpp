#include "shared/tables/PrivateTournamentDurationBetweenFightsGSI.h"

namespace tolvex {

DESCRIBE(PrivateTournamentDurationBetweenFightsGRSI) {
    d.Member(0, "Duration", &PrivateTournamentDurationBetweenFightsGRSI::Duration);
}
GRID(PrivateTournamentDurationBetweenFightsGSI);

}
