#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct AvatarGRSI : GridRowStorageItem {
    DESCRIBED(AvatarGRSI)

    bool IsDefault = false;
};

class AvatarsGSI : public ByteStaticGSI<StorageKeyType::Avatars, AvatarGRSI> {
public:
    std::vector<RowPointer<AvatarGRSI>> GetDefaultAvatars() const;
};

}
