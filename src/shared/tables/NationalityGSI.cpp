#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(NationalityGRSI) {
    d.Member(0, "LocKey", &NationalityGRSI::LocKey)
        .Member(1, "CountryCodeISOAlpha2", &NationalityGRSI::CountryCodeISOAlpha2)
        .Member(2, "GeneratorFrequencyModifier", &NationalityGRSI::GeneratorFrequencyModifier)
        .Member(3, "RegionId", &NationalityGRSI::RegionId)
        .Member(4, "AvailableForTeams", &NationalityGRSI::AvailableForTeams);
}
GRID(NationalityGSI);

}
