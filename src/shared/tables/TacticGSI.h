/*
 * Defines tactics, each of which refers to a group and a discipline by a byte id.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

/* Declarations are enough for the return types below; the source file includes the full tables. */
struct TacticDisciplineGRSI;
struct TacticGroupGRSI;

struct TacticGRSI : GridRowStorageItem {
    DESCRIBED(TacticGRSI)

    std::string LocKey;
    std::uint8_t TacticGroupId = 0;
    std::uint8_t DisciplineId = 0;
    std::uint8_t GroupOrder = 0;
    std::uint8_t Default = 0;
    std::string ConfigName;
    std::uint8_t AttackSkill = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    /* Qualified because the method hides the type of the same name inside the class. */
    RowPointer<tolvex::TacticGroupGRSI> TacticGroupGRSI() const;
    RowPointer<tolvex::TacticDisciplineGRSI> TacticDisciplineGRSI() const;
};

class TacticGSI : public ByteStaticGSI<StorageKeyType::Tactics, TacticGRSI> {};

}
