#include "shared/tables/CityGSI.h"

#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(CityGRSI) {
    d.Member(0, "LocKey", &CityGRSI::LocKey).Member(1, "NationalityId", &CityGRSI::NationalityId);
}
GRID(CityGSI);

RowPointer<NationalityGRSI> CityGRSI::NationalityGRSI() const {
    return GetGrid<NationalityGSI>()->Get(NationalityId);
}

}
