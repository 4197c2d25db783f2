/*
 * Describes a nationality row with its country code, region, generator frequency and team
 * availability.
 */
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(NationalityGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, CountryCodeISOAlpha2);
    MEMBER(2, GeneratorFrequencyModifier);
    MEMBER(3, RegionId);
    MEMBER(4, AvailableForTeams);
}
GRID(NationalityGSI);

}
