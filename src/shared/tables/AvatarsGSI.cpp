/*
 * Collects the avatars marked as default, in table order; the list is empty if there are none.
 */
#include "shared/tables/AvatarsGSI.h"

namespace tolvex {

DESCRIBE(AvatarGRSI) {
    MEMBER(0, IsDefault);
}
GRID(AvatarsGSI);

std::vector<RowPointer<AvatarGRSI>> AvatarsGSI::GetDefaultAvatars() const {
    std::vector<RowPointer<AvatarGRSI>> avatars;
    for (const auto& [key, row] : Values())
        if (row->IsDefault) avatars.push_back(row);
    return avatars;
}

}
