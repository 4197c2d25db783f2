/*
 * Declares cities, each linked to a country by id.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct NationalityGRSI;

struct CityGRSI : GridRowStorageItem {
    DESCRIBED(CityGRSI)

    std::string LocKey;
    std::uint8_t NationalityId = 0; // its country

    std::string Name() const { return Localise(LocKey, "Name"); }

    // The tolvex:: prefix is needed because inside this class the method's name hides the
    // struct's.
    RowPointer<tolvex::NationalityGRSI> NationalityGRSI() const;
};

class CityGSI : public ShortStaticGSI<StorageKeyType::Cities, CityGRSI> {};

}
