/*
 * Defines a grid of durations between the fights of a private tournament, each a 32-bit integer
 * under an integer key.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct PrivateTournamentDurationBetweenFightsGRSI : GridRowStorageItem {
    DESCRIBED(PrivateTournamentDurationBetweenFightsGRSI)

    std::int32_t Duration = 0;
};

class PrivateTournamentDurationBetweenFightsGSI
    : public IntStaticGSI<StorageKeyType::PrivateTournamentDurationBetweenFights,
                          PrivateTournamentDurationBetweenFightsGRSI> {};

}
