/*
 * Declares the table of event objectives, whose rows combine a task id and an input with points
 * and find their display name through LocKey.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The points for a task.
struct GameEventObjectivesGRSI : GridRowStorageItem {
    DESCRIBED(GameEventObjectivesGRSI)

    std::string LocKey;
    std::int32_t TaskId = 0;
    std::int32_t Input = 0;
    std::int32_t Points = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class GameEventObjectivesGSI : public IntStaticGSI<StorageKeyType::GameEventObjectives, GameEventObjectivesGRSI> {};

}
