#include "shared/tables/PrivateTournamentParticipantsCountGSI.h"

namespace tolvex {

DESCRIBE(PrivateTournamentParticipantsCountGRSI) {
    d.Member(0, "Count", &PrivateTournamentParticipantsCountGRSI::Count);
}
GRID(PrivateTournamentParticipantsCountGSI);

}
