/*
 * Finds the group that contains a world and lists the worlds in it. The first matching group wins.
 */
#include "shared/tables/WorldGroupGSI.h"

namespace tolvex {

DESCRIBE(WorldGroupGRSI) {
    MEMBER(0, WorldIds);
}
GRID(WorldGroupGSI);

std::int32_t WorldGroupGSI::WorldToWorldGroup(std::int64_t worldId) const {
    for (const auto& [key, row] : Values())
        if (std::ranges::find(row->WorldIds, worldId) != row->WorldIds.end()) return key;
    return 0;
}

std::vector<std::int64_t> WorldGroupGSI::WorldToWorldGroupWorlds(std::int64_t worldId) const {
    // Without a group this looks up key 0, and a null row gives an empty list.
    const auto group = Get(WorldToWorldGroup(worldId));
    return group ? group->WorldIds : std::vector<std::int64_t>();
}

}
