/*
 * Shows the hall picture named after the current fight's arena type; without a fight or a matching
 * row, the sprite stays as it is.
 */
#include "client/fights/views/ArenaStage.h"

#include "client/fights/views/Fight.h"
#include "shared/data/Storage.h"
#include "shared/tables/ArenaTypeGSI.h"

namespace tolvex {

DESCRIBE(ArenaStage, Component) {
    FIELDS(arena);
}

void ArenaStage::Started() {
    const Fight* const fight = Fight::Current();
    const auto row = fight ? Storage::GetGrid<ArenaTypeGSI>()->Get(fight->Wrapper()->ArenaID) : nullptr;
    if (row) arena->SetSpriteName(row->ModelName() + "Hall");
}

}
