/*
 * Defines the disciplines that tactics refer to by DisciplineId; a row stores a key, not the name
 * itself.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct TacticDisciplineGRSI : GridRowStorageItem {
    DESCRIBED(TacticDisciplineGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class TacticDisciplineGSI : public ByteStaticGSI<StorageKeyType::TacticDisciplines, TacticDisciplineGRSI> {};

}
