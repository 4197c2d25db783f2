#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The scenes of gyms, with the numbers of their gym types.
ENUMERATION(GymTemplateType, std::int32_t, TinyBasement = 1, SmallBasement = 2, MediumBasement = 3, BigBasement = 4,
            SmallSuburban = 5, MediumSuburban = 6, BigSuburban = 7, SmallCity = 8, MediumCity = 9, BigCity = 10,
            MediumProjectGym = 11, SmallThaiGym = 12, GrandCityGym = 13, Russian = 14, ParkingLot = 15,
            NotDefined = 1000);

}
