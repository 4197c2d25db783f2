#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A kind of discipline card.
struct DisciplineGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }

    // The description for a card level, with placeholders for numbers.
    std::string Description(int level) const;
};

class DisciplineGSI : public IntStaticGSI<StorageKeyType::Disciplines, DisciplineGRSI> {};

}
