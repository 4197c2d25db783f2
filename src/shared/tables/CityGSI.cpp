/*
 * Lists a city's columns and resolves its NationalityId to a row of the nationality table.
 */
#include "shared/tables/CityGSI.h"

#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(CityGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, NationalityId);
}
GRID(CityGSI);

RowPointer<NationalityGRSI> CityGRSI::NationalityGRSI() const {
    return GetGrid<NationalityGSI>()->Get(NationalityId);
}

}
