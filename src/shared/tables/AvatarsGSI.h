/*
 * Holds which avatars are default ones. The gender is not stored but follows from the avatar's
 * number: 4 is female, 7 is male.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/GenderType.h"

namespace tolvex {

struct AvatarGRSI : GridRowStorageItem {
    DESCRIBED(AvatarGRSI)

    bool IsDefault = false;
};

class AvatarsGSI : public ByteStaticGSI<StorageKeyType::Avatars, AvatarGRSI> {
public:
    std::vector<RowPointer<AvatarGRSI>> GetDefaultAvatars() const;
    // The pictures alternate between men and women.
    static GenderType GenderOf(std::int32_t avatar) { return avatar % 2 == 0 ? GenderType::Female : GenderType::Male; }
};

}
