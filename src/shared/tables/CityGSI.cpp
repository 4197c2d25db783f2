#include "shared/tables/CityGSI.h"

namespace tolvex {

DESCRIBE(CityGRSI) {
    d.Member(0, "LocKey", &CityGRSI::LocKey).Member(1, "NationalityId", &CityGRSI::NationalityId);
}
GRID(CityGSI);

}
