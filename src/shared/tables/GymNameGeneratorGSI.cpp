#include "shared/tables/GymNameGeneratorGSI.h"

namespace tolvex {

DESCRIBE(GymNameGeneratorGRSI) {
    d.Member(0, "Name", &GymNameGeneratorGRSI::Name);
}
GRID(GymNameGeneratorGSI);

}
