/*
 * Defines a story fight as the ids of an arena and a character, with separate dialogues for before
 * the fight, a win and a loss.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A fight of the manager's story.
struct ManagerJourneyFightsGRSI : GridRowStorageItem {
    DESCRIBED(ManagerJourneyFightsGRSI)

    std::string LocKey;
    std::int32_t ArenaId = 0;
    std::int32_t CharacterId = 0;
    // Each of the three lists starts out empty.
    std::vector<std::int16_t> PreDialoguesIds;
    std::vector<std::int16_t> WinDialoguesIds;
    std::vector<std::int16_t> LossDialoguesIds;
};

class ManagerJourneyFightsGSI : public IntStaticGSI<StorageKeyType::ManagerJourneyFights, ManagerJourneyFightsGRSI> {};

}
