#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A kind of discipline card.
struct DisciplineGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }

    // Of a card of that level, with places for numbers left open.
    std::string Description(int level) const;
};

class DisciplineGSI : public IntStaticGSI<StorageKeyType::Disciplines, DisciplineGRSI> {};

}
