#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct NationalityGRSI : GridRowStorageItem {
    DESCRIBED(NationalityGRSI)

    std::string LocKey;
    std::string CountryCodeISOAlpha2;
    std::uint8_t GeneratorFrequencyModifier = 0;
    std::uint8_t RegionId = 0;
    bool AvailableForTeams = false; // can be used as a team's flag

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }

    // Players can't choose nationalities of the third region.
    bool IsValidNationality() const { return RegionId != 3; }
};

class NationalityGSI : public ByteStaticGSI<StorageKeyType::Nationalities, NationalityGRSI> {};

}
