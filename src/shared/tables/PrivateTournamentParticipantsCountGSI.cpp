/*
 * Describes a row with a participant count for private tournaments.
 */
#include "shared/tables/PrivateTournamentParticipantsCountGSI.h"

namespace tolvex {

DESCRIBE(PrivateTournamentParticipantsCountGRSI) {
    MEMBER(0, Count);
}
GRID(PrivateTournamentParticipantsCountGSI);

}
