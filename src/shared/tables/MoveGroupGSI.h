/*
 * Defines the groups that MoveGRSI refers to through MoveGroupId.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct MoveGroupGRSI : GridRowStorageItem {
    DESCRIBED(MoveGroupGRSI)

    std::string LocKey;
    std::int32_t FailedMoveInitiativePenalty = 0;
    std::uint8_t SkillId = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

/* The byte key matches the type of MoveGroupId in a move. */
class MoveGroupGSI : public ByteStaticGSI<StorageKeyType::MoveGroups, MoveGroupGRSI> {};

}
