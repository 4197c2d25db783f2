/*
 * Describes a row with the duration between private tournament fights.
 */
#include "shared/tables/PrivateTournamentDurationBetweenFightsGSI.h"

namespace tolvex {

DESCRIBE(PrivateTournamentDurationBetweenFightsGRSI) {
    MEMBER(0, Duration);
}
GRID(PrivateTournamentDurationBetweenFightsGSI);

}
