/*
 * Defines the participant counts for private tournaments.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct PrivateTournamentParticipantsCountGRSI : GridRowStorageItem {
    DESCRIBED(PrivateTournamentParticipantsCountGRSI)

    std::int32_t Count = 0;
};

/* The inherited Count() is the number of rows, not the Count field of one. */
class PrivateTournamentParticipantsCountGSI
    : public IntStaticGSI<StorageKeyType::PrivateTournamentParticipantsCount, PrivateTournamentParticipantsCountGRSI> {
};

}
